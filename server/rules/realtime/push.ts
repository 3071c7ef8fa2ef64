import type { Family } from './family';

/** `[uid, device, key]`: push messages that wait for a device. The server writes them, the device takes them away. */
export const push: Family = {
  read: ({ way, caller }) => way.length > 1 && way[0] === caller.uid,
  write: ({ way, caller, value }) => way.length > 1 && way[0] === caller.uid && value === null,
};
