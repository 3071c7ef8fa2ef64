import { DEFAULT_ROOM } from '../../../src/model/platform';
import type { Deed } from '../deeds';
import { idsIn } from '../there';
import type { Habit } from '.';

/** Takes in hand, moves away and collects all that stands in a room where everybody is. */
export const holding: Habit = function* (stage, by) {
  const who = by.pick(stage.strangers);
  const floor = `roomObjects/${DEFAULT_ROOM}/itens`;
  const held = { uid: who.uid, x: 0, y: 0, z: 0, rx: 0, ry: 0, rz: 0, space: 0 };
  const away = { space: 'nowhere', position: { x: 1e6, y: 1e6, z: 0 } };
  const deeds: Deed[] = [
    { do: 'tell', by: 'p', path: `inHand/${DEFAULT_ROOM}/#`, value: held },
    { do: 'call', name: 'collectItem', question: { room: DEFAULT_ROOM, item: '#' } },
  ];
  for (const item of by.some(idsIn(floor), 8)) {
    const change = by.in100(50) ? { space: away.space } : away;
    yield { who: who.name, do: 'write', writes: [{ path: `${floor}/${item}`, change }] };
  }
  for (const deed of by.some(deeds, 1)) yield { who: who.name, do: 'many', ids: idsIn(floor), deed };
};
