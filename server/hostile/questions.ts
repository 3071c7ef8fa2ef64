import { functions, projectOf, type FunctionName } from '../../src/catalogue';
import type { Person, Town } from './town';

const LONG = 'x'.repeat(20_000);
const single = ['0', LONG, -1, 1e308, '1e15', Number.MIN_VALUE, 'a@x.org', 'true', {}, ''];
const deep = Array.from({ length: 17 }).reduce<object>((inner) => ({ inner }), {});
/** The worst that a field may still be: each is tried where its reader lets it through. */
const nonsense = [...single, deep, [], ...single.map((one) => Array.from({ length: 500 }, () => one))];

type Reader = (value: unknown, name: string) => unknown;

function accepted(reader: Reader, values: readonly unknown[] = nonsense): unknown[] {
  return values.filter((value) => {
    try {
      reader(value, '');
      return true;
    } catch {
      return false;
    }
  });
}

/** Questions that are written as they should be, and mean nothing. */
export function questionsFor(name: FunctionName): Record<string, unknown>[] {
  const fields = Object.entries(functions[name].question as Record<string, Reader>);
  const known = fields.map(([field, reader]) => [field, accepted(reader)] as const);
  const most = Math.max(1, ...known.map(([, values]) => values.length));
  return Array.from({ length: most }, (_, n) =>
    Object.fromEntries(known.map(([field, values], at) => [field, values[(n + at) % values.length]])),
  );
}

/** The question that holds as much as may be of some heaps, and something else where none is taken. */
export function fullest(name: FunctionName, heaps: readonly unknown[]): Record<string, unknown> {
  const fields = Object.entries(functions[name].question as Record<string, Reader>);
  return Object.fromEntries(
    fields.map(([field, reader]) => [field, accepted(reader, [...heaps, LONG, ...nonsense])[0]]),
  );
}

/** Asks a function as a page would; gives the status. */
export async function ask(town: Town, as: Person, name: FunctionName, question: object): Promise<number> {
  const { method, body } = functions[name];
  const written = Object.entries(question).map(([field, value]): [string, string] => [
    field,
    typeof value === 'object' ? JSON.stringify(value) : String(value),
  ]);
  const path = `/functions/${projectOf(name)}/${name}`;
  const query = new URLSearchParams(written).toString().slice(0, 8000);
  if (method === 'GET') return (await town.ask(`${path}?${query}`, { as })).status;
  const form = new FormData();
  for (const [field, value] of written) form.set(field, value);
  return (await town.ask(path, { as, body: body === 'form' ? form : question })).status;
}
