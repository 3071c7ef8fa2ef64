/*
 * Creates the component without rendering it and calls its protected methods by bracket access. It
 * checks that a late microphone result is dropped after going on, and that the card's place is
 * sent once, repeated for a new room and withdrawn at the end. The compiler import lets Angular
 * compile the decorated class at run time.
 */
import '@angular/compiler';
import { ElementRef, Injector, runInInjectionContext } from '@angular/core';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { dispatch } from '../host/core/dispatcher';
import type { Host } from '../host/core/host';
import { hearsVoice } from './microphone-test';
import { TutorialComponent } from './tutorial.component';

vi.mock('./microphone-test', () => ({ hearsVoice: vi.fn() }));

let tutorial: TutorialComponent;

beforeEach(() => {
  // Keeps the arrival timer of 15 seconds from running by itself.
  vi.useFakeTimers();
  const nativeElement = { offsetLeft: 100, offsetTop: 10 };
  const injector = Injector.create({
    providers: [{ provide: ElementRef, useValue: { nativeElement } }],
  });
  // inject() needs this context, as no template creates the component here.
  tutorial = runInInjectionContext(injector, () => new TutorialComponent());
});
afterEach(() => {
  // Works without a host in the first test: tellPlace finds nothing to withdraw and returns before
  // reading it.
  tutorial.ngOnDestroy();
  vi.useRealTimers();
});

test.each([
  ['waits for it', false, 'TUTORIAL_SILENT'],
  ['has gone on to the next step', true, undefined],
])('what the microphone’s test found is told to whoever %s', async (_who, goesOn, told) => {
  let answer = (_heard: boolean) => {};
  vi.mocked(hearsVoice).mockReturnValue(new Promise((resolve) => (answer = resolve)));
  const { said } = tutorial as unknown as { said(): string | undefined };
  const tested = tutorial['testMicrophone']();
  expect(said()).toBe('TUTORIAL_SPEAK');
  if (goesOn) tutorial['clickOk']();
  answer(false);
  await tested;
  expect(said()).toBe(told);
});

test('each picture is told anew where the card lies, once its names hang there', async () => {
  const send = vi.fn();
  const host = { view: { looksAbout: () => true }, world: { send } } as unknown as Host;
  const nativeElement = {
    offsetLeft: 5,
    offsetTop: 0,
    offsetWidth: 300,
    offsetHeight: 90,
    checkVisibility: () => false,
  };
  Object.assign(tutorial, { host: () => host, card: () => ({ nativeElement }) });
  tutorial.ngAfterViewChecked();
  tutorial.ngAfterViewChecked();
  // 100 + 5, 105 + 300 and 10 + 0 + 90. The second view check adds no call, since the place is the
  // same.
  const told = ['covered', { left: 105, right: 405, bottom: 100 }];
  expect(send.mock.calls).toEqual([told]);
  await dispatch({ kind: 'roomStands' }, host);
  expect(send.mock.calls).toEqual([told, told]);
  tutorial.ngOnDestroy();
  expect(send).toHaveBeenLastCalledWith('covered', { left: 0, right: 0, bottom: 0 });
});
