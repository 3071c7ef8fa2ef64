import { Matrix4, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { lensOf } from './lens';
import { Recogniser } from './recogniser';
import { placeOf } from './sight';

/** Looks different from each side. */
const PICTURE = ['## #', '#  #', ' #  ', '### '];
const lens = lensOf(640, 480);
/** Within the marker, which is one unit wide and black around its picture. */
const isLight = (right: number, down: number) =>
  PICTURE[Math.floor(down * 4)]![Math.floor(right * 4)] === '#';

/** The picture from its four sides, in three colours, sixteen dots a side. */
function pattern(): string {
  const at = (dot: number) => (dot + 0.5) / 16;
  const sides = [
    (x: number, y: number) => isLight(x, y),
    (x: number, y: number) => isLight(1 - y, x),
    (x: number, y: number) => isLight(1 - x, 1 - y),
    (x: number, y: number) => isLight(y, 1 - x),
  ];
  const rows = (side: (typeof sides)[number]) =>
    Array.from({ length: 16 }, (_, y) =>
      Array.from({ length: 16 }, (__, x) => (side(at(x), at(y)) ? 255 : 0)).join(' '),
    ).join('\n');
  return sides.map((side) => [rows(side), rows(side), rows(side)].join('\n')).join('\n\n');
}

/** What a camera sees of a marker that lies at a place of its view: `marker` takes points on it there. */
function photograph(marker: Matrix4): Uint8ClampedArray {
  const { width, height, focal } = lens;
  const data = new Uint8ClampedArray(width * height * 4).fill(255);
  const back = marker.clone().invert();
  const eye = new Vector3().applyMatrix4(back);
  const point = new Vector3();
  for (let i = 0; i < width * height; i += 1) {
    const x = (i % width) + 0.5 - width / 2;
    const y = height / 2 - Math.floor(i / width) - 0.5;
    point
      .set(x / focal, y / focal, -1)
      .applyMatrix4(back)
      .sub(eye);
    // The marker's plane is its own y = 0, and z points to its lower edge.
    point.multiplyScalar(-eye.y / point.y).add(eye);
    const [right, down] = [point.x + 0.5, point.z + 0.5];
    const isOn = right > 0 && right < 1 && down > 0 && down < 1;
    const isInner = right > 0.25 && right < 0.75 && down > 0.25 && down < 0.75;
    const light = !isOn || (isInner && isLight(right * 2 - 0.5, down * 2 - 0.5));
    data.fill(light ? 230 : 20, i * 4, i * 4 + 3);
  }
  return data;
}

test('a marker is found where it lies, turned as it lies, and an empty picture holds none', async () => {
  const recogniser = await Recogniser.create(lens);
  await recogniser.learn('card', pattern());
  const marker = new Matrix4()
    .makeTranslation(0.4, 0.3, -4)
    .multiply(new Matrix4().makeRotationX(0.9))
    .multiply(new Matrix4().makeRotationY(0.5));
  const found = placeOf(recogniser.look({ data: photograph(marker) }).get('card')!);
  for (const point of [new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0)])
    expect(point.clone().applyMatrix4(found).distanceTo(point.applyMatrix4(marker))).toBeLessThan(0.1);
  expect(recogniser.look({ data: new Uint8ClampedArray(640 * 480 * 4).fill(200) }).size).toBe(0);
});
