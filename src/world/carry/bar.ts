import { element } from '../notices/own-dialog';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { ItemEntity } from '../items/item-entity';

/** What the user has with them, with a button that puts each down: by keyboard too, and where nothing is to be seen of it. */
export function showHands(client: Client): End {
  const { hands, notices } = client;
  const bar = element('div', 'handsBar');
  document.body.append(bar);
  const button = (thing: ItemEntity, word: string, end: End) => {
    const one = element('button', '', `${word}: ${thing.name || '…'}`) as HTMLButtonElement;
    one.type = 'button';
    one.addEventListener('click', end);
    return one;
  };
  const show = () =>
    bar.replaceChildren(
      ...(hands.held ? [button(hands.held, notices.text('putDown'), () => hands.drop())] : []),
      ...[...hands.worn].map((thing) => button(thing, notices.text('takeOff'), () => hands.takeOff(thing))),
    );
  const changed = hands.on('changed', show);
  const reworded = client.on('reworded', show);
  return () => {
    hands.off(changed);
    client.off(reworded);
    bar.remove();
  };
}
