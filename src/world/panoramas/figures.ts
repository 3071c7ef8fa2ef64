import type { ItemDocument } from '../../model/item';
import { charactersOf, type Characters } from '../characters/characters';
import type { Client } from '../client/client';
import type { End } from '../client/part';

/** Draws the room's own characters. What they need is fetched with the first of them. */
export function drawFigures(client: Client): End {
  const { display, engine, things } = client;
  let characters: Characters | undefined;
  let seconds = 0;
  const meet = ({ kind }: ItemDocument) => {
    if (kind !== 'npc' || characters) return;
    charactersOf(client).then(
      (all) => (characters = all),
      () => undefined,
    );
  };
  things.records.forEach(meet);
  const added = things.on('added', meet);
  const stepped = engine.on('stepped', (delta) => (seconds = delta / 1000));
  const drawing = display.on('drawing', (viewport) => {
    if (viewport === client.vp1) characters?.draw(seconds);
  });
  return () => {
    things.off(added);
    engine.off(stepped);
    display.off(drawing);
    // The last picture of them would stay.
    characters?.draw(0);
  };
}
