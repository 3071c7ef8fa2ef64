/*
 * Feeds timed reports to a `Trail` and checks the motion it shows. `play` runs a simulated clock
 * and returns the shown x by frame, from which `speeds` derives metres a second.
 */
import { expect, it } from 'vitest';
import { Trail } from './trail';

const FRAME = 1000 / 60;

/** Reports arrive at their times; the trail is read at 60 frames a second. */
function play(
  trail: Trail,
  reports: { at: number; x: number; sent?: number; last?: boolean }[],
  until: number,
): number[] {
  const place = { x: 0, y: 0, z: 0, yaw: 0 };
  const shown: number[] = [];
  const waiting = [...reports];
  for (let now = 0; now < until; now += FRAME) {
    // Reports must be sorted by `at`; a burst is added whole before the frame is read.
    while (waiting[0] && waiting[0].at <= now) {
      const { at, x, ...more } = waiting.shift()!;
      trail.add({ x, y: 0, z: 0, yaw: 0 }, at, more);
    }
    trail.read(now, place);
    shown.push(place.x);
  }
  return shown;
}

const speeds = (places: number[]) => places.slice(1).map((x, i) => ((x - places[i]!) * 1000) / FRAME);

it('shows a steady walk though reports arrive unsteadily', () => {
  const reports = Array.from({ length: 40 }, (_, i) => ({
    at: i * 100 + [0, 70, 20, 90][i % 4]!,
    sent: 5000 + i * 100,
    x: i * 0.2,
  }));
  // The reports tell 2 metres a second; the first 60 frames, about one second, don't count.
  const walk = speeds(play(new Trail(), reports, 3900)).slice(60);
  expect(Math.min(...walk)).toBeGreaterThan(1.7);
  expect(Math.max(...walk)).toBeLessThan(2.3);
});

it('never walks back when the line is broken for a moment', () => {
  // Reports 15 to 21 arrive together at 2200, when the trail has already guessed on beyond report
  // 14.
  const reports = Array.from({ length: 40 }, (_, i) => ({
    at: i >= 15 && i < 22 ? 2200 : i * 100,
    sent: i * 100,
    x: i * 0.2,
  }));
  const shown = play(new Trail(), reports, 3900);
  expect(Math.min(...speeds(shown))).toBeGreaterThan(-0.01);
  expect(shown.at(-1)).toBeCloseTo((3.9 - 0.22) * 2, 0);
});

it('ends a walk where it ended', () => {
  const shown = play(
    new Trail(),
    [0, 100, 200, 300].map((at) => ({ at, x: at / 500, last: at === 300 })),
    3000,
  );
  // Without `last` the guess would run on to 0.4 + 0.2 * 2.75 = 0.95.
  expect(Math.max(...shown)).toBeCloseTo(0.6);
  expect(shown.at(-1)).toBeCloseTo(0.6);
});

it('sets out only when the other did, after a long rest', () => {
  const shown = play(
    new Trail(),
    [
      { at: 0, x: 0 },
      { at: 5000, x: 0.2 },
    ],
    6000,
  );
  // At 5050 the trail reads time 4830, before the standing place it inserted at about 4889; plain
  // interpolation would give 0.19.
  expect(shown[Math.floor(5050 / FRAME)]).toBe(0);
});

it('puts people elsewhere without a walk between', () => {
  const trail = new Trail();
  trail.add({ x: 0, y: 0, z: 0, yaw: 0 }, 0);
  // 30 metres in 100 ms is a jump, which drops the earlier place.
  expect(trail.add({ x: 30, y: 0, z: 0, yaw: 1 }, 100)).toBe(true);
  const place = { x: 0, y: 0, z: 0, yaw: 0 };
  trail.read(101, place);
  expect(place).toMatchObject({ x: 30, yaw: 1 });
});
