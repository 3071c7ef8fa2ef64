import { actionKind, type TriggerMap } from '../../model/actions';
import { objectIds } from '../../model/actions/fields/read';
import { sharedAction, wayTo } from '../../model/actions/shared';
import type { ItemDocument } from '../../model/item';
import type { Client } from '../client/client';
import type { ActionRun } from './registry';

/** Which things of the present room are away, and why. */
interface Ledger {
  room: string;
  away: ReadonlySet<string>;
  /** What was done in this room to make things come and go, the last of it last. */
  done: Map<string, { objectId: string; way: string }>;
  /** Of each thing, what it does, if that makes others come and go. */
  lists: Map<string, string>;
}

const ledgers = new WeakMap<Client, Ledger>();

/** Away, a thing is neither seen nor in the way, and does nothing. False when the room has no such thing. */
export function setAway({ things, flat }: Client, objectId: string, isAway: boolean): boolean {
  const thing = things.find(objectId);
  if (!thing) return false;
  if (thing.forceInvisible === isAway) return true;
  thing.forceInvisible = isAway;
  if (isAway) {
    thing.hide();
    flat?.walls.remove(thing);
  } else {
    thing.show();
    // Whether it is seen from here is for the room to say.
    things.put(thing.dbObject);
  }
  return true;
}

/** The room stands. Things that only ever come aren't there yet when one enters. */
export function awaitThings(client: Client): void {
  const lists = new Map(client.things.records.map((record) => [idOf(record), movingLists(record)]));
  const ledger: Ledger = { room: client.room.id, away: new Set(), done: new Map(), lists };
  ledgers.set(client, ledger);
  ledger.away = awayBy(client, ledger);
  for (const id of ledger.away) setAway(client, id, true);
}

/** Things come or go by an action. Gives those that are in the room. */
export function comeOrGo({ client, target, action }: ActionRun, ids: readonly string[], isAway: boolean) {
  const ledger = ledgers.get(client);
  const way = wayTo(target.triggers, action);
  if (ledger && target.objectId && way) {
    const { objectId } = target;
    const key = `${objectId}/${way}`;
    ledger.done.delete(key);
    ledger.done.set(key, { objectId, way });
  }
  if (ledger) {
    const others = [...ledger.away].filter((id) => !ids.includes(id));
    ledger.away = new Set(isAway ? [...others, ...ids] : others);
  }
  return ids.filter((id) => setAway(client, id, isAway));
}

/**
 * A thing is new, another one or gone. When that changes what comes and goes, everybody who is here has the room as those
 * find it who enter now.
 */
export function reviseAway(client: Client, record: ItemDocument): void {
  const ledger = ledgers.get(client);
  if (ledger?.room !== client.room.id) return;
  const id = idOf(record);
  const lists = client.things.find(id) ? movingLists(record) : '';
  if (lists === (ledger.lists.get(id) ?? '')) {
    // What is seen of it may have been made anew.
    if (ledger.away.has(id)) setAway(client, id, true);
    return;
  }
  ledger.lists.set(id, lists);
  const before = ledger.away;
  const now = (ledger.away = awayBy(client, ledger));
  for (const one of before) if (!now.has(one)) setAway(client, one, false);
  for (const one of now) setAway(client, one, true);
}

const idOf = ({ objectId = '' }: ItemDocument) => objectId;

function movingLists({ triggers }: ItemDocument): string {
  const text = JSON.stringify(triggers ?? {});
  return text.includes('Itens') ? text : '';
}

function awayBy(client: Client, { done }: Ledger): Set<string> {
  const { background3d = [], backgroundPhoto = [] } = client.room;
  const lists = [...client.things.records, ...background3d, ...backgroundPhoto].map(
    ({ triggers }) => triggers as TriggerMap | undefined,
  );
  const listed = (kind: string) => lists.flatMap((triggers) => idsIn(triggers, kind));
  const leave = new Set(listed('removeItens'));
  const away = new Set(listed('addItens').filter((id) => !leave.has(id)));
  for (const { objectId, way } of done.values()) {
    const action = sharedAction(client.things.find(objectId)?.triggers, way);
    const kind = actionKind(action?.kind ?? '');
    for (const id of objectIds(action?.param.itens)) {
      if (kind === 'removeItens') away.add(id);
      if (kind === 'addItens') away.delete(id);
    }
  }
  return away;
}

/** The things that a kind of action names, wherever it stands in the lists. */
function idsIn(triggers: TriggerMap | undefined, kind: string): string[] {
  return Object.values(triggers ?? {}).flatMap((list) =>
    (Array.isArray(list) ? list : []).flatMap((action) => [
      ...(action?.kind?.startsWith(kind) ? objectIds(action.param?.itens) : []),
      ...idsIn(action?.triggers, kind),
    ]),
  );
}
