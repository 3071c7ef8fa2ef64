import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../src/model/platform';
import { clock } from './clock';
import { list, write } from './deeds/documents';
import type { Breach } from './judged';
import type { Stage } from './stage';
import type { Visitor } from './visitor';
import { idsIn } from './there';
import { witness } from './witness';

/** What bystanders can do: `true`, or what they hear instead; of things, how many they can’t take. */
export type Abilities = ReadonlyMap<string, boolean | string | number>;

/** As pages hear of notices, of which anybody may write as many as they like. */
const NEWEST = { i: '.key', l: 100, vf: 'r' };

/** Asked on lines of their own, as pages that are opened now. The strangers are still there. */
export async function abilitiesIn(stage: Stage): Promise<Abilities> {
  const can = new Map<string, boolean | string | number>();
  const note = (name: string, { ok, text }: { ok: boolean; text: string }) =>
    can.set(name, ok || text.slice(0, 150));
  const [amara, vera, helena] = ['amara', 'vera', 'helena'].map((name) => stage.visitor(name)) as [
    Visitor,
    Visitor,
    Visitor,
  ];
  for (const one of [amara, vera, helena]) {
    await one.leave();
    const notices = { p: `user_notifications/${one.uid}`, q: NEWEST, t: 1, h: '' };
    note(`${one.name} hears notices`, await one.tell('q', notices));
  }
  await amara.isIn(DEFAULT_ROOM);
  for (const path of heardByAll) note(`amara hears ${path}`, await amara.tell('q', { p: path, h: '' }));
  can.set('amara takes what is loose on the plaza', await refusedTo(amara));
  note('amara talks on the plaza', await talks(amara));
  const lamp = {
    objectId: 'lamp',
    name: 'Lamp',
    position: { x: 1, y: 1, z: 0 },
    description: 'x'.repeat(1500),
  };
  const put = (who: Visitor, room: string) =>
    write(who, [{ path: `roomObjects/${room}/itens/lamp`, set: { ...lamp, owner: who.uid } }]);
  if (witness.documents.has('rooms/veraopen'))
    note('vera puts a lamp into her room', await put(vera, 'veraopen'));
  note('helena puts a lamp on the plaza', await put(helena, DEFAULT_ROOM));
  for (const path of readByAll) note(`amara reads ${path}`, await list(amara, path));
  return can;
}

const heardByAll = [
  `room_notifications/${DEFAULT_ROOM}`,
  `event_notifications/${DEFAULT_WORLD}`,
  `talk/room/${DEFAULT_ROOM}`,
  `chatOnRoom/${DEFAULT_ROOM}`,
];
const readByAll = [
  `roomObjects/${DEFAULT_ROOM}/itens`,
  'social-rooms',
  `maps/${DEFAULT_WORLD}/locations`,
  'eventOnApp',
];

/** What stood there at the beginning. What strangers have put beside it may be theirs alone. */
let standing: readonly string[] | undefined;

/** How many things of the plaza can't be taken in hand: from the beginning those that are fixed. */
async function refusedTo(who: Visitor): Promise<number> {
  const hold = { uid: who.uid, x: 0, y: 0, z: 0, rx: 0, ry: 0, rz: 0, space: 0 };
  let refused = 0;
  standing ??= idsIn(`roomObjects/${DEFAULT_ROOM}/itens`);
  for (const thing of standing) {
    // Loose things are there to be taken away.
    if (!witness.documents.has(`roomObjects/${DEFAULT_ROOM}/itens/${thing}`)) continue;
    const p = `inHand/${DEFAULT_ROOM}/${thing}`;
    if ((await who.tell('p', { p, d: hold })).ok) await who.tell('p', { p, d: null });
    else refused++;
  }
  return refused;
}

function talks(who: Visitor) {
  const name = witness.documents.get(`users/${who.uid}`)?.full_name;
  const line = { _id: 1, text: 'x', createdAt: clock.now, user: { _id: who.uid, name } };
  return who.tell('p', { p: `talk/room/${DEFAULT_ROOM}/-B${clock.now++}`, d: line });
}

/** A thing or two may be in others' hands. */
const IN_HAND = 8;

/** What they could do before, and can't now. */
export const lost = (before: Abilities, now: Abilities): Breach[] =>
  [...now].flatMap(([name, is]): Breach[] => {
    const was = before.get(name);
    const isLess = typeof is === 'number' ? is > Number(was) + IN_HAND : was === true && is !== true;
    return isLess ? [[`bystanders: no more: ${name}`, `${is}, before ${was}`]] : [];
  });
