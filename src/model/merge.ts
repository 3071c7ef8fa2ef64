type Fields = Record<string, unknown>;

/** True when both hold the same stored value, whatever the order of their keys. Absent and undefined are one. */
export function sameValue(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (Array.isArray(a) && Array.isArray(b))
    return a.length === b.length && a.every((entry, place) => sameValue(entry, b[place]));
  if (isFields(a) && isFields(b)) return [...keysOf(a, b)].every((key) => sameValue(a[key], b[key]));
  return hasOwnComparison(a) && typeof b === 'object' && b !== null && a.isEqual(b);
}

/** A copy that shares nothing with the value but what never changes, such as the store's own dates and places. */
export function copyOf<T>(value: T): T {
  if (Array.isArray(value)) return value.map(copyOf) as T;
  if (!isFields(value)) return value;
  const present = Object.entries(value).filter(([, entry]) => entry !== undefined);
  return Object.fromEntries(present.map(([key, entry]) => [key, copyOf(entry)])) as T;
}

/**
 * What a record holds after two people have changed it: `mine` and `theirs` both began as `before`. Each field and each
 * entry of a list goes to whoever changed it, and where both did to `mine`, or to whom `first` names. What one took away
 * stays away.
 */
export function merge<T>(before: T | undefined, mine: T, theirs: T, first?: First): T;
export function merge(before: unknown, mine: unknown, theirs: unknown, first: First = 'mine'): unknown {
  if (sameValue(mine, before)) return theirs;
  if (sameValue(theirs, before)) return mine;
  if (Array.isArray(mine) && Array.isArray(theirs))
    return mergeLists(Array.isArray(before) ? before : [], mine, theirs, first);
  if (isFields(mine) && isFields(theirs))
    return mergeFields(isFields(before) ? before : {}, mine, theirs, first);
  return first === 'mine' ? mine : theirs;
}

type First = 'mine' | 'theirs';

/** These make one value together: half of a place from one person and half from another is nobody's. */
const TOGETHER = [
  ['x', 'y', 'z', 'w', 'h', 'x0', 'y0', 'x1', 'y1'],
  ['rx', 'ry', 'rz'],
  ['sx', 'sy', 'sz'],
  ['lat', 'lng'],
];

function mergeFields(before: Fields, mine: Fields, theirs: Fields, first: First): Fields {
  const leading = first === 'mine' ? mine : theirs;
  const isChanged = (key: string) => !sameValue(leading[key], before[key]);
  const moved = TOGETHER.filter((keys) => keys.some(isChanged)).flat();
  const merged = [...keysOf(theirs, mine)].map((key) => [
    key,
    moved.includes(key) ? leading[key] : merge(before[key], mine[key], theirs[key], first),
  ]);
  return Object.fromEntries(merged.filter(([, value]) => value !== undefined));
}

/** A list's entries under the names by which they are known again in other states of the list. */
type Named = Map<string, unknown>;

function mergeLists(before: unknown[], mine: unknown[], theirs: unknown[], first: First): unknown[] {
  const [old, own, others] = nameEntries(before, mine, theirs);
  const [lead, rest] = keepsOrder(old, own) ? [others, own] : [own, others];
  return interleaved([...lead.keys()], rest.keys())
    .filter((name) => !old.has(name) || (own.has(name) && others.has(name)))
    .map((name) => merge(old.get(name), own.get(name), others.get(name), first));
}

/** The names in their order, each of the others behind the one that it follows. */
function interleaved(names: readonly string[], others: Iterable<string>): string[] {
  const known = new Set(names);
  const first: string[] = [];
  const behind = new Map<string, string[]>();
  let followers = first;
  for (const name of others)
    if (known.has(name)) behind.set(name, (followers = []));
    else followers.push(name);
  return [...first, ...names.flatMap((name) => [name, ...(behind.get(name) ?? [])])];
}

/** Where each entry of a list stood before somebody changed the list; undefined for new ones. */
export function placesBefore(before: unknown[], after: unknown[]): (number | undefined)[] {
  const [old, own] = nameEntries(before, after, before);
  const places = new Map([...old.keys()].map((name, place) => [name, place]));
  return [...own.keys()].map((name) => places.get(name));
}

function keepsOrder(before: Named, after: Named): boolean {
  const kept = [...after.keys()].filter((name) => before.has(name));
  return kept.join('\n') === [...before.keys()].filter((name) => after.has(name)).join('\n');
}

const IDS = ['id', 'objectId', 'uid', 'idx', 'dbId', 'group', 'transaction', 'property'];

function nameEntries(before: unknown[], mine: unknown[], theirs: unknown[]): [Named, Named, Named] {
  const lists = [before, mine, theirs];
  const id = IDS.find((key) => lists.every((list) => isIdOf(key, list)));
  if (id !== undefined) {
    const byId = (list: unknown[]) => {
      let empty = 0;
      return new Map(
        list.map((entry) => [isEmpty(entry) ? `empty ${empty++}` : String((entry as Fields)[id]), entry]),
      );
    };
    const [old, own, others] = [byId(before), byId(mine), byId(theirs)];
    return [old, id === 'id' ? withFreeNumbers(own, old, others) : own, others];
  }
  if (lists.every(isSetOfTexts)) {
    const asNamed = (list: unknown[]) => new Map(list.map((entry) => [String(entry), entry]));
    return [asNamed(before), asNamed(mine), asNamed(theirs)];
  }
  const old = new Map(before.map((entry, place) => [String(place), entry]));
  return [old, recognise(old, mine), recognise(old, theirs)];
}

function isIdOf(key: string, list: unknown[]): boolean {
  const ids = new Set<string>();
  return list.every((entry) => {
    if (isEmpty(entry)) return true;
    const id = isFields(entry) ? entry[key] : undefined;
    const { size } = ids;
    return id !== undefined && id !== '' && ids.add(String(id)).size > size;
  });
}

/** What nobody could read keeps its place and has no id. */
const isEmpty = (entry: unknown) =>
  entry === null || (isFields(entry) && !Object.values(entry).some((value) => value !== undefined));

function isSetOfTexts(list: unknown[]): boolean {
  return list.every((entry) => typeof entry === 'string') && new Set(list).size === list.length;
}

/** Ids made from the time are never given twice. */
const COUNTED = 1e9;

/** Older lists count their entries: two people who add one at the same time give both the same number. */
function withFreeNumbers(own: Named, before: Named, others: Named): Named {
  const taken = new Set([...own.keys(), ...others.keys()]);
  return new Map(
    [...own].map(([name, entry]) => {
      const isTaken = others.has(name) && !before.has(name) && !sameValue(entry, others.get(name));
      if (!isTaken || !(Number(name) < COUNTED)) return [name, entry];
      let free = Number(name);
      while (taken.has(String(free))) free++;
      taken.add(String(free));
      const id = typeof (entry as Fields)['id'] === 'number' ? free : String(free);
      return [String(free), { ...(entry as Fields), id }];
    }),
  );
}

/** Entries without ids are known by what they hold, changed ones by their place. */
function recognise(before: Named, list: unknown[]): Named {
  const left = new Map(before);
  const byText = new Map<string, string[]>();
  for (const [name, entry] of [...before].reverse()) {
    const text = textOf(entry);
    const names = byText.get(text);
    if (names) names.push(name);
    else byText.set(text, [name]);
  }
  const texts = list.map(textOf);
  const unchanged = texts.map((text) => byText.get(text)?.pop());
  for (const name of unchanged) if (name !== undefined) left.delete(name);
  const added = new Map<string, number>();
  const nameOf = (entry: unknown, place: number) => {
    const [same, here, text] = [unchanged[place], String(place), texts[place]!];
    if (same !== undefined) return same;
    if (left.has(here) && isSameKind(left.get(here), entry)) return here;
    const count = added.get(text) ?? 0;
    added.set(text, count + 1);
    return `+${count} ${text}`;
  };
  return new Map(list.map((entry, place) => [nameOf(entry, place), entry]));
}

function textOf(value: unknown): string {
  if (typeof value === 'string') return `"${value}`;
  const inOrder = (_key: string, part: unknown) =>
    isFields(part) ? Object.fromEntries(Object.entries(part).sort(([a], [b]) => (a < b ? -1 : 1))) : part;
  return JSON.stringify(value, inOrder);
}

const isSameKind = (a: unknown, b: unknown) => isFields(a) && isFields(b) && a['kind'] === b['kind'];

function keysOf(a: Fields, b: Fields): Set<string> {
  return new Set([...Object.keys(a), ...Object.keys(b)]);
}

/** Plain data, also of another frame's, and the records' own classes, which are stored as such. */
function isFields(value: unknown): value is Fields {
  if (typeof value !== 'object' || value === null) return false;
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === null || Object.getPrototypeOf(prototype) === null || 'toDB' in value;
}

function hasOwnComparison(value: unknown): value is { isEqual(other: object): boolean } {
  return typeof value === 'object' && value !== null && 'isEqual' in value;
}
