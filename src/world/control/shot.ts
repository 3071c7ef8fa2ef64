import type { PerspectiveCamera } from 'three';
import type { Client } from '../client/client';
import { lensFor } from './lens';

/** Puts the camera where `view.shot` says, and gives it back its straight look when there is none. */
export function aimShot({ view, vp1, display }: Client): void {
  const { camera } = vp1;
  const model = camera.model() as PerspectiveCamera;
  const { shot } = view;
  if (!shot) {
    if (model.view?.enabled) model.clearViewOffset();
    return;
  }
  const { eye, at, aside } = shot;
  const { clientWidth: width, clientHeight: height } = display.canvas;
  model.up.set(0, 0, 1);
  camera.translateTo(eye.x, eye.y, eye.z);
  camera.looking = at;
  const lens = lensFor(display.canvas);
  camera.scaleTo(lens, lens, 1);
  // The picture is shifted, not the eye: whoever is looked at goes on looking back.
  model.setViewOffset(width, height, -aside.x * width, -aside.y * height, width, height);
}
