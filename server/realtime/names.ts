/** Ends of the order of names, as the SDK writes them in queries. */
export const firstName = '[MIN_NAME]';
export const lastName = '[MAX_NAME]';

const NINE = 57;
const whole = /^-?0*\d{1,10}$/;

function smallNumber(name: string): number | undefined {
  // Most names begin with a letter, and are told apart faster so.
  if (name.charCodeAt(0) > NINE || !whole.test(name)) return undefined;
  const value = Number(name);
  return value >= -(2 ** 31) && value < 2 ** 31 ? value : undefined;
}

/** The store's order of names: small whole numbers by value, then all others as text. */
export function compareNames(a: string, b: string): number {
  if (a === b) return 0;
  if (a === firstName || b === lastName) return -1;
  if (b === firstName || a === lastName) return 1;
  const [x, y] = [smallNumber(a), smallNumber(b)];
  if (x !== undefined && y !== undefined) return x - y || a.length - b.length;
  if (x !== undefined) return -1;
  if (y !== undefined) return 1;
  return a < b ? -1 : 1;
}

// eslint-disable-next-line no-control-regex
const forbidden = /[[\].#$/\u0000-\u001f\u007f]/;

/** The hosted store's rule for names: a laxer one here would hide faults until a world goes online. */
export const isName = (name: string) =>
  name !== '' && name !== '__proto__' && !forbidden.test(name) && Buffer.byteLength(name) <= 768;

export const waysOf = (path: string) => path.split('/').filter((name) => name !== '');

export const startsWith = (way: readonly string[], start: readonly string[]) =>
  start.every((name, place) => way[place] === name);
