/*
 * Checks how stored parameters become usable ones, through `readParam`, and how a stored kind
 * finds its record, through `actionKind`. The inputs are often incomplete, out of range or in an
 * older form, and the expectations fix which values are kept, bounded or replaced.
 */
import { describe, expect, it } from 'vitest';
import { actionKind, readParam } from './params';

describe('parameters of actions', () => {
  it('bounds the particles and keeps what it does not know', () => {
    const fire = readParam('particles', {
      maxParticles: 25000,
      density: 'abc',
      noise: { octaves: 99, positionAmount: 3 },
      dx: 4,
      startColor: null,
    } as never);
    // `toMatchObject` ignores further keys. 25000 and 99 are cut to their upper bounds, 'abc'
    // gives way to the default, and `dx` passes through.
    expect(fire).toMatchObject({
      maxParticles: 20000,
      density: 1,
      noise: { octaves: 8, positionAmount: 3 },
      dx: 4,
    });
    expect(fire.colorOverLifetime.r.bezierPoints).toHaveLength(4);
    // A stored null counts as nothing stored, so the default colour appears.
    expect(fire.startColor.max).toEqual({ r: 1, g: 0.4, b: 0 });
  });

  it.each([
    [0xff8000, '#ff8000'],
    ['Red', '#ff0000'],
    ['#abc', '#abc'],
    ['reddish', '#0d5c8c'],
  ])('reads colours as earlier editors stored them: %s', (waterColor, read) => {
    // 'reddish' only begins like a colour name, so it must give the default and not red.
    expect(readParam('water', { waterColor } as never).waterColor).toBe(read);
  });

  it('gives a door only the places its kind has', () => {
    const stored = { x: 3, y: 4, z: 5, xIn: 1, xOut: 2 };
    // The stored record has places for both kinds of door; those that do not belong to the chosen
    // kind are read as 0.
    expect(readParam('door', { ...stored, kind: 'teleport' })).toMatchObject({
      x: 3,
      xIn: 0,
      xOut: 0,
      teleport: true,
    });
    expect(readParam('door', { ...stored, kind: 'openClose' })).toMatchObject({
      x: 0,
      z: 0,
      xIn: 1,
      teleport: true,
    });
    // A list of places stays a list and is not turned into a flag.
    expect(readParam('door', { teleport: [{ x: 1, y: 2 }] }).teleport).toEqual([{ x: 1, y: 2 }]);
    expect(readParam('door', { writ: { writ: 'garden', job: 2 } }).writ).toEqual({ writ: 'garden', job: 2 });
  });

  it('brings older key frames up to date', () => {
    const param = { keyFrames: [{ sx: 0, dx: 2 }], animation: 'texture-9' };
    // A scale of 0 is read as 1, the missing time becomes 1, and the animation of the whole path
    // moves into the frame.
    expect(readParam('walkAnimation', param).keyFrames[0]).toMatchObject({
      time: 1,
      sx: 1,
      dx: 2,
      animation: 'texture-9',
    });
  });

  it('knows what a stored kind runs as', () => {
    expect(actionKind('doorSecondAction')).toBe('door');
    // Plain objects inherit a `constructor`, so a lookup that did not check for own keys would
    // find something here.
    expect(actionKind('constructor')).toBeUndefined();
  });
});
