/*
 * Checks which actions `actionsFor` offers, and in which order, for users with different rights
 * over the room or the event. Each case builds its own host, but the lists of contacts are kept
 * per uid in the module and outlive a case.
 */
import { expect, test } from 'vitest';
import type { CollectionPath } from '../../../catalogue';
import { KEY_RECIPE } from '../../../model/platform';
import type { Host } from '../core/host';
import { actionsFor } from './person-actions';

/**
 * Rita runs the room as its admin, kim through the key in her bag, and eva runs the event. As
 * `knows` is always false, giving and trading are never offered.
 */
const world = (uid: string, here: string[]) =>
  ({
    state: {
      instagramUser: { uid, company: 'inn' },
      event: { id: '5', admins: ['eva'], banned: ['zeca'] },
      grounds: { room: { id: '1', admin: ['rita'], key: 'gold' }, event: { admins: ['eva'] } },
      userEventContainer: uid === 'kim' ? [{ recipeId: KEY_RECIPE, param: { room: '1' } }] : [],
    },
    view: { people: () => here.map((person) => ({ uid: person })) },
    open: { knows: () => false },
    backend: {
      records: {
        // Tells its result at once, within the call that starts the watch.
        watchList: (place: CollectionPath<object>, tell: (found: object[]) => void) =>
          tell(place.path === 'contactList/ida/contacts' ? [{ uid: 'ana' }] : []),
      },
    },
  }) as unknown as Host;

const everybody = ['write', 'call', 'greet', 'bring'];
const asks = ['avatar', 'camera'];

// Negative uids are guests. Ben may kick '-12' because he has an account, while the guest '-13'
// may not. Sharing the company 'inn' takes 'contact' away. For eva, zeca is already banned, so
// 'callBack' stands where ana gets 'ban'.
test.each<[who: string, whom: string, company: string, isHere: boolean, more: string[]]>([
  ['ben', 'ana', '', true, ['contact']],
  ['ben', 'ana', 'inn', true, []],
  ['ben', '-12', '', true, ['kick']],
  ['-13', '-12', '', true, []],
  ['rita', 'ana', '', true, ['contact', ...asks, 'kick']],
  ['kim', '-12', '', true, ['register', ...asks, 'kick']],
  ['rita', 'ana', '', false, ['visit', 'contact']],
  ['eva', 'ana', '', false, ['visit', 'contact', 'ban']],
  ['eva', 'zeca', '', false, ['visit', 'contact', 'callBack']],
])('%s may do to %s (of "%s", here: %s) also %j', (who, uid, company, isHere, more) => {
  const offered = actionsFor({ uid, company }, world(who, isHere ? [uid] : []));
  expect(offered.map(({ id }) => id)).toEqual([...everybody, ...more]);
});

test('contacts aren’t asked to swap contacts again', async () => {
  const offered = () => actionsFor({ uid: 'ana' }, world('ida', ['ana'])).map(({ id }) => id);
  // The first asking only queues the watch and still counts ana as unknown. Awaiting a resolved
  // promise lets that microtask run, and the second asking finds her in the list.
  offered();
  await Promise.resolve();
  expect(offered()).toEqual(everybody);
});

test('nobody is offered anything about themselves', () => {
  expect(actionsFor({ uid: 'ben' }, world('ben', ['ben']))).toEqual([]);
});
