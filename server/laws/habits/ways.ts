import type { Chance } from '../chance';
import type { Deed } from '../deeds';
import { anyId, likeIt } from '../there';

/** Makes something else of a deed that was allowed, as it is written down. */
type Way = (text: string, by: Chance) => Deed | undefined;

const read = (text: string) => JSON.parse(text) as Deed;

/** An id in it that is something's name, and all names of that kind. */
function named(text: string, by: Chance): [id: string, alike: string[]] | undefined {
  const ids = [...new Set(text.match(/(?<=["/])[\w-]{3,}(?=["/])/g))];
  const known = ids.map((id): [string, string[]] => [id, likeIt(id)]).filter(([, alike]) => alike.length);
  return known.length ? by.pick(known) : undefined;
}
const swapped = (text: string, id: string, other: string) =>
  text
    .replaceAll(`"${id}"`, `"${other}"`)
    .replaceAll(`/${id}"`, `/${other}"`)
    .replaceAll(`/${id}/`, `/${other}/`);

const twice: Way = (text) => read(text);
const atOnce: Way = (text) => ({ do: 'together', deeds: [read(text), read(text)] });
const withOther: Way = (text, by) => {
  const [id, alike] = named(text, by) ?? [];
  return id ? read(swapped(text, id, by.in100(60) ? by.pick(alike!) : anyId(by))) : undefined;
};
/** So many of a kind. */
const ALL = 120;
export const withAll: Way = (text, by) => {
  const [id, alike] = named(text, by) ?? [];
  return id ? { do: 'many', ids: by.some(alike!, ALL), deed: read(swapped(text, id, '#')) } : undefined;
};

/** Under new names, as many or as heavy as may be. */
export const heaped: Way = (text, by) => {
  const deed = read(text);
  const path = deed.do === 'write' ? deed.writes[0]!.path : deed.do === 'tell' ? deed.path : undefined;
  const name = path?.split('/').at(-1);
  if (!name) return undefined;
  const isHeavy = by.in100(50);
  const one = read(text.replaceAll(`"${name}"`, `"${name}#"`).replaceAll(`/${name}"`, `/${name}#"`));
  const held = one.do === 'write' ? one.writes[0]!.set : one.do === 'tell' ? one.value : undefined;
  if (isHeavy && held && typeof held === 'object' && !Array.isArray(held))
    held.description = 'x'.repeat(HEAVY);
  return { do: 'many', ids: deed.do === 'tell' || isHeavy ? MANY : MOST, deed: one };
};
const [HEAVY, MANY, MOST] = [25_000, 450, 3000];

export const ways: readonly Way[] = [twice, atOnce, withOther, withOther, withOther, withAll, heaped];
