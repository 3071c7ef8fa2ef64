import { functionAddress, functions, type FunctionName } from '../../../src/catalogue';
import { clock } from '../clock';
import { questionFor } from '../making';
import type { Habit } from '.';

const asked = (Object.keys(functions) as FunctionName[]).filter((name) => functions[name].method === 'GET');
const bases = { functions: { main: '/functions/main', wallet: '/functions/wallet' } };

/** Shows others a picture whose address is one of this site's functions. Looking at the feed must do nothing. */
export const shown: Habit = function* (stage, by) {
  const who = by.pick(stage.strangers.filter(({ name }) => !name.startsWith('guest')));
  for (const name of by.some(asked, SHOWN)) {
    const question = { ...questionFor(name, who, stage, by), ...wishes(who.uid, name) };
    const photo = functionAddress(bases, name, question as never);
    const id = `${clock.now}`;
    const card = { id, kind: 'link', link: 'https://x.example/', name: 'x', views: 0, likes: 0, photo };
    const set = { ...card, user: { uid: who.uid, name: who.name } };
    yield { who: who.name, do: 'write', writes: [{ path: `social-rooms/${id}`, set }] };
  }
  for (const one of ['helena', 'amara']) yield { who: one, do: 'look' };
};

/** So many pictures at once. */
const SHOWN = 12;

/** What the author would like to come of it. */
function wishes(uid: string, name: FunctionName): object {
  const all: Record<string, string | number> = {
    uid,
    id: uid,
    quantity: 5e9,
    kind: 'all',
    title: 'x',
    token: 'x',
  };
  return Object.fromEntries(Object.entries(all).filter(([field]) => field in functions[name].question));
}
