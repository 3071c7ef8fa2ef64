import { actionKind, type ActionKind } from '../../model/actions';
import type { PositionDocument } from '../../model/position';
import type { Client } from '../client/client';
import type { WorldPart } from '../client/part';
import { awaitThings } from './coming-and-going';
import { doAction, runOf } from './trigger';

/** What a click does to the room itself: everybody there sees it happen. */
const SEEN_BY_ALL = new Set<ActionKind>(['addItens', 'removeItens', 'walkAnimation', 'animation', 'gravity']);
/** Sounds carry so far, in metres or tiles. */
const EARSHOT = 12;

/** Things do for everybody what somebody has them do. */
export const actionsPart: WorldPart = {
  name: 'actions',
  enter(client) {
    const standing = client.once('standing', () => awaitThings(client));
    const clicked = new Map<string, string | undefined>();
    const moved = client.people.on('moved', ({ uid }, { ck }: PositionDocument) => {
      const before = clicked.get(uid);
      clicked.set(uid, ck);
      if (ck && ck !== before && uid !== client.uid) repeat(client, ck);
    });
    return () => {
      client.off(standing);
      client.people.off(moved);
    };
  },
};

/** Somebody else has clicked a thing: what changes the room changes it here too. */
function repeat(client: Client, objectId: string): void {
  const target = client.things.find(objectId);
  if (!target || target.forceInvisible) return;
  const { x, y } = target.place;
  const isHeard = Math.hypot(x - client.pose.at.x, y - client.pose.at.y) < EARSHOT;
  for (const action of target.triggers.onClick ?? []) {
    const kind = actionKind(action.kind);
    if (!kind || !(SEEN_BY_ALL.has(kind) || (kind === 'audioShow' && isHeard))) continue;
    const run = () => {
      if (target.destroyed) return;
      doAction(runOf(client, target, 'onClick', action, {}));
    };
    window.setTimeout(run, 1000 * (Number(action.param?.delay) || 0));
  }
}
