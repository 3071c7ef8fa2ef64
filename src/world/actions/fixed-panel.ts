import {
  CanvasTexture,
  Euler,
  Group,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
  Quaternion,
  SRGBColorSpace,
  Vector3,
} from 'three';
import type { Entity, Text } from '../../engine/core';
import { textPicture } from '../../engine/render';
import { disposeModel } from '../rooms/model-loader';

/** Metres before what hangs on a wall, so that the two don't flicker. */
const BEFORE = 0.02;

/**
 * Makes of a panel one that stays as its thing is turned, and is read from both sides. Over what stands it stands, too;
 * pictures on a wall have it beside them on that wall. `scale` makes metres of the text's pixels.
 */
export function fixPanel(panel: Entity, target: Entity, text: Text, scale: number): Entity {
  const { picture, width, height } = textPicture(text);
  const map = new CanvasTexture(picture);
  map.colorSpace = SRGBColorSpace;
  const sheet = new PlaneGeometry(width, height).translate(0, (text.originY - 0.5) * height, 0);
  const look = new MeshBasicMaterial({ map, transparent: true, depthWrite: false, toneMapped: false });
  const [front, back] = [new Mesh(sheet, look), new Mesh(sheet, look)];
  back.rotation.y = Math.PI;
  panel.model(new Group().add(front, back));
  panel.keep(() => disposeModel(front));

  const { rotation: turn } = target;
  const turned = new Quaternion().setFromEuler(new Euler(turn.x, turn.y, -turn.z));
  const hangs = new Vector3(0, 0, 1).applyQuaternion(turned).z < 0.5;
  // Places over a thing are the world's, and the panel's own those of its thing.
  const { x, y, z } = new Vector3().copy(panel.translation).applyQuaternion(turned.clone().invert());
  panel.translateTo(x, y, z + (hangs ? BEFORE : 0));
  if (!hangs) panel.rotateTo(Math.PI / 2, 0, 0);
  const { x: wide, y: deep, z: high } = target.scale;
  return panel.scaleTo(scale / wide, scale / (hangs ? deep : high), 1);
}
