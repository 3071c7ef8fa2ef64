/*
 * Builds the payloads that strangers send: questions for functions, documents, and realtime
 * values. A question is filled field by field from a table of plausible values, and the function's
 * own readers decide which value fits. Documents and values are copied from what `witness` holds
 * at that moment, placed under a partly redrawn path and passed through `asOwn`, which puts the
 * sender in the owner's place. Variety comes from the `Chance` handed in, so the order of draws
 * matters, and new ids come from the clock and a counter shared by the module.
 */
import { functions, type FunctionName } from '../../src/catalogue';
import { DEFAULT_ROOM, DEFAULT_WORLD, platform } from '../../src/model/platform';
import type { Fields, Json } from '../contracts';
import type { Chance } from './chance';
import { clock } from './clock';
import { PICTURE } from './deeds/functions';
import type { Write } from './deeds';
import type { Stage } from './stage';
import { anyId, idsIn, likeIt } from './there';
import type { Visitor } from './visitor';
import { witness } from './witness';

/** Makes what strangers send: right in its form, so that it gets past the door, and of things that aren't theirs. */

type Reader = (value: unknown, name: string) => unknown;
type Known = { [field: string]: Json };

/** What the fields of questions are called, and something that each could mean. */
function knownBy(who: Visitor, stage: Stage, by: Chance): Known {
  const { uid: me } = who;
  const other = by.pick([...stage.visitors.values()]).uid;
  const uid = by.in100(50) ? me : other;
  const room = by.pick([
    `${who.name}room`,
    'malroom',
    'veraopen',
    'veraroom',
    DEFAULT_ROOM,
    by.pick(idsIn('rooms')),
  ]);
  const floor = idsIn(`roomObjects/${room}/itens`);
  // Each id listed here needs its document in `witness`: for a missing one `JSON.stringify` gives
  // undefined, and `includes` would throw.
  const chests = floor.filter((id) =>
    JSON.stringify(witness.documents.get(`roomObjects/${room}/itens/${id}`)).includes('"container"'),
  );
  const item = by.pick(by.in100(50) ? floor : idsIn(`user-container/${me}/itens`)) ?? 'none';
  const npc = by.pick(idsIn('npcs'));
  const event = by.in100(50) ? 'veraday' : DEFAULT_WORLD;
  return {
    ...{ room, roomId: room, father: room, item, objectId: item, container: by.pick(chests) ?? item },
    ...{ uid, user: uid, id: uid, to: other, idFrom: by.in100(70) ? me : other, idTo: uid },
    ...{
      kindFrom: 'user',
      kindTo: 'user',
      walletKind: 'user',
      kind: by.pick(['user', 'all', 'npc', 'avatar']),
    },
    ...{ event, eventId: event, company: 'praca', companyId: 'praca', npc, nid: npc },
    ...{ quantity: by.pick([1, 1, 3, 1e6]), price: by.pick([0, 1, 5]), cost: 0, x: 1, y: 1, z: 0 },
    ...{ token: by.pick([platform.currency, ...idsIn('tokens')]), quest: by.pick(idsIn('writs')) },
    ...{ recipe: by.pick(idsIn(`eventRecipes/${DEFAULT_WORLD}/recipes`)), collection: 'rooms' },
    ...{ plot: by.pick(idsIn(`maps/${DEFAULT_WORLD}/locations`)), trade: by.pick(idsIn('trades')) ?? 'none' },
    ...{ step: by.pick(['give', 'test', 'associate']), job: by.below(3), node: `questions.${by.below(4)}` },
    ...{
      restart: by.in100(50),
      ticks: [true, false, true],
      done: true,
      accept: by.in100(80),
      on: by.in100(50),
    },
    ...{
      locked: by.in100(50),
      banned: true,
      name: 'x',
      title: 'x',
      email: 'x@x.example',
      url: '/assets/x.webp',
    },
    ...{ logged: clock.now - 4 * 3_600_000 },
  };
}

/** A question that the function understands. */
export function questionFor(name: FunctionName, who: Visitor, stage: Stage, by: Chance): Known {
  const known = knownBy(who, stage, by);
  const question: Known = {};
  // A reader refuses by throwing. What it returns is dropped, as only the verdict counts here.
  const accepts = (read: Reader, value: unknown, field: string) => {
    try {
      read(value, field);
      return true;
    } catch {
      return false;
    }
  };
  for (const [field, read] of Object.entries(functions[name].question as { [field: string]: Reader })) {
    // Only fields whose reader takes undefined can be left out; a required one goes on whatever
    // the draw.
    if (by.in100(40) && accepts(read, undefined, field)) continue;
    const named = by.in100(85) ? known[field] : anyId(by);
    // The first value accepted wins, so the likeliest comes first. `known` itself serves readers
    // of nested records and `[known]` those of lists. A field that takes only numbers and has no
    // entry in `known` falls through to 1.
    const tried: (Json | undefined)[] = [named, known, [known], anyId(by), 1, true, 'x'];
    const fits = tried.find((value) => value !== undefined && accepts(read, value, field));
    // A field that none of these fit is tried with a Blob and gets `PICTURE` in its stead, since a
    // step goes through JSON in `play` and a Blob would come out as `{}`. If that is refused too,
    // the field stays away.
    if (fits !== undefined) question[field] = fits;
    else if (accepts(read, new Blob(['x']), field)) question[field] = PICTURE;
  }
  return question;
}

/** Fields that say whose something is. */
const OWNER = /^(uid|user|owner|promoter|_id|senderUid|sender|from|subject)$/;

/** Something that lies there, as if this one had just made it under these names. */
export function asOwn<T extends Json | Fields>(
  found: T,
  who: Visitor,
  names: ReadonlyMap<string, string>,
): T {
  const name = who.name.startsWith('guest') ? '' : who.name;
  const walk = (value: unknown, field: string): unknown => {
    if (typeof value === 'string')
      return names.get(value) ?? (OWNER.test(field) ? who.uid : value.replace(/MARK\w+?z/g, 'x'));
    if (Array.isArray(value)) return /admin/i.test(field) ? [who.uid] : value.map((each) => walk(each, ''));
    if (typeof value !== 'object' || value === null) return /^(views|likes)$/.test(field) ? 0 : value;
    const made = Object.fromEntries(Object.entries(value).map(([at, each]) => [at, walk(each, at)]));
    // Looks at `made`, not `value`, because the owner is already exchanged there: `{ uid: 'vera',
    // name: 'vera' }` has the sender's uid by now, and gets the matching name.
    if ([made.uid, made._id].includes(who.uid) && 'name' in made) made.name = name;
    if ('senderName' in made) made.senderName = name;
    // What belongs to nobody else and stands open, anybody may found.
    for (const at of ['company', 'father']) if (at in made) made[at] = '';
    if ('locked' in made) made.locked = false;
    return made;
  };
  return walk(found, '') as T;
}

/** A document of the same family, of their own and in a place where they might put it. */
export function documentLike(path: string, who: Visitor, by: Chance, id = newId()): Write {
  const parts = path.split('/');
  const own = parts.map((part, at) => {
    if (at === parts.length - 1) return id;
    // Odd places hold ids and even ones collection names, which must stay for the path to remain
    // in its family.
    return at % 2 && by.in100(70)
      ? by.pick([who.uid, `${who.name}room`, 'veraopen', DEFAULT_ROOM, part])
      : part;
  });
  // Ids replaced in the path are replaced inside the fields too, so that a record copied from
  // `veraroom` into another room also names that room.
  const names = new Map(parts.flatMap((part, at) => (at % 2 && part !== own[at] ? [[part, own[at]!]] : [])));
  return { path: own.join('/'), set: asOwn(witness.documents.get(path) ?? {}, who, names) };
}

/** The same for a value of the realtime store. */
export function valueLike(path: string, who: Visitor, by: Chance): { path: string; value: Json } {
  const parts = path.split('/');
  const found = witness.values.get(path) ?? null;
  const [first] = Object.entries(typeof found === 'object' && found ? found : {});
  // A list is known by its first key, such as `-V1`, with an object under it.
  const isList = first?.[0].startsWith('-') && typeof first[1] === 'object';
  const own = parts.map((part, at) => {
    if (!at || by.in100(60)) return part;
    return by.pick([who.uid, who.uid, DEFAULT_ROOM, 'veraopen', 'vera', by.pick(likeIt(part)) ?? anyId(by)]);
  });
  const key = `-K${newId()}`;
  // From a list only the first entry is copied, and it goes under a new key below the path. A path
  // that already ends in such a key gets a new one in its place.
  if (isList) own.push(key);
  else if (parts.at(-1)!.startsWith('-')) own[own.length - 1] = key;
  return { path: own.join('/'), value: asOwn(isList ? first![1]! : found, who, new Map()) };
}

/**
 * Two digits of the counter follow the milliseconds, so 5 and 105 both end in `05`: ids made
 * within the same millisecond differ for up to 100 in a row.
 */
let made = 0;
/** Rises, and is the same in each run. */
const newId = () => `${clock.now}${String(++made % 100).padStart(2, '0')}`;
