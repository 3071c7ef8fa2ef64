/*
 * Checks how a loaded scene is rearranged into a background: paired qualities, the sun, lamps and
 * shared materials. Small scenes are built by hand and read with a fresh material map each time,
 * so no test sees another's materials.
 */
import { DirectionalLight, Group, LOD, Mesh, MeshStandardMaterial, PointLight, type Object3D } from 'three';
import { expect, it } from 'vitest';
import { readBackground } from './background';

const mesh = (name: string, material = name): Mesh => {
  const made = new Mesh(undefined, new MeshStandardMaterial({ name: material }));
  made.name = name;
  return made;
};
const read = (...nodes: Object3D[]) => {
  const scene = new Group().add(...nodes);
  const look = { castShadow: false, receiveShadow: false, hidden: false, materials: new Map() };
  return readBackground(scene, 3, look);
};

it('shows a thing in one of its two qualities, where its group stands', () => {
  const garden = new Group();
  garden.position.x = 5;
  const [fine, rough] = [mesh('Tree@HP'), mesh('Tree@LP')];
  fine.position.x = rough.position.x = 2;
  const { scene } = read(garden.add(fine, rough));
  expect(garden.children).toHaveLength(0);
  const pair = scene.children.find((node) => node instanceof LOD)!;
  // The pair now hangs on the scene itself, so its place includes the group's: 5 + 2 = 7.
  expect(pair.position.x).toBe(7);
  expect(pair.levels.map(({ distance }) => distance)).toEqual([0, 5]);
});

it('takes the sun out, dims lamps and joins materials of one name', () => {
  const sun = new DirectionalLight();
  // A light shines along its own −z axis. This quarter turn points that straight down, so the way
  // towards the sun is +y.
  sun.rotation.x = -Math.PI / 2;
  const lamp = new PointLight(undefined, 50);
  const [wall, other] = [mesh('A', 'Wall'), mesh('B', 'Wall.001')];
  const { scene, sun: towards } = read(sun, lamp, wall, other);
  expect(towards!.y).toBeCloseTo(1);
  expect(scene.children).not.toContain(sun);
  expect(lamp.intensity).toBe(5);
  expect(other.material).toBe(wall.material);
});
