import { Mesh, MeshBasicMaterial, Shape, ShapeGeometry } from 'three';
import { Entity } from '../../engine/core';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { goalOf } from './target';

/** Metres before the user's feet, and over the floor. */
const AHEAD = 1.25;
const ABOVE = 0.06;
/** So near one sees where the thing belongs. */
const THERE = 1.4;
/** An arrow of nearly a metre, its tip ahead. */
const OUTLINE = [
  [0, 0.5],
  [0.32, 0.08],
  [0.12, 0.08],
  [0.12, -0.4],
  [-0.12, -0.4],
  [-0.12, 0.08],
  [-0.32, 0.08],
] as const;

/** While the user carries a thing that belongs somewhere, an arrow on the floor shows the way there. */
export function showWay(client: Client, param: Parameters<typeof goalOf>[1]): End {
  const goal = goalOf(client, param);
  if (!goal || client.flat) return () => undefined;
  const shape = new Shape();
  shape.moveTo(...OUTLINE[0]);
  for (const [x, y] of OUTLINE.slice(1)) shape.lineTo(x, y);
  const look = { color: '#ffb020', transparent: true, opacity: 0.9, depthWrite: false, toneMapped: false };
  const mesh = new Mesh(new ShapeGeometry(shape), new MeshBasicMaterial(look));
  const arrow = new Entity().mount(client.mainScene);
  arrow.model(mesh);
  let time = 0;
  const stepped = client.engine.on('stepped', (delta) => {
    time += delta / 1000;
    const { at } = client.pose;
    const [dx, dy] = [goal.place.x - at.x, goal.place.y - at.y];
    const far = Math.hypot(dx, dy);
    if (goal.destroyed || far < THERE) return void arrow.hide();
    arrow.show();
    const ahead = AHEAD + 0.06 * Math.sin(time * 5);
    arrow.translateTo(at.x + (dx / far) * ahead, at.y + (dy / far) * ahead, at.z + ABOVE);
    arrow.rotateTo(0, 0, -Math.atan2(-dx, dy));
    arrow.scaleTo(0.8, 0.8, 1);
  });
  return () => {
    client.engine.off(stepped);
    arrow.destroy();
    mesh.geometry.dispose();
    mesh.material.dispose();
  };
}
