/*
 * Plays four presses of the pay button against a fake wallet and follows the request ids with
 * which the card is charged. A lost answer must repeat its id, while a settled or refused payment
 * must be followed by a new one. The Angular compiler is imported first because the injectable
 * classes are compiled at run time here.
 */
import '@angular/compiler';
import { Injector, runInInjectionContext } from '@angular/core';
import { expect, test, vi } from 'vitest';
import { CallRefused } from '../../backend/call';
import { newDevice } from '../kit/forms/testing';
import { Page } from '../services/page';
import { WalletService } from '../services/wallet.service';
import { TopUp } from './top-up';

test('a card is charged once until that is answered, however often one presses, and each purchase is its own', async () => {
  newDevice();
  // Echoes the request id, so the test can tell which charge was exchanged.
  const charge = async (_card: unknown, _quantity: number, id: string) => ({ id, payment: { waits: true } });
  const wallets = {
    buyZintels: vi.fn(charge),
    transactionToZintel: vi.fn(async () => undefined),
    refresh: async () => 0,
  };
  const dialogs = { wait: () => ({ end: () => undefined }), fail: () => undefined };
  const injector = Injector.create({
    providers: [
      { provide: WalletService, useValue: wallets },
      { provide: Page, useValue: { dialogs, text: String } },
    ],
  });
  // `TopUp` calls `inject` in its fields, which throws outside an injection context.
  const topUp = runInInjectionContext(injector, () => new TopUp());
  const lost = new TypeError('The network is gone.');
  const press = async () => {
    const outcome = await topUp.with({} as never, 10);
    // `splice(0)` empties the record, so a press returns its own ids alone.
    return [outcome, ...wallets.buyZintels.mock.calls.splice(0).map(([, , request]) => request)];
  };

  wallets.buyZintels.mockRejectedValueOnce(lost);
  const [failed, first] = await press();
  expect(failed).toBe('failed');
  wallets.transactionToZintel.mockRejectedValueOnce(lost);
  expect(await press()).toEqual(['waits', first]);
  wallets.buyZintels.mockRejectedValueOnce(new CallRefused(409, 'No.', 'declined'));
  const [declined, second] = await press();
  expect(declined).toBe('failed');

  // Its money was fetched from the history, where it lay without the page's knowing.
  wallets.buyZintels.mockImplementationOnce(async (_card, _quantity, id) => ({
    id,
    payment: { waits: false },
  }));
  // One press, two charges: the third id turns out to be spent already.
  const [arrived, third, fourth] = await press();
  expect(arrived).toBe('arrived');
  expect(new Set([first, second, third, fourth]).size).toBe(4);
  expect(wallets.transactionToZintel).toHaveBeenLastCalledWith(
    expect.objectContaining({ id: fourth }),
    undefined,
  );
});
