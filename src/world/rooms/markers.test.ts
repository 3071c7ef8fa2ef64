/*
 * Checks which marks are read from a name, and which ones a leaf takes over from above.
 */
import { Group, Mesh, Object3D, PointLight } from 'three';
import { expect, it } from 'vitest';
import { eachLeaf, marksOf } from './markers';

const named = <T extends Object3D>(object: T, name: string, ...children: Object3D[]): T => {
  object.name = name;
  if (children.length) object.add(...children);
  return object;
};

it('gives leaves the marks of their nearest group', () => {
  const scene = named(
    new Group(),
    'Scene&wk',
    named(new Mesh(), 'Chair&st'),
    named(new Group(), 'Furniture', named(new Mesh(), 'Table')),
    named(new Object3D(), 'Plain&st', named(new Mesh(), 'Rug')),
    named(new PointLight(), 'Lamp', named(new Mesh(), 'Bulb')),
  );
  const names: string[] = [];
  eachLeaf(scene, (_leaf, name) => names.push(name));
  // Furniture is a group without marks, so Table loses "&wk". Plain is no group: its "&st" is
  // dropped and "&wk" passes through. A light ends the descent, so Bulb is not visited.
  expect(names).toEqual(['Chair&st&wk', 'Table', 'Rug&wk', 'Lamp&wk']);
});

it.each([
  ['Lamp&el', { light: true }],
  ['&el', { light: false }],
  ['Tree@HP', { detail: { key: 'Tree', distance: 0 } }],
  ['Tree@LP', { detail: { key: 'Tree', distance: 5 } }],
  ['Floor&wk&st', { walkable: true, seat: true }],
])('reads "%s"', (name, marks) => {
  // Marks that a row leaves out aren't checked.
  expect(marksOf(name)).toMatchObject(marks);
});
