import { setTimeout as pause } from 'node:timers/promises';
import { expect, test, vi } from 'vitest';
import type { Fields } from '../contracts';
import { divided } from './divided';
import { hostedDocuments } from './documents';
import { emulatedStore } from './testing/documents';

const ana = { uid: 'ana', full_name: 'Ana', email: 'ana@x.org', cpf: '1' };
const doorWith = (password: string) => ({
  name: 'Door',
  triggers: { onClick: [{ kind: 'door', param: { password, room: '2' } }] },
});
const stored = hostedDocuments(emulatedStore());
const documents = divided(stored);

test('strangers find nothing that is not theirs; the server reads and finds all', async () => {
  await documents.set('users/ana', ana);
  await documents.set('roomObjects/1/itens/door', doorWith('sesame'));
  const shown = [await stored.get('users/ana'), await stored.get('roomObjects/1/itens/door')];
  expect(JSON.stringify(shown)).not.toMatch(/ana@x.org|sesame/);
  expect(shown).toMatchObject([{ uid: 'ana', full_name: 'Ana' }, { name: 'Door' }]);
  expect(await documents.get('users/ana')).toEqual(ana);
  expect([...(await documents.list('roomObjects/1/itens')).values()]).toEqual([doorWith('sesame')]);
  const found = await documents.query('users', { where: [['email', '==', ana.email], ['full_name', '==', 'Ana']] }); // prettier-ignore
  expect(found).toEqual(new Map([['ana', ana]]));
});

test('a change of either half goes where it belongs, and an end leaves nothing behind', async () => {
  await documents.set('users/ben', { ...ana, uid: 'ben' });
  await documents.step(async (step) => {
    const { email } = (await step.get('users/ben'))!;
    step.update('users/ben', { email: `new-${email as string}`, full_name: 'Ben' });
  });
  expect(await documents.get('users/ben')).toEqual({
    ...ana,
    uid: 'ben',
    full_name: 'Ben',
    email: 'new-ana@x.org',
  });
  await documents.remove('users/ben');
  expect(await stored.get('users-rest/ben')).toBeUndefined();
  await expect(documents.update('users/ben', { bio: '' })).rejects.toMatchObject({ code: 'NOT_FOUND' });
});

test('who administers a company stands where rules can look it up', async () => {
  await documents.set('companies/1', { workers: [{ uid: 'ana', admin: true }, { uid: 'ben' }] });
  expect(await stored.get('company-staff/1')).toEqual({ admins: ['ana'] });
});

test('who watches hears of changes in either half, and never of a half alone', async () => {
  const heard: unknown[] = [];
  const end = documents.watch({ collection: 'roomObjects/2/itens' }, (found) => {
    const door = found.get('door') as { triggers: { onClick: { param: Fields }[] } } | undefined;
    heard.push(door?.triggers.onClick[0]!.param.password);
  });
  await vi.waitFor(() => expect(heard).toEqual([undefined]));
  await documents.set('roomObjects/2/itens/door', doorWith('one'));
  await vi.waitFor(() => expect(heard.at(-1)).toBe('one'));
  await documents.set('roomObjects/2/itens/door', doorWith('two'));
  await vi.waitFor(() => expect(heard.at(-1)).toBe('two'));
  await documents.remove('roomObjects/2/itens/door');
  await vi.waitFor(() => expect(heard.at(-1)).toBeUndefined());
  expect(heard).toEqual([undefined, 'one', 'two', undefined]);
  end();
  await documents.set('roomObjects/2/itens/door', doorWith('three'));
  await pause(50);
  expect(heard).toHaveLength(4);
});
