import { afterEach, expect, test, vi } from 'vitest';
import { OwnMedia } from './own-media';

afterEach(() => vi.unstubAllGlobals());

class Track extends EventTarget {
  enabled = true;
  readyState = 'live';

  stop(): void {
    this.readyState = 'ended';
  }
}

test.each([
  ['before', true],
  ['after', false],
])(
  'whoever unplugs a headset is heard by the next microphone, whether it ends %s the news',
  async (_when, first) => {
    const devices = Object.assign(new EventTarget(), {
      getUserMedia: () => Promise.resolve({ getTracks: () => [new Track()] }),
    });
    vi.stubGlobal('navigator', { mediaDevices: devices });
    const media = new OwnMedia();
    await media.turnOn('audio');
    const headset = media.tracks.audio as unknown as Track;
    const end = () => {
      headset.stop();
      headset.dispatchEvent(new Event('ended'));
    };
    if (first) end();
    devices.dispatchEvent(new Event('devicechange'));
    if (!first) end();
    await vi.waitFor(() => expect(media.isOn('audio')).toBe(true));
    expect(media.tracks.audio).not.toBe(headset);
  },
);
