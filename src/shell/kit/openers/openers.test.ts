import '@angular/compiler';
import { Injector, NgZone } from '@angular/core';
import { expect, test } from 'vitest';
import { Dialogs } from '../dialogs/dialogs.service';
import { Toasts } from '../toasts/toasts.service';
import { TranslationService } from '../../texts/translation.service';
import { Openers } from './openers.service';
import { SHARED_STATE } from './shared-state';

declare module './screens' {
  interface Screens {
    colourModal: { shown?: string };
  }
  interface Answers {
    colourModal: { colour: string };
  }
}

test('a dialog answers whoever asked last, and nobody once it was closed', async () => {
  const injector = Injector.create({
    providers: [
      { provide: SHARED_STATE, useValue: {} },
      { provide: NgZone, useValue: { run: (task: () => unknown) => task() } },
      { provide: Dialogs, useValue: {} },
      { provide: Toasts, useValue: {} },
      { provide: TranslationService, useValue: {} },
      { provide: Openers, deps: [] },
    ],
  });
  const openers = injector.get(Openers);
  let isOpen = false;
  const hide = () => {
    isOpen = false;
    openers.endAsking('colourModal');
  };
  openers.registerModal('colourModal', () => (isOpen = true), hide);

  const first = openers.ask('colourModal', { shown: 'red' });
  const second = openers.ask('colourModal', { shown: 'blue' });
  expect(await first).toBeUndefined();
  expect([isOpen, openers.isAsked('colourModal')]).toEqual([true, true]);
  expect(openers.handed('colourModal').shown).toBe('blue');
  openers.answer('colourModal', { colour: 'green' });
  expect(await second).toEqual({ colour: 'green' });
  expect([isOpen, openers.isAsked('colourModal')]).toEqual([false, false]);

  const third = openers.ask('colourModal');
  openers.close('colourModal');
  expect(await third).toBeUndefined();
});
