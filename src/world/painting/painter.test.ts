/*
 * Drives a Painter with presses, drags and releases on a floor four tiles wide and three high,
 * whose top row is stored with the value 2. The marks given to it only keep the cells they are
 * shown, and floor() turns these into text, a dot for an empty tile.
 */
import { beforeEach, expect, test } from 'vitest';
import type { GridCells } from '../../model/room';
import { Painter } from './painter';

let shown: GridCells;
let painter: Painter;
/** What the user sees: a line of the floor for each. */
const floor = () => [0, 1, 2].map((y) => [0, 1, 2, 3].map((x) => shown.at(x, y) || '.').join('')).join(' ');
const at = (x: number, y: number) => ({ x, y });

beforeEach(() => {
  const marks = { show: (cells: GridCells) => void (shown = cells), change: () => {}, remove: () => {} };
  painter = new Painter('localTalks', [{ x: 0, y: 0, w: 4, h: 1, v: 2 }], marks);
  painter.value = 7;
});

test('a rectangle follows the pointer, and what it no longer covers is as it was', () => {
  painter.tool = 'box';
  painter.press(at(1, 2), false);
  painter.drag(at(3, 0));
  // The corners (1,2) and (3,0) span columns 1 to 3 in all three rows, so only the first tile of
  // the top row keeps its 2.
  expect(floor()).toBe('2777 .777 .777');
  painter.drag(at(2, 1));
  painter.release();
  expect(floor()).toBe('2222 .77. .77.');
  painter.undo();
  expect(floor()).toBe('2222 .... ....');
});

test('strokes are taken back one by one, a click that changed nothing not among them', () => {
  painter.press(at(0, 1), false);
  painter.drag(at(3, 1));
  painter.release();
  painter.value = 0;
  painter.press(at(1, 1), false);
  painter.release();
  painter.press(at(1, 1), false);
  painter.release();
  // The third press wipes a tile that is empty already, so its stroke is dropped on release and
  // the first undo brings back the 7.
  expect(floor()).toBe('2222 7.77 ....');
  painter.undo();
  expect(floor()).toBe('2222 7777 ....');
  painter.undo();
  expect(floor()).toBe('2222 .... ....');
});

test('what somebody else stores meanwhile appears, and is the ground for what follows', () => {
  painter.press(at(0, 2), false);
  painter.release();
  painter.take([{ x: 2, y: 0, w: 2, h: 2, v: 3 }]);
  // Their grid no longer has the 2s, so these go, while the unsaved 7 stays.
  expect(floor()).toBe('..33 ..33 7...');
  expect(painter.before).toEqual([{ x: 2, y: 0, w: 2, h: 2, v: 3 }]);
});
