import { expect, test } from 'vitest';
import { type Listener, News } from './news';

/**
 * Each page's writes over twelve steps, in which nothing changes at every fifth. Their people stand in a row, a metre
 * apart, and what happens happens at its beginning.
 */
function tell(pages: number, acts: (place: number) => boolean, near = 0) {
  const news = new News(near);
  const listeners = Array.from({ length: pages }, (_, place): Listener => ({
    toldAt: 0,
    acts: acts(place),
    at: { x: place, y: 0 },
  }));
  const writes = listeners.map((): string[] => []);
  for (let step = 1; step <= 12; step += 1) {
    if (step % 5 === 0) news.add(undefined, []);
    else news.add(Buffer.from(`${step} `), [0, 0]);
    // Somebody leaves, and all others move up.
    if (step === 6) for (const list of [listeners, writes]) list.shift();
    listeners.forEach((page, place) => {
      const told = news.take(page, place, listeners.length);
      if (told) writes[place]!.push(told.toString());
    });
  }
  return writes;
}
const all = '1 2 3 4 6 7 8 9 11 12 ';

test('in a full house pages get all news in their order, in about half the writes', () => {
  for (const writes of tell(40, () => false)) {
    expect(all.startsWith(writes.join(''))).toBe(true);
    expect(writes.join('').length).toBeGreaterThanOrEqual(all.length - 3);
    expect(writes.length).toBeLessThanOrEqual(7);
  }
});

test('whoever stands near hears of each step at once, and nobody else', () => {
  const writes = tell(40, () => false, 4);
  // The first has left meanwhile.
  expect(writes.slice(0, 3).map(({ length }) => length)).toEqual([10, 10, 10]);
  for (const others of writes.slice(4)) expect(others.length).toBeLessThanOrEqual(7);
  for (const one of writes) expect(all.startsWith(one.join(''))).toBe(true);
});

test('whoever acts hears of each step at once, and so does everybody among few', () => {
  expect(tell(40, (place) => place === 20)[19]).toHaveLength(10);
  for (const writes of tell(4, () => false)) expect(writes).toHaveLength(10);
});
