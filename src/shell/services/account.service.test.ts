import '@angular/compiler';
import { Injector, NgZone } from '@angular/core';
import { beforeEach, expect, test, vi } from 'vitest';
import type { UserRecord } from '../../model/user';
import { ACCOUNTS_BACKEND, AccountService } from './account.service';
import { AppDataService } from './app-data.service';

const ana: UserRecord = { uid: 'ana', full_name: 'Ana', room: '12', profile_picture: '/ana.png' };

/** A page that opens while `signedIn` is the backend's account. */
function openPage(signedIn: string | undefined) {
  let tell: (uid?: string) => void = () => undefined;
  const backend = {
    current: async () => signedIn,
    watch: (changed: typeof tell) => (tell = changed)(signedIn),
    signOut: async () => tell(undefined),
    records: { updateUserProperty: vi.fn(async () => undefined) },
  };
  const injector = Injector.create({
    providers: [
      { provide: AppDataService, useValue: new AppDataService() },
      { provide: NgZone, useValue: { run: (task: () => void) => task() } },
      { provide: ACCOUNTS_BACKEND, useValue: async () => backend },
      { provide: AccountService, deps: [] },
    ],
  });
  return {
    accounts: injector.get(AccountService),
    state: injector.get(AppDataService),
    backend,
    tell: () => tell(),
  };
}

beforeEach(() => {
  const kept = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => kept.set(key, value),
    clear: () => kept.clear(),
  });
});

test('the stored record counts only for the account that is signed in', async () => {
  openPage('ana').accounts.remember(ana);
  expect(await openPage('ana').accounts.restore()).toEqual(ana);
  expect(await openPage('bia').accounts.restore()).toBeNull();
  expect(await openPage(undefined).accounts.restore()).toBeNull();
  localStorage.setItem('instagramUser', 'undefined');
  expect(await openPage('ana').accounts.restore()).toBeNull();
});

test('a guest who logs in stays in the guest’s room on this page, and the stored copy keeps the account’s', async () => {
  const { accounts, state } = openPage('ana');
  state.instagramUser = { uid: '-5', room: '99' };
  accounts.logIn(ana);
  expect(state.instagramUser).toEqual({ ...ana, room: '99' });
  expect(await openPage('ana').accounts.restore()).toEqual(ana);
});

test('logging out here or in another tab leaves nobody logged in', async () => {
  const here = openPage('ana');
  here.accounts.remember(ana);
  await here.accounts.logOut();
  expect(here.state.instagramUser).toBeNull();
  expect(here.accounts.mayBeLoggedIn).toBe(false);

  const elsewhere = openPage('ana');
  elsewhere.accounts.remember(ana);
  await elsewhere.accounts.change({ bio: 'x' });
  elsewhere.tell();
  expect(elsewhere.state.instagramUser).toBeNull();
});

test('a guest’s changes stay on the page', async () => {
  const { accounts, state, backend } = openPage('-5');
  state.instagramUser = { uid: '-5' };
  await accounts.change({ avatar: '/a.png' });
  expect(state.instagramUser.avatar).toBe('/a.png');
  expect(backend.records.updateUserProperty).not.toHaveBeenCalled();
  expect(accounts.mayBeLoggedIn).toBe(false);
});
