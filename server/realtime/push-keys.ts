import { randomInt } from 'node:crypto';

/** In the order of their character codes, so that keys sort as their times do. */
const signs = '-0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ_abcdefghijklmnopqrstuvwxyz';

let last = 0;
let tail: number[] = [];

/** With what keys of that time begin. */
export const keysOf = (time: number): string =>
  Array.from({ length: 8 }, (_, place) => signs[Math.floor(time / 64 ** (7 - place)) % 64]).join('');

/** A key that sorts after every earlier one: eight signs of time, twelve that tell writers apart. */
export function pushKey(now = Date.now()): string {
  if (now > last) {
    last = now;
    tail = Array.from({ length: 12 }, () => randomInt(64));
  } else {
    let place = tail.length - 1;
    while (place > 0 && tail[place] === 63) tail[place--] = 0;
    tail[place]! += 1;
  }
  return keysOf(last) + tail.map((digit) => signs[digit]).join('');
}
