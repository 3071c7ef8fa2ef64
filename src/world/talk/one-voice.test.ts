/*
 * Joins several pages by fake lines that deliver at once, with a real OwnMedia and OneVoice on
 * each, and checks which microphones stay on as pages of the same user take turns.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { Emitter } from '../../engine/core';
import type { Member } from '../../game/signalling';
import { OneVoice } from './one-voice';
import { OwnMedia } from './own-media';
import type { Signals } from './signals';
import { plugIn } from './testing';

afterEach(() => vi.unstubAllGlobals());

/** A conversation of pages that hear each other at once. */
function meet(...uids: string[]) {
  type Heard = { joined: [string, readonly Member[]]; heard: [Member, unknown]; came: []; left: [] };
  const members = uids.map((uid, at) => ({ id: String(at), uid }));
  const lines = members.map((self) =>
    Object.assign(new Emitter<Heard>(), {
      // An id is an index into `lines`, so the other page has reacted before `tell` returns.
      tell: (to: string, data: unknown) => lines[Number(to)]!.emit('heard', self, data),
    }),
  );
  return members.map(({ id, uid }, at) => {
    const media = new OwnMedia();
    const voice = new OneVoice(lines[at] as unknown as Signals, media, () => uid);
    const others = members.filter((member) => member.id !== id);
    // Comes after OneVoice has subscribed: this is how each page learns which others share its
    // uid.
    lines[at]!.emit('joined', id, others);
    return { media, voice };
  });
}

test('whoever speaks on one page is heard from no other one, and a mute there is true', async () => {
  plugIn();
  const pages = meet('ana', 'ben', 'ana');
  const heard = () => pages.map(({ media }) => media.isOn('audio'));
  const [laptop, ben, phone] = pages;
  for (const { media } of [ben!, laptop!]) await media.turnOn('audio');
  await phone!.media.turnOn('audio');
  expect(heard()).toEqual([false, true, true]);
  expect([laptop!.voice.isElsewhere, phone!.voice.isElsewhere]).toEqual([true, false]);
  // A closed microphone announces nothing, so the laptop isn't told and stays off; Ben has another
  // uid and is never silenced.
  phone!.media.turnOff('audio');
  expect(heard()).toEqual([false, true, false]);
});
