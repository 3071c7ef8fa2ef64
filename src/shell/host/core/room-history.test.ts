/*
 * Follows the addresses that RoomHistory leaves behind as the user changes rooms. The array stands
 * for the browser's history, its last entry being the present page, and `location` is replaced
 * along with every new entry because `move` reads it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { RoomHistory } from './room-history';

let addresses: string[];
const show = (address: string) => vi.stubGlobal('location', new URL(address, 'https://site.example'));
const history = new RoomHistory(
  {
    // Replacing overwrites the last entry, while going adds one: the first move turns `first` into
    // room 1 and appends room 2.
    replaceState: (path, query) => void (addresses[addresses.length - 1] = `${path}?${query}`),
    go: (path, query) => {
      addresses.push(`${path}?${query}`);
      show(addresses.at(-1)!);
    },
  },
  () => undefined,
);

beforeEach(() => (addresses = ['first']));
afterEach(() => vi.unstubAllGlobals());

test('every room gets an address of its own, the first one too, and the event stays', () => {
  show('/gameevent/77?event=77');
  history.move('1', '2');
  // The browser's back button has already changed the address.
  history.move('1', '2');
  // Had the repeated move before it not been ignored, there would be more than three entries here.
  history.move('2', '3');
  expect(addresses).toEqual([1, 2, 3].map((room) => `/gameevent/77?event=77&room=${room}`));
});

test('screens that show a world beside something else keep their address', () => {
  show('/social?room=5');
  history.move('1', '2');
  expect(addresses).toEqual(['first']);
});
