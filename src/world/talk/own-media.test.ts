/*
 * Plays the loss of a device against OwnMedia: the track's `ended` and the browser's
 * `devicechange` are sent by hand, in either order, and what is on, wanted and reported is
 * compared.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { OwnMedia } from './own-media';
import { plugIn, Track } from './testing';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test.each([
  ['before', true],
  ['after', false],
])(
  'whoever unplugs a headset is heard by the next microphone, whether it ends %s the news',
  async (_when, first) => {
    const devices = plugIn();
    const media = new OwnMedia();
    await media.turnOn('audio');
    const headset = media.tracks.audio as unknown as Track;
    const end = () => {
      headset.stop();
      headset.dispatchEvent(new Event('ended'));
    };
    // Here the track is already dropped when the news comes; only `wanted` still leads to a new
    // microphone.
    if (first) end();
    devices.dispatchEvent(new Event('devicechange'));
    if (!first) end();
    await vi.waitFor(() => expect(media.isOn('audio')).toBe(true));
    expect(media.tracks.audio).not.toBe(headset);
  },
);

test('whoever loses the only camera is told once, and it goes on when it is plugged in again', async () => {
  vi.useFakeTimers();
  const found = vi.fn(() => Promise.resolve({ getTracks: () => [new Track()] }));
  const devices = Object.assign(new EventTarget(), { getUserMedia: found });
  vi.stubGlobal('navigator', { mediaDevices: devices });
  const media = new OwnMedia();
  const told = vi.fn();
  media.on('gone', told);
  await media.turnOn('video');

  // Fails only the next opening, the one `devicechange` starts; the camera stays among the gone,
  // so the report follows after 1500 ms, well within the 10,000 below.
  found.mockRejectedValueOnce(new DOMException('Requested device not found', 'NotFoundError'));
  (media.tracks.video as unknown as Track).dispatchEvent(new Event('ended'));
  devices.dispatchEvent(new Event('devicechange'));
  await vi.advanceTimersByTimeAsync(10_000);
  expect(told.mock.calls).toEqual([['video']]);
  // Its button is off: a press turns it on.
  expect(media.isUsed('video')).toBe(false);

  // The camera is still wanted and gone, so this asks again, and now a track comes.
  devices.dispatchEvent(new Event('devicechange'));
  await vi.advanceTimersByTimeAsync(0);
  expect(media.isOn('video')).toBe(true);

  // Nobody's camera opens by itself once they have turned it off.
  (media.tracks.video as unknown as Track).dispatchEvent(new Event('ended'));
  // Clears both `wanted` and `gone`: the news opens nothing, and the timer started by `ended`
  // finds nothing to report, so the count stays 1.
  media.turnOff('video');
  devices.dispatchEvent(new Event('devicechange'));
  await vi.advanceTimersByTimeAsync(10_000);
  expect([media.isOn('video'), told.mock.calls.length]).toEqual([false, 1]);
});
