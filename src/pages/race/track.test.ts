/*
 * Checks the finished road against fixed numbers: its length, its seam, its bends and its colours.
 * The tests use the default settings, so changing those, or the layout in resetRoad, moves the
 * numbers expected here.
 */
import { expect, test } from 'vitest';
import { defaultSettings } from './settings';
import { COLORS } from './sheets';
import { Track } from './track';

function built(): Track {
  const track = new Track(defaultSettings());
  track.resetRoad();
  return track;
}

test('the track is one round: it ends where it began, and goes on there', () => {
  const track = built();
  const { segments, trackLength } = track;
  // 6705 segments of 200 make 1,341,000.
  expect([segments.length, trackLength]).toEqual([6705, 1_341_000]);
  expect(segments[0]!.p1.world.y).toBe(0);
  expect(track.lastY()).toBeGreaterThanOrEqual(0);
  expect(track.lastY()).toBeLessThan(200);
  // Compared exactly, since each segment starts from the very number at which the one before it
  // ended.
  const breaks = segments.filter(({ p1 }, i) => i > 0 && p1.world.y !== segments[i - 1]!.p2.world.y);
  expect(breaks).toEqual([]);
  expect(track.findSegment(trackLength)).toBe(segments[0]);
  expect(track.findSegment(trackLength - 1)).toBe(segments[6704]);
});

test('pieces begin where the layout has them', () => {
  const { segments } = built();
  // The first segments of bends that begin straight after something straight.
  for (const [first, way] of [
    [575, -1],
    [1275, 1],
    [2115, 1],
    [3765, -1],
    [4365, 1],
    [6105, -1],
  ] as const)
    expect([first, Math.sign(segments[first + 10]!.curve)]).toEqual([first, way]);
  // Finds a colour set by identity, so segments must share the objects in COLORS, not copy them.
  const named = (i: number) => Object.entries(COLORS).find(([, set]) => set === segments[i]!.color)![0];
  expect([0, 2, 3, 5, 6, 24, 6701, 6702, 6704].map(named)).toEqual([
    'LIGHT',
    'LIGHT',
    'DARK',
    'DARK',
    'LIGHT',
    'START',
    'DARK',
    'FINISH',
    'FINISH',
  ]);
});

test('a piece without a bend or a height of its own has the usual one', () => {
  const track = new Track(defaultSettings());
  track.addCurve(50, 0);
  // Segments 50 to 99 hold the full bend.
  expect(track.segments[75]!.curve).toBe(4);
  track.addHill(50, 0);
  // The last segment is eased to 149/150 of the climb, just short of 40.
  expect(track.lastY() / 200).toBeGreaterThan(39.9);
});
