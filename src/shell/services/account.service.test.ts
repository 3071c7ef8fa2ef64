/*
 * Tests the account service against a backend made of plain functions. Each `openPage` builds a
 * new service with its own shared state, while the stubbed storages last for a whole test, so
 * several calls behave like pages opened one after another in the same browser. What one page
 * remembers is therefore what the next one finds.
 */
import '@angular/compiler';
import { Injector } from '@angular/core';
import { beforeEach, expect, test, vi } from 'vitest';
import type { UserRecord } from '../../model/user';
import { Dialogs } from '../kit/dialogs/dialogs.service';
import { TranslationService } from '../texts/translation.service';
import { ACCOUNTS_BACKEND, AccountService } from './account.service';
import { AppDataService } from './app-data.service';

const ana: UserRecord = { uid: 'ana', full_name: 'Ana', room: '12', profile_picture: '/ana.png' };

/**
 * Shared by all pages and not reset between tests, so a test that counts dialogs has to clear it
 * first.
 */
const ask = vi.fn(async () => ({ confirmed: false }));

/** A page that opens while `signedIn` is the backend's account. */
function openPage(signedIn: string | undefined) {
  // Does nothing until the service calls `watch`, which puts the service's own listener here and
  // at once reports who is signed in.
  let tell: (uid: string | undefined, here: boolean) => void = () => undefined;
  const backend = {
    current: async () => signedIn,
    watch: (changed: typeof tell) => (tell = changed)(signedIn, false),
    signOut: async () => tell(undefined, true),
    fromGuest: async () => async () => undefined,
    signIn: async () => 'ana',
    read: vi.fn(async () => ana),
    patch: vi.fn(async () => undefined),
  };
  const injector = Injector.create({
    providers: [
      { provide: AppDataService, useValue: new AppDataService() },
      { provide: ACCOUNTS_BACKEND, useValue: async () => backend },
      { provide: Dialogs, useValue: { ask } },
      { provide: TranslationService, useValue: { instant: String } },
      { provide: AccountService, deps: [] },
    ],
  });
  return {
    accounts: injector.get(AccountService),
    state: injector.get(AppDataService),
    backend,
    // Looks `tell` up at the time of the call. The backend is opened lazily, so handing out the
    // variable's present value would give the function that does nothing.
    tell: (uid: string | undefined, here: boolean) => tell(uid, here),
  };
}

/**
 * The listener registered last on the stubbed window; calling it plays a storage event.
 */
let heard: (event: { key: string }) => void;

beforeEach(() => {
  vi.stubGlobal('window', { addEventListener: (_: string, listener: typeof heard) => (heard = listener) });
  for (const storage of ['localStorage', 'sessionStorage']) {
    const kept = new Map<string, string>();
    vi.stubGlobal(storage, {
      getItem: (key: string) => kept.get(key) ?? null,
      setItem: (key: string, value: string) => kept.set(key, value),
      clear: () => kept.clear(),
    });
  }
});

test('the stored record counts only for the account that is signed in', async () => {
  openPage('ana').accounts.remember(ana);
  expect(await openPage('ana').accounts.restore()).toEqual(ana);
  expect(await openPage('bia').accounts.restore()).toBeNull();
  expect(await openPage(undefined).accounts.restore()).toBeNull();
  // The stored record is still ana's. Until `restore` has compared it with the signed-in account,
  // it makes `loggedIn` true.
  const { accounts } = openPage('bia');
  // No page greets its own people with a login while it finds out who they are.
  expect(accounts.loggedIn).toBe(true);
  await accounts.restore();
  expect(accounts.loggedIn).toBe(false);
  // Text that isn't JSON has to count as no record, and mustn't throw: the service reads the
  // storage while it is being built.
  localStorage.setItem('instagramUser', 'undefined');
  expect(await openPage('ana').accounts.restore()).toBeNull();
});

test('whoever logs in while the line is made anew gets their record all the same', async () => {
  const { accounts, backend } = openPage(undefined);
  // The first read fails as it does on a line that isn't up yet, and the second gives the record.
  // `signIn` has to try again instead of passing the error on.
  backend.read.mockRejectedValueOnce(
    Object.assign(new Error('The client is offline.'), { code: 'unavailable' }),
  );
  expect(await accounts.signIn('ana@example.com', 'segredo')).toBe(ana);
});

test('whose session has ended elsewhere hears of it once, and again after the next one', async () => {
  openPage('ana').accounts.remember(ana);
  ask.mockClear();
  // The same number twice on purpose: the second page finds the same ended session and mustn't ask
  // again.
  for (const times of [1, 1]) {
    await openPage('-5').accounts.restore();
    expect(ask).toHaveBeenCalledTimes(times);
  }
  // Logging in begins a new session, so its end is told once more and the count goes to 2.
  openPage('ana').accounts.logIn(ana);
  await openPage(undefined).accounts.restore();
  expect(ask).toHaveBeenCalledTimes(2);
});

test('a guest who logs in stays where the guest stood on this page, and the stored copy keeps the account’s', async () => {
  const { accounts, state } = openPage('ana');
  const place = { room: '99', position: { x: 4, y: 5, room: '99' }, space: 2 };
  state.instagramUser = { uid: '-5', ...place };
  accounts.logIn(ana);
  // Place and space come from the guest, everything else from the account. The page has room 99,
  // while the stored copy read below still has the account's room 12.
  expect(state.instagramUser).toEqual({ ...ana, ...place });
  expect(await openPage('ana').accounts.restore()).toEqual(ana);
});

test('logging out leaves nobody logged in, no microphone open for the next one, and the site in its language', async () => {
  const { accounts, state } = openPage('ana');
  accounts.remember(ana);
  localStorage.setItem('lang', 'es');
  sessionStorage.setItem('microphone', 'on');
  await accounts.logOut();
  // The whole device storage is cleared on logging out; the language is read before that and
  // written back.
  expect(localStorage.getItem('lang')).toBe('es');
  expect(state.instagramUser).toBeNull();
  expect(accounts.mayBeLoggedIn).toBe(false);
  expect(sessionStorage.getItem('microphone')).toBeNull();
});

test('whose record has been taken away is logged out, and nobody because the backend doesn’t answer', async () => {
  const { accounts, backend, state } = openPage('ana');
  const reload = vi.fn();
  vi.stubGlobal('location', { reload });
  vi.stubGlobal('fetch', async () => new Response());
  // The first read is refused and leaves the user as they are. Later ones find no record, which
  // logs the user out.
  const read = vi.fn(async () => undefined).mockRejectedValueOnce(new Error('The network is gone.'));
  Object.assign(backend, { read });
  accounts.remember(ana);
  expect(await accounts.refresh()).toEqual(ana);
  // Not awaited: after the reload is asked for, this promise never settles.
  void accounts.refresh();
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce());
  expect(state.instagramUser).toBeNull();
});

test('what somebody has typed is nothing to whoever logs in after them', () => {
  openPage('ana').accounts.remember(ana);
  // The keys are properties here, as they are on a real Storage, so that they can be listed.
  // `getItem` and `setItem` still work on the earlier map, which holds ana's record.
  vi.stubGlobal('localStorage', {
    'typed/room/12': '{}',
    lang: 'es',
    getItem: localStorage.getItem,
    setItem: localStorage.setItem,
    removeItem: vi.fn(),
  });
  openPage('ana').accounts.logIn(ana);
  expect(localStorage.removeItem).not.toHaveBeenCalled();
  // Another uid than the stored one clears what was typed, and `lang` has to survive that.
  openPage('bia').accounts.logIn({ ...ana, uid: 'bia' });
  expect(localStorage.removeItem).toHaveBeenCalledExactlyOnceWith('typed/room/12');
});

test('a page starts anew when another tab signs its user out, or somebody else in', async () => {
  const reload = vi.fn();
  vi.stubGlobal('location', { reload });
  const { accounts, tell } = openPage('ana');
  accounts.remember(ana);
  // Opens the backend, and with it the watching of other tabs. `remember` alone wouldn't, and
  // nothing below would be heard.
  await accounts.change({ bio: 'x' });

  const elsewhere = (record: object) => {
    localStorage.setItem('instagramUser', JSON.stringify(record));
    heard({ key: 'instagramUser' });
  };
  // Same uid, so a changed record is no reason to start anew.
  elsewhere({ ...ana, bio: 'y' });
  sessionStorage.setItem('microphone', 'on');
  // Whose record follows in a moment.
  tell('bia', false);
  expect(reload).not.toHaveBeenCalled();
  elsewhere({ uid: 'bia' });
  expect(reload).toHaveBeenCalledTimes(1);
  expect(sessionStorage.getItem('microphone')).toBeNull();
  // The last uid heard was bia's, so nobody being signed in is a change again and reloads at once.
  tell(undefined, false);
  expect(reload).toHaveBeenCalledTimes(2);
});

test('a guest’s changes stay on the page', async () => {
  const { accounts, state, backend } = openPage('-5');
  state.instagramUser = { uid: '-5' };
  // A guest's record is changed in place, so the state shows the new picture although nothing was
  // sent or stored.
  await accounts.change({ avatar: '/a.png' });
  expect(state.instagramUser.avatar).toBe('/a.png');
  expect(backend.patch).not.toHaveBeenCalled();
  expect(accounts.mayBeLoggedIn).toBe(false);
});
