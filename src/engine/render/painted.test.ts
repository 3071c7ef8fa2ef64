/*
 * Checks that boxes count as alike only when their materials differ in nothing but what each point
 * can carry, and that `painted` writes colour, picture number and picture place into the points.
 */
import { BoxGeometry, DoubleSide, Float32BufferAttribute, Mesh, MeshBasicMaterial, Texture } from 'three';
import { expect, it } from 'vitest';
import { painted, paintedLikenessOf } from './painted';

const wall = (more = {}) => new Mesh(new BoxGeometry(), new MeshBasicMaterial(more));

it.each([
  ['a picture and a colour', true, { map: new Texture(), color: 'red' }],
  ['both sides', true, { side: DoubleSide }],
  ['holes', false, { map: new Texture(), alphaTest: 0.5 }],
  ['fog that it is kept from', false, { fog: false }],
])('%s: painted in one go with others is %s', (_what, isAlike, more) => {
  // Holes make the likeness undefined, which can't equal the plain wall's string.
  expect(paintedLikenessOf(wall(more)) === paintedLikenessOf(wall())).toBe(isAlike);
});

it('keeps colour, picture and place on it of every point', () => {
  const [tiles, wood] = [new Texture(), new Texture()];
  wood.repeat.set(3, 2);
  const board = wall({ map: wood, color: 0xff0000, side: DoubleSide, vertexColors: true });
  const shade = Array.from({ length: 24 * 3 }, () => 0.5);
  board.geometry.setAttribute('color', new Float32BufferAttribute(shade, 3));
  const { attributes, index } = painted(board, [tiles, wood]);
  const { color, uv } = attributes;
  // The wood is second in the list, so its number is 1 + 1 = 2, stored as 2 / 65535. Red is 1 ×
  // 0.5, green 0 × 0.5.
  expect([color!.getX(5), color!.getY(5), Math.round(color!.getW(5) * 65_535)]).toEqual([expect.closeTo(0.5, 4), 0, 2]); // prettier-ignore
  expect([uv!.getX(1), uv!.getY(1)]).toEqual([3, 2]);
  // Both sides are drawn, so the box's 36 corners become 72.
  expect(index!.count).toBe(2 * board.geometry.index!.count);
});
