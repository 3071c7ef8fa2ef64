import { Injector, runInInjectionContext } from '@angular/core';
import { expect, test, vi } from 'vitest';
import { CallRefused } from '../../backend/call';
import { Dialogs } from '../kit/dialogs/dialogs.service';
import { WalletService } from '../services/wallet.service';
import { TranslationService } from '../texts/translation.service';
import { TopUp } from './top-up';

test('a card is charged once until its money has come, however often one presses', async () => {
  const wallets = {
    buyZintels: vi.fn(async (_card: unknown, _quantity: number, id: string) => ({ id })),
    transactionToZintel: vi.fn(async () => undefined),
    refresh: async () => 0,
  };
  const injector = Injector.create({
    providers: [
      { provide: WalletService, useValue: wallets },
      { provide: Dialogs, useValue: { wait: () => ({ end: () => undefined }), fail: () => undefined } },
      { provide: TranslationService, useValue: { instant: (key: string) => key } },
    ],
  });
  const topUp = runInInjectionContext(injector, () => new TopUp());
  const press = () => topUp.with({} as never, 10);
  const lost = new TypeError('The network is gone.');

  wallets.buyZintels.mockRejectedValueOnce(lost);
  wallets.transactionToZintel.mockRejectedValueOnce(lost);
  expect([await press(), await press(), await press()]).toEqual(['failed', 'waits', 'arrived']);
  expect(wallets.buyZintels).toHaveBeenCalledTimes(2);
  wallets.buyZintels.mockRejectedValueOnce(new CallRefused(409, 'No.', 'declined'));
  expect([await press(), await press()]).toEqual(['failed', 'arrived']);
  const [first, again, other, last] = wallets.buyZintels.mock.calls.map(([, , request]) => request);
  expect(again).toBe(first);
  expect(new Set([first, other, last]).size).toBe(3);
});
