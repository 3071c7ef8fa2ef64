import { expect, test, vi } from 'vitest';
import { readParam } from '../../model/actions';
import { Hands } from '../client/hands';
import { turnAbout } from './lever';

test('a lever turns between its limits, and at its end lets go and goes on, once', () => {
  vi.stubGlobal('window', globalThis);
  const place = { x: 0, y: 0, z: 0, rx: 0, ry: 0, rz: 0, space: 0 };
  const target = {
    objectId: 'lever',
    dbObject: {},
    placeNow: place,
    placeAt: (at: object) => Object.assign(place, at),
    lift: () => undefined,
    model: () => null,
  };
  const report = vi.fn();
  const client = {
    hands: new Hands(),
    things: { hold: () => () => undefined, putObject: () => undefined },
    visit: { mySpace: 0 },
    postMessage: () => undefined,
  };
  const pull = (end: number, ...pixels: number[]) => {
    const param = readParam('movable', { staticRotate: 'Y', minRot: 0, maxRot: 1.5, end: { ryEnd: end } });
    const grip = turnAbout(param, { client, target, gesture: { by: 'mouse' }, report } as never);
    for (const x of pixels) grip.move!({} as never, x, 0);
    grip.release!({} as never);
    return place.ry;
  };
  // 50 pixels at 0.012 radians each make 0.6, still far from the end at 1.5.
  expect(pull(1.5, 50)).toBeCloseTo(0.6);
  expect(report).not.toHaveBeenCalled();
  // From 0.6, 500 pixels would reach 6.6, but `maxRot` stops it at 1.5. The 10 after that find it
  // let go.
  expect(pull(1.5, 500, 10)).toBe(1.5);
  expect(report).toHaveBeenCalledOnce();
  // Whoever takes it back from its end isn't there at once.
  expect(pull(1.5, -2, -500)).toBe(0);
  // The first 2 pixels back leave it at 1.476, within 0.1 of its end, yet nothing is reported:
  // this grab hasn't been away from there.
  expect(report).toHaveBeenCalledOnce();
  vi.unstubAllGlobals();
});
