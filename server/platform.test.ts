/*
 * Starts one whole platform on a temporary data folder, speaks to it over HTTP and web sockets as
 * pages do, and then looks at what its stores hold through `running.platform`. The tests share
 * that platform and its data, so their order counts: the first expects ana's record just as it was
 * planted, and the last removes the room that earlier ones read. Two tests close the platform and
 * start it again on the same folder, and leave the new one in `running` for whatever comes after.
 */
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { SIGNALLING_PATH } from '../src/game/signalling';
import { runsCompany } from '../src/model/rights';
import type { Fields } from './contracts';
import { forgetLetIn, forgetThrown } from './attendance/left-behind';
import { startPlatform, type RunningPlatform } from './platform';
import type { Seed } from './seed/types';

/**
 * Outlives each restart within the tests, which is what lets them see what a second start finds.
 * It is removed at the very end.
 */
const folder = mkdtempSync(join(tmpdir(), 'platform-'));
/**
 * Port 0 lets the system choose a free port, so addresses are built from `running.port` and not
 * from here. Without `gameServer` the rooms start too, and without `documentThreads` the
 * additional document port is served in this process.
 */
const settings = {
  host: '127.0.0.1',
  port: 0,
  documentPorts: 1,
  dataDir: folder,
  demoPassword: 'segredos',
};
/**
 * Holds fields that others may read beside some that they may not (email, cpf, token), so that a
 * leak shows. The token is the uid and a device name: messages for `ana:local` are looked for
 * under `push/ana/local`.
 */
const person = (uid: string): Fields => ({
  uid,
  full_name: uid,
  email: `${uid}@x.org`,
  cpf: '123',
  token: `${uid}:local`,
});
/**
 * Ana is an administrator through the event's `admins`. Ben's full record lies once more inside
 * the company's workers, where private fields could slip out unnoticed.
 */
const seed = (): Seed => ({
  accounts: ['ana', 'ben'].map((uid) => ({ uid, name: uid, email: `${uid}@x.org` })),
  documents: new Map<string, Fields>([
    ['users/ana', person('ana')],
    ['users/ben', person('ben')],
    ['events/1592880902713', { admins: ['ana'] }],
    ['rooms/7', { name: 'Praça', symplaToken: 'secret' }],
    ['companies/c', { name: 'Café', workers: [{ ...person('ben'), kind: 2 }] }],
  ]),
  realtime: new Map(),
});

/**
 * Replaced at every restart. Helpers must read it when they are called; a port or platform kept
 * from before would belong to one that is closed.
 */
let running: RunningPlatform;
beforeAll(async () => void (running = await startPlatform(settings, seed)));
afterAll(async () => {
  // First the platform, which still has its store open in that folder, then the folder.
  await running.close();
  rmSync(folder, { recursive: true });
});

interface Answer {
  status: number;
  body: unknown;
}

const origin = () => `http://127.0.0.1:${running.port}`;

/**
 * Takes the same way in as a page. The password is the one of the first start, and stays right
 * after a restart with another `demoPassword`, because the accounts are planted once.
 */
async function tokenOf(uid: string): Promise<string> {
  const account = JSON.stringify({ email: `${uid}@x.org`, password: 'segredos' });
  const address = `${origin()}/identitytoolkit.googleapis.com/v1/accounts:signInWithPassword`;
  const answer = await fetch(address, { method: 'POST', body: account });
  return ((await answer.json()) as { idToken: string }).idToken;
}

/**
 * Gives a function that asks as this person. Paths are put behind `/functions/main`, and `fetch`
 * resolves dots before it sends: `/../wallet/x` goes to `/functions/wallet/x`. Headers given in
 * `options` are replaced by the token's.
 */
async function signIn(uid: string): Promise<(path: string, options?: RequestInit) => Promise<Answer>> {
  const idToken = await tokenOf(uid);
  return async (path, options) => {
    const headers = { Authorization: `Bearer ${idToken}` };
    const answer = await fetch(`${origin()}/functions/main${path}`, { ...options, headers });
    // An answer that is no JSON counts as null, so that a test can still look at its status.
    return { status: answer.status, body: await answer.json().catch(() => null) };
  };
}

test('records go out without what others must not know', async () => {
  const ana = await signIn('ana');
  expect((await ana('/getUser?uid=ana')).body).toEqual(person('ana'));
  expect((await ana('/getUser?uid=ben')).body).toEqual({ uid: 'ben', full_name: 'ben' });
  expect((await ana('/getObjectById?collection=rooms&id=7')).body).toEqual({ id: '7', name: 'Praça' });
  // The copy of ben within the company is cut down like his own record; only `kind`, which belongs
  // to the job, stays with it.
  expect((await ana('/getObjectById?collection=companies&id=c')).body).toEqual({
    dbId: 'c',
    name: 'Café',
    workers: [{ uid: 'ben', full_name: 'ben', kind: 2 }],
  });
  // Users cannot be had by this way at all. In the second request `%2F` stands for a slash:
  // `rooms/7/../../users/ben` would come down to `users/ben`, so an id with slashes must be
  // refused too.
  expect((await ana('/getObjectById?collection=users&id=ben')).status).toBe(400);
  expect((await ana('/getObjectById?collection=rooms&id=7%2F..%2F..%2Fusers%2Fben')).status).toBe(400);
});

test('people open their own wallet and look into no other', async () => {
  const [ana, ben] = [await signIn('ana'), await signIn('ben')];
  // Asks one after the other, because the answers depend on it: ana's wallet is missing (404), is
  // created (200), and is then found (200).
  const statuses = async (who: typeof ana, ...paths: string[]) => {
    const answers: number[] = [];
    for (const path of paths) answers.push((await who(`/../wallet/${path}`)).status);
    return answers;
  };
  const wallet = 'getWallet?kind=user&id=ana';
  expect(await statuses(ana, wallet, 'createWallet?kind=user&id=ana', wallet)).toEqual([404, 200, 200]);
  // Ben gets 403 for a wallet that exists as well as for creating one in ana's name or for an
  // event.
  expect(
    await statuses(ben, wallet, 'createWallet?kind=user&id=ana', 'createWallet?kind=event&id=1'),
  ).toEqual([403, 403, 403]);
  expect((await ana('/../wallet/getWalletTokens?kind=user&id=ana')).body).toEqual([]);
});

test('a push message reaches its device whole, and only administrators write to everybody', async () => {
  const [ana, ben] = [await signIn('ana'), await signIn('ben')];
  // The signs `&`, `=` and `#` would cut the text short or start another parameter if it were put
  // into an address unescaped anywhere on its way.
  const words = new URLSearchParams({ token: 'ana:local', title: 'Ana & Ben = 2 #1', message: 'a&title=b' });
  expect((await ben(`/sendGCMNotification?${words.toString()}`)).body).toEqual({ delivered: true });
  // Ana's record names `ana:local`, so a token with another device of hers reaches nobody.
  expect((await ben('/sendGCMNotification?token=ana:other&title=x')).body).toEqual({ delivered: false });
  const waiting = Object.values((await running.platform.realtime.get('push/ana/local')) as Fields);
  // The list must have exactly this one entry. The sender is the one who signed in, as the request
  // names none.
  expect(waiting).toMatchObject([{ title: 'Ana & Ben = 2 #1', body: 'a&title=b', sender: 'ben' }]);
  expect((await ben('/sendUsersNotification?title=x&kind=all')).status).toBe(403);
  // Both planted people are counted, the sender among them.
  expect((await ana('/sendUsersNotification?title=x&kind=all')).body).toEqual({ delivered: 2 });
});

test('who has the data folder’s key opens a company for somebody, who runs it from then on', async () => {
  const key = new URL(running.outbox, 'http://x').searchParams.get('key')!;
  const open = (email: string, bearer = key) =>
    fetch(`http://127.0.0.1:${running.port}/companies`, {
      method: 'POST',
      headers: { Authorization: `Bearer ${bearer}` },
      body: JSON.stringify({ email, name: 'Ateliê Argila' }),
    });
  // With a wrong key even a known address gets 403. Only with the right one does the answer tell
  // that somebody is unknown (404).
  expect((await open('ben@x.org', 'guessed')).status).toBe(403);
  expect((await open('nobody@x.org')).status).toBe(404);
  const { id } = (await (await open('ben@x.org')).json()) as { id: string };
  const company = await running.platform.documents.get(`companies/${id}`);
  expect(company).toMatchObject({ dbId: id, name: 'Ateliê Argila' });
  // Asks the same rule that the model has for rights, so the stored record must really make ben,
  // and not ana, the one who runs it.
  expect([runsCompany({ uid: 'ben' }, { company }), runsCompany({ uid: 'ana' }, { company })]).toEqual([
    true,
    false,
  ]);
  expect(await running.platform.documents.get('users/ben')).toMatchObject({ company: id });
});

test('a device is registered for its own user, whoever the body names', async () => {
  const ben = await signIn('ben');
  // Ben is signed in but names ana in the body. The token must land in his record and leave hers
  // as it was.
  const body = JSON.stringify({ token: 'ben:new', user: { uid: 'ana' } });
  expect((await ben('/updateGCMToken', { method: 'POST', body })).status).toBe(200);
  expect((await running.platform.documents.get('users/ana'))?.token).toBe('ana:local');
  expect((await running.platform.documents.get('users/ben'))?.token).toBe('ben:new');
});

test('a stay that is reported twice stands in the log once', async () => {
  const ben = await signIn('ben');
  await ben('/getObjectById?collection=rooms&id=7');
  const items = encodeURIComponent('[{"objectId":"1","start":5,"name":"Quadro"}]');
  // The query says `uid=ana` both times, yet the log may have only ben, who is signed in, and one
  // entry for him.
  for (let time = 0; time < 2; time++)
    await ben(`/userLoggedOff?uid=ana&roomId=7&activeItens=${items}&logged=1`);
  const log = (await running.platform.realtime.get('roomLog/7')) as Record<string, Record<string, Fields>>;
  expect(Object.keys(log)).toEqual(['ben']);
  const [entry, ...more] = Object.values(log.ben!);
  expect(more).toEqual([]);
  expect(entry!.duration).toBeLessThan(1);
});

test('avatar copies are stored for their owner only, and lie beneath what is worn', async () => {
  const ana = await signIn('ana');
  // It is always ana who sends; `uid` only says for whom. So the first refusal below is about the
  // owner (403), the second about bytes that are no picture, whatever their type claims (400).
  const upload = (uid: string, bytes: number[]) => {
    const form = new FormData();
    form.set('file', new Blob([Uint8Array.from(bytes)], { type: 'image/png' }), 'avatar.png');
    form.set('uid', uid);
    form.set('half', 'avatar2s');
    return ana('/uploadAvatarImages', { method: 'POST', body: form });
  };
  // The eight bytes that begin every PNG, then four more. The last two are a line break, just like
  // the one that a form puts before its boundary: a reader that trims too much would lose them.
  const png = [0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a, 1, 2, 13, 10];
  expect((await upload('ben', png)).status).toBe(403);
  expect((await upload('ana', [1, 2, 3])).status).toBe(400);
  const clothes = { head: '#112233' };
  // Something is worn already. The upload must change `undressed` and leave `clothes` alone.
  await running.platform.documents.update('users/ana', {
    avatarConfig: { undressed: '/before.png', clothes },
  });
  const { url } = (await upload('ana', png)).body as { url: string };
  const stored = await fetch(`http://127.0.0.1:${running.port}${url}`);
  expect([...new Uint8Array(await stored.arrayBuffer())]).toEqual(png);
  expect(await running.platform.documents.get('users/ana')).toMatchObject({
    avatar2: url,
    avatarConfig: { undressed: url, clothes },
  });
});

test('a figure made at the avatar service becomes its maker’s own, a file from elsewhere doesn’t', async () => {
  const ana = await signIn('ana');
  // The service's address comes from the configuration that pages get, so this also holds that the
  // two fit together.
  const { avatarCreator } = (await (await fetch(`http://127.0.0.1:${running.port}/config.json`)).json()) as {
    avatarCreator: string;
  };
  const made = await fetch(new URL('avatars', avatarCreator), { method: 'POST', body: 'glTF and so on' });
  const { glbUrl } = (await made.json()) as { glbUrl: string };
  const take = (uid: string, url: string) =>
    ana('/makeAvatarFromUser', { method: 'POST', body: JSON.stringify({ uid, url }) });
  expect((await take('ben', glbUrl)).status).toBe(403);
  // This address answers, and on the same server, but it is no figure from the avatar service.
  expect((await take('ana', `http://127.0.0.1:${running.port}/config.json`)).status).toBe(404);
  const { avatarUrl } = (await take('ana', glbUrl)).body as { avatarUrl: string };
  const stored = await fetch(`http://127.0.0.1:${running.port}${avatarUrl}`);
  expect(await stored.text()).toBe('glTF and so on');
  expect((await running.platform.documents.get('users/ana'))?.avatarUrl).toBe(avatarUrl);
});

test('a complete profile earns its points once, however often it is emptied and filled', async () => {
  const ana = await signIn('ana');
  const { documents } = running.platform;
  const whole = {
    full_name: 'Ana',
    email: 'a@x',
    phone: '1',
    birthdate: 5,
    street: 'Rua',
    profile_picture: 'x',
  };
  // Changes the record directly in the store, then has the points counted, and gives the new
  // total.
  const points = async (change: Fields) => {
    await documents.update('users/ana', change);
    return ((await ana('/countProfilePoints', { method: 'POST', body: '{}' })).body as { vippoints: number })
      .vippoints;
  };
  // Begins with the phone emptied, so that the profile is incomplete and its points are not yet in
  // the total.
  const before = await points({ phone: '' });
  // The calls run in this order: filled gives 100 more, counting again adds nothing, emptying the
  // phone takes them back, and filling it again gives 100 and not 200.
  expect([await points(whole), await points({}), await points({ phone: '' }), await points(whole)]).toEqual([
    before + 100,
    before + 100,
    before,
    before + 100,
  ]);
});

test('anybody joins the mailing list, and stays on it as they are', async () => {
  await running.platform.documents.set('mailMkt/ana@x.org', { email: 'ana@x.org', lastSend: 5 });
  const subscribe = async (email: string) => {
    const address = `http://127.0.0.1:${running.port}/functions/main/subscribeMail`;
    return (await fetch(address, { method: 'POST', body: JSON.stringify({ email }) })).status;
  };
  // Nobody signs in here. The first address differs from ana's only by a space and a capital, so
  // it must meet her entry and keep its `lastSend` of 5. The last one has a slash, which would
  // make another path of the document's name.
  expect(await Promise.all([' Ana@x.org', 'eva@x.org', 'eva', 'a/b@x.org'].map(subscribe))).toEqual([
    200, 200, 400, 400,
  ]);
  const list = await running.platform.documents.list('mailMkt');
  expect([...list.values()].map(({ email, lastSend }) => [email, lastSend])).toEqual([
    ['ana@x.org', 5],
    ['eva@x.org', 0],
  ]);
});

test('whoever talks while the platform ends may come back for an hour, and later nobody knows of it', async () => {
  const line = new WebSocket(`${origin().replace('http', 'ws')}/rooms${SIGNALLING_PATH}`);
  await once(line, 'open');
  line.send(JSON.stringify({ kind: 'identify', token: await tokenOf('ana') }));
  line.send(JSON.stringify({ kind: 'join', conference: '7-1' }));
  // Waits for an answer, so that the platform does not end before it has dealt with the messages.
  await once(line, 'message');
  await running.close();
  running = await startPlatform(settings, seed);
  const { realtime } = running.platform;
  // The store keeps the moment at which the permission ends, in milliseconds. The bounds of 50 and
  // 60 minutes leave a slow restart ten minutes.
  const minutes = (Number(await realtime.get('letIn/7/ana')) - Date.now()) / 60_000;
  expect(minutes).toBeGreaterThan(50);
  expect(minutes).toBeLessThanOrEqual(60);

  // Both ended a millisecond ago. In room 7 ana's must survive ben's; room 8 had nothing else and
  // must vanish whole.
  await realtime.set('letIn/7/ben', Date.now() - 1);
  await realtime.set('letIn/8/ben', Date.now() - 1);
  await forgetLetIn(realtime);
  expect(await realtime.get('letIn')).toEqual({ 7: { ana: expect.any(Number) } });
});

test('emojis that have flown take nobody’s room', async () => {
  const { realtime } = running.platform;
  const thrown = { thumbnail: '1', timestamp: Date.now() };
  // Times from 0 to 1199 milliseconds after the start of 1970, long past by any measure.
  const old = Array.from({ length: 1200 }, (_, n) => [`old${n}`, { ...thrown, timestamp: n }]);
  // `odd` has no time at all. It must go too, or it would stay for good.
  await realtime.set('event_emojis/7', { ...Object.fromEntries(old), odd: { thumbnail: '1' }, new: thrown });
  await forgetThrown(realtime);
  expect(await realtime.get('event_emojis')).toEqual({ 7: { new: thrown } });
});

test('a restart keeps what was changed and plants nothing anew', async () => {
  await running.platform.documents.remove('rooms/7');
  await running.close();
  // Another password now, but the folder remembers the one it was planted with. So `passwordHolds`
  // is false, the removed room stays away, and ana still signs in with the first password.
  running = await startPlatform({ ...settings, demoPassword: 'another' }, seed);
  expect(running.passwordHolds).toBe(false);
  expect(await running.platform.documents.get('rooms/7')).toBeUndefined();
  expect((await (await signIn('ana'))('/getUser?uid=ana')).status).toBe(200);
});
