import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MeetingJoin } from './join';
import type { MeetingSdk } from './sdk';

const settings = {
  key: 'key',
  number: '12345678901',
  password: '',
  name: 'Visitante',
  leave: '/after',
  language: 'en-US',
};
const root = { style: { display: 'none' } };
const done: unknown[][] = [];

/** A meeting service that notes what it is asked, and whether the page shows it by then. */
function service(begins: boolean): MeetingSdk {
  const note =
    (name: string) =>
    (...asked: unknown[]) =>
      void done.push([name, ...asked]);
  return {
    preLoadWasm: note('wasm'),
    prepareWebSDK: note('client'),
    i18n: { load: note('load'), reload: note('reload') },
    init({ leaveUrl, success, error }) {
      // The display is noted at this very moment, so the expected "block" proves that the root was
      // shown before init was called.
      done.push(['init', leaveUrl, root.style.display]);
      if (begins) success('ready');
      else error('broken');
    },
    // The two callbacks are left out of the note, so that the rest can be compared with plain
    // values.
    join: ({ success: _, error: __, ...asked }) => void done.push(['join', asked]),
  };
}

beforeEach(() => {
  vi.stubGlobal('document', { getElementById: (id: string) => (id === 'zmmtg-root' ? root : null) });
  for (const way of ['log', 'error'] as const) vi.spyOn(console, way).mockImplementation(() => undefined);
  root.style.display = 'none';
  // Emptied in place, because the notes are pushed into this same array.
  done.length = 0;
});
afterEach(() => vi.unstubAllGlobals());

// The signer puts "signed" before the number it is given, which shows that it was asked about the
// meeting in the settings.
test('the service is prepared, shown, begun and joined, with empty texts for what there is none of', async () => {
  await new MeetingJoin(service(true), settings, async (number) => `signed ${number}`).getSignature();
  expect(done).toEqual([
    ['wasm'],
    ['client'],
    ['load', 'en-US'],
    ['reload', 'en-US'],
    ['init', '/after', 'block'],
    [
      'join',
      {
        ...{ signature: 'signed 12345678901', sdkKey: 'key', meetingNumber: '12345678901' },
        ...{ passWord: '', userName: 'Visitante', userEmail: '', tk: '', zak: '' },
      },
    ],
  ]);
});

// The service calls error from within init, so the outcome can be checked without waiting.
test('nobody joins a service that did not begin, and it stays in sight', () => {
  new MeetingJoin(service(false), settings, async () => '').startMeeting('signed');
  expect(done.map(([name]) => name)).not.toContain('join');
  expect(root.style.display).toBe('block');
});
