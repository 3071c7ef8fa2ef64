import { vi } from 'vitest';

/** What a browser hands out of a device. */
export class Track extends EventTarget {
  enabled = true;
  readyState = 'live';

  stop(): void {
    this.readyState = 'ended';
  }
}

/** A browser that gives every microphone and camera that it is asked for. */
export function plugIn(): EventTarget {
  const devices = Object.assign(new EventTarget(), {
    getUserMedia: () => Promise.resolve({ getTracks: () => [new Track()] }),
  });
  vi.stubGlobal('navigator', { mediaDevices: devices });
  return devices;
}
