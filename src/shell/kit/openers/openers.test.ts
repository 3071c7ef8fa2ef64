/*
 * Drives the real service and its registry with stubbed Angular and kit services, so no view is
 * rendered. Dialogs are plain functions that flip `isOpen`. The tests follow an answer to the one
 * who asked, the order of showing, reading and drawing, and a late closing.
 */
import '@angular/compiler';
import { ApplicationRef, Injector, NgZone } from '@angular/core';
import { expect, test, vi } from 'vitest';
import { Dialogs } from '../dialogs/dialogs.service';
import { Toasts } from '../toasts/toasts.service';
import { TranslationService } from '../../texts/translation.service';
import { LAZY_PARTS, type LazyPart } from './lazy-part';
import { Openers } from './openers.service';
import { SHARED_STATE } from './shared-state';

declare module './screens' {
  interface Screens {
    colourModal: { shown?: string };
    colourReload: { shown?: string };
  }
  interface Answers {
    colourModal: { colour: string };
  }
}

/**
 * With empty `deps` the injector builds the service by a plain `new`, inside its context, where
 * the `inject` calls of the fields find these stubs.
 */
function openersOf(parts: LazyPart[] = [], tick: () => void = () => undefined): Openers {
  const injector = Injector.create({
    providers: [
      { provide: SHARED_STATE, useValue: {} },
      { provide: NgZone, useValue: { run: (task: () => unknown) => task() } },
      { provide: ApplicationRef, useValue: { tick } },
      { provide: Dialogs, useValue: {} },
      { provide: Toasts, useValue: {} },
      { provide: TranslationService, useValue: {} },
      { provide: LAZY_PARTS, useValue: parts },
      { provide: Openers, deps: [] },
    ],
  });
  return injector.get(Openers);
}

test('a dialog answers whoever asked last, and nobody once it was closed', async () => {
  const openers = openersOf();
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
  // The answer is settled before the dialog closes. The other way round, `hide` would end the
  // asking first and `second` would get undefined.
  openers.answer('colourModal', { colour: 'green' });
  expect(await second).toEqual({ colour: 'green' });
  expect([isOpen, openers.isAsked('colourModal')]).toEqual([false, false]);

  const third = openers.ask('colourModal');
  openers.close('colourModal');
  expect(await third).toBeUndefined();
});

test('a dialog is drawn with what it was opened for before anybody can press in it, however long it goes on reading', async () => {
  // Must come before the service is made: its constructor already adds the button of
  // `colourReload`. Any id counts as found here, so no element is created.
  vi.stubGlobal('document', { getElementById: () => ({}) });
  let shown = 'red';
  let isOpen = false;
  const drawn: string[] = [];
  const part: LazyPart = { modals: ['colourModal'], reload: 'colourReload', load: () => Promise.reject() };
  const openers = openersOf([part], () => drawn.push(`${isOpen} ${shown}`));
  openers.registerModal(
    'colourModal',
    () => (isOpen = true),
    () => (isOpen = false),
  );
  openers.register('colourReload', (given) => {
    shown = given.shown!;
    // Never settles, so `open` never does either. The drawing still happens, because the service
    // starts this reading, ticks, and only then waits for it.
    return new Promise(() => undefined);
  });
  void openers.open('colourModal', { shown: 'blue' });
  // All that runs before the browser turns to the next press.
  await new Promise(setImmediate);
  expect(drawn).toEqual(['true blue']);
});

test('what ends late closes the dialog in which it was begun, and none that was opened for something else since', async () => {
  const openers = openersOf();
  let isOpen = false;
  openers.registerModal(
    'colourModal',
    () => (isOpen = true),
    () => (isOpen = false),
  );
  await openers.open('colourModal', { shown: 'red' });
  // Holds turn 1. Closing does not count, but opening for blue makes it turn 2, so the late
  // `close()` finds 2 instead of 1 and leaves the dialog open.
  const close = openers.closeLater('colourModal');
  openers.close('colourModal');
  await openers.open('colourModal', { shown: 'blue' });
  close();
  expect(isOpen).toBe(true);
  openers.closeLater('colourModal')();
  expect(isOpen).toBe(false);
});
