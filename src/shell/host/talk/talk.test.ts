import { beforeEach, expect, test, vi } from 'vitest';
import { Talk } from './talk';

// No earlier choice is found and none is stored, so each Talk starts undecided.
beforeEach(() => void vi.stubGlobal('sessionStorage', { getItem: () => null, setItem: () => undefined }));

function arrive(locked: boolean) {
  const send = vi.fn();
  const room = { id: '1', locked };
  // Talk holds this same room object, so a test can lock or swap the room by changing it.
  const talk = new Talk({ send } as never, { room } as never);
  talk.arrive();
  return { talk, room, send };
}

test('a locked room’s conversation is joined once one is let in', () => {
  const { talk, send } = arrive(true);
  expect(talk.admitted()).toBe(false);
  talk.admit();
  // The second call returns early, hence a single 'join'.
  talk.admit();
  expect(send.mock.calls).toEqual([['executeJitsiCommand', { params: 'join' }]]);
});

test('who is inside when the room is locked stays inside', () => {
  const { talk, room } = arrive(false);
  room.locked = true;
  expect(talk.admitted()).toBe(true);
});

test('who goes on to a locked room stands outside there', () => {
  const { talk, room } = arrive(false);
  // The new id is what resets the admission: arriving again at the same locked room, as below,
  // keeps it.
  Object.assign(room, { id: '2', locked: true });
  talk.arrive();
  expect(talk.admitted()).toBe(false);
  talk.admit();
  talk.arrive();
  expect(talk.admitted()).toBe(true);
});

/** Answers as the world page does. */
function inWorld() {
  const talk: Talk = new Talk(
    {
      send: (_kind: string, { params }: { params?: unknown }) => {
        if (params === 'toggleAudio') talk.heardAudio(talk.microphone());
        else if (params === 'mute' || params === 'speak') talk.heardAudio(params === 'mute');
      },
    } as never,
    { room: { id: '1' } } as never,
  );
  return talk;
}

const buttons = { noMute: false, noVideo: false };

// Only toggling counts as a choice. speakHere merely lends the microphone, so in the first case
// leaveRoom closes it again and nothing is decided; in the second the toggle was remembered, and
// it stays open.
test.each([
  ['nobody chose anything', [], false, false],
  ['the user opened it before', ['toggleMicrophone'], true, true],
  ['the user closed and opened it inside', ['speakHere', 'toggleMicrophone', 'toggleMicrophone'], true, true],
  ['the user closed it inside', ['speakHere', 'toggleMicrophone'], false, true],
] as const)('let into a locked room one is heard there; outside when %s', (_case, steps, heard, decided) => {
  const talk = inWorld();
  talk.begin(buttons);
  talk.arrive();
  for (const step of steps) talk[step]();
  if (!steps.some((step) => step === 'speakHere')) {
    talk.speakHere();
    expect(talk.microphone()).toBe(true);
  }
  talk.leaveRoom();
  talk.begin(buttons);
  talk.arrive();
  expect([talk.microphone(), talk.decided()]).toEqual([heard, decided]);
});

test('where a room hides the microphone’s button, it is closed until the next room', () => {
  const talk = inWorld();
  talk.begin(buttons);
  talk.arrive();
  talk.toggleMicrophone();
  // In the first round begin() closes the microphone as lent, which leaves the remembered wish
  // alone, and speakHere does nothing without a button. In the second round that wish opens it on
  // arrival.
  for (const noMute of [true, false]) {
    talk.leaveRoom();
    talk.begin({ ...buttons, noMute });
    talk.arrive();
    talk.speakHere();
    expect(talk.microphone()).toBe(!noMute);
  }
});
