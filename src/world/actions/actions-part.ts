import { actionKind } from '../../model/actions';
import type { PositionDocument } from '../../model/position';
import type { Client } from '../client/client';
import type { WorldPart } from '../client/part';
import { awaitThings, reviseAway, setAway } from './away';
import { Deeds } from './deeds';
import { takeShellActions } from './from-shell';
import { doAction, runOf } from './trigger';

/** Sounds carry so far, in metres or tiles. */
const EARSHOT = 12;

/** Things do for everybody what somebody has them do. */
export const actionsPart: WorldPart = {
  name: 'actions',
  install(client) {
    const deeds = new Deeds(client);
    takeShellActions(client);
    client.inbox.take('thingActed', (_client, deed) => deeds.hear(deed));
    client.things.on('rebuilt', (away) => {
      for (const id of away) setAway(client, id, true);
    });
    for (const event of ['added', 'changed', 'removed'] as const)
      client.things.on(event, (record) => reviseAway(client, record));
    /** The room that stands, perhaps still without its things. */
    let standing: string | undefined;
    const begin = () => {
      if (standing !== client.room.id || !client.things.areShown) return;
      awaitThings(client);
      deeds.catchUp();
      client.postMessage('roomStands');
    };
    client.things.on('shown', begin);
    client.on('standing', () => {
      standing = client.room.id;
      begin();
    });
  },
  enter(client) {
    const clicked = new Map<string, string | undefined>();
    const moved = client.people.on('moved', ({ uid }, { ck }: PositionDocument) => {
      const before = clicked.get(uid);
      clicked.set(uid, ck);
      if (ck && ck !== before && uid !== client.uid) sound(client, ck);
    });
    return () => client.people.off(moved);
  },
};

/** Whoever talks with a character tells its name, not that of the thing which it is here. */
const speakerCalled = ({ things }: Client, npcId: string) =>
  [...things.all].find(({ triggers }) =>
    triggers.onClick?.some(({ kind, param }) => kind === 'npcTalk' && String(param?.npcId) === npcId),
  );

/** Somebody else has clicked a thing: it is heard here too. */
function sound(client: Client, id: string): void {
  const target = client.things.find(id) ?? speakerCalled(client, id);
  if (!target || target.forceInvisible) return;
  const { x, y } = target.place;
  if (Math.hypot(x - client.pose.at.x, y - client.pose.at.y) >= EARSHOT) return;
  for (const action of target.triggers.onClick ?? []) {
    if (actionKind(action.kind) !== 'audioShow') continue;
    const run = () => {
      if (!target.destroyed) doAction(runOf(client, target, 'onClick', action, { told: 'now' }));
    };
    window.setTimeout(run, 1000 * (Number(action.param?.delay) || 0));
  }
}
