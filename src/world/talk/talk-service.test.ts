/*
 * Checks which conference the user ends up in after a walk through zones, silent places and calls,
 * and that a microphone opened just for a call closes with it. `arrive` builds a real service,
 * circle and devices, replaces only the signals' `join`, and leads back to the square on `apart`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Circle } from './circle';
import { OwnMedia } from './own-media';
import { Signals } from './signals';
import { TalkService } from './talk-service';
import { plugIn } from './testing';

beforeEach(() => {
  const timers = { setTimeout, clearTimeout, setInterval, clearInterval };
  vi.stubGlobal('window', Object.assign(new EventTarget(), timers));
  plugIn();
});
afterEach(() => vi.unstubAllGlobals());

function arrive() {
  const media = new OwnMedia();
  const signals = new Signals();
  // The service sets `conference` before it calls `join`, so the tests can read it without any
  // connection.
  vi.spyOn(signals, 'join').mockReturnValue();
  const most = { heard: 5, seen: 5 };
  const circle = new Circle({ media, iceServers: [], most, tell: () => undefined });
  const self = () => ({ uid: 'ana', name: 'Ana' });
  const talk = new TalkService({ media, circle, signals, server: () => '', self, refused: () => undefined });
  const join = () => talk.localConference || talk.initJitsi({ id: 'square' }, 'ana', 'Ana');
  talk.on('apart', join);
  join();
  return { talk, media };
}

type Step = (talk: TalkService) => void;
/**
 * An empty id becomes null, a place of silence, which ends the conference and joins none.
 */
const into =
  (id: string, whose?: string): Step =>
  (talk) =>
    talk.enterLocal(id ? { id } : null, whose);
const call: Step = (talk) => talk.call({ id: 'call' });
const hangUp: Step = (talk) => talk.hangUpCall();
const outOf =
  (whose?: string): Step =>
  (talk) =>
    talk.leaveLocal(whose);

// With sofa '1' and bench '2' entered, leaving '1' keeps the bench, as the latest entry left
// counts; leaving '2' brings back the sofa. A call outranks both.
test.each<[what: string, steps: Step[], conference: string]>([
  ['hangs up in a talk zone', [into('zone'), call, hangUp], 'zone'],
  ['hangs up where nobody talks', [into(''), call, hangUp], ''],
  ['walks out of a zone in a call', [into('zone'), call, outOf()], 'call'],
  ['walks into one, and hangs up', [call, into('zone'), hangUp], 'zone'],
  ['walks from one sofa to the next', [into('sofa', '1'), into('bench', '2'), outOf('1')], 'bench'],
  ['comes back to the first', [into('sofa', '1'), into('bench', '2'), outOf('2')], 'sofa'],
  ['leaves everything', [into('zone'), call, outOf(), hangUp], 'square'],
])('whoever %s talks with those around them', (_what, steps, conference) => {
  const { talk } = arrive();
  for (const step of steps) step(talk);
  expect(talk.conference).toBe(conference);
});

test('a call in a silent place is heard by the other one alone, and afterwards nobody is', async () => {
  const { talk, media } = arrive();
  talk.enterLocal(null);
  talk.call({ id: 'call' }, { audio: true, video: false });
  await Promise.resolve();
  // The device is granted through a promise, so the microphone is not yet on when `call` returns.
  await vi.waitFor(() => expect(media.isOn('audio')).toBe(true));
  talk.hangUpCall();
  talk.leaveLocal();
  await Promise.resolve();
  expect([talk.conference, media.isOn('audio')]).toEqual(['square', false]);
});
