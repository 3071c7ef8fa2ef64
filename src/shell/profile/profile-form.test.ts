import '@angular/compiler';
import { Injector, runInInjectionContext } from '@angular/core';
import { beforeEach, expect, test, vi } from 'vitest';
import { CurrentWorld } from '../host/core/current-world';
import { Page } from '../services/page';
import { SiteLanguage } from '../services/site-language';
import { WalletService } from '../services/wallet.service';
import { TranslationService } from '../texts/translation.service';
import { ProfileFormComponent } from './profile-form.component';

const state = { event: { id: '1' }, room: { id: '2' }, instagramUser: { uid: 'ana', full_name: 'Ana' } };
/**
 * Writes into the very record that the form reads, so keepTyped() can see what has been stored
 * already.
 */
const take = (fields: object) => void Object.assign(state.instagramUser, fields);
const accounts = {
  change: vi.fn(async (fields: object) => take(fields)),
  changeOnLeaving: vi.fn(async (fields: object) => take(fields)),
  loginAddress: async () => undefined,
  refresh: async () => undefined,
};
const put = vi.fn(async () => undefined);
let form: ProfileFormComponent;

beforeEach(async () => {
  vi.clearAllMocks();
  // The first test leaves Ana Rosa in the shared record; load() has to find Ana again.
  take({ full_name: 'Ana' });
  const useValue = {
    ...{ accounts, state, text: (key: string) => key, backend: { feeds: { put } } },
    ...{ open: { register: () => () => undefined }, toasts: { show: vi.fn(), remove: vi.fn() } },
    dialogs: { fail: async () => undefined },
  };
  const injector = Injector.create({
    providers: [
      { provide: Page, useValue },
      { provide: WalletService, useValue: { refresh: async () => undefined } },
      { provide: CurrentWorld, useValue: { host: { world: { send: vi.fn() } } } },
      ...[SiteLanguage, TranslationService].map((provide) => ({ provide, useValue: {} })),
    ],
  });
  form = runInInjectionContext(injector, () => new ProfileFormComponent());
  await form.load();
  // Typed, but not left yet: values now differs from kept.
  form['values'].full_name = 'Ana Rosa';
});

test('whoever looks at another page while they type has it kept, and everybody hears of it once they are done', async () => {
  form['keepTyped']();
  // Sends nothing, as the record has the new name by now.
  form['keepTyped']();
  expect(accounts.changeOnLeaving.mock.calls).toEqual([[{ full_name: 'Ana Rosa' }]]);
  await form['save']('full_name');
  expect(accounts.change).toHaveBeenCalledWith({ full_name: 'Ana Rosa' });
  // Holds only because keepTyped() doesn't touch kept; otherwise save() would see no change and
  // tell nobody.
  expect(put).toHaveBeenCalledOnce();
});

test('nobody hears of a name that could not be stored, and it stays in its field', async () => {
  accounts.change.mockRejectedValueOnce(new TypeError('The network is gone.'));
  await form['save']('full_name');
  expect(put).not.toHaveBeenCalled();
  // Had kept moved on in spite of the failure, this would put Ana back into the field.
  form['fill']();
  expect(form['values'].full_name).toBe('Ana Rosa');
});
