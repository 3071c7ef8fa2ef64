import type { Vector } from '../../engine/core';

const FARTHEST = 0.5;

/** The camera leaves the own figure and looks at somebody. */
export interface Shot {
  readonly eye: Readonly<Vector>;
  readonly at: Readonly<Vector>;
  /** How far what is looked at lies from the picture's middle, in parts of the picture: right and down. */
  readonly aside: { readonly x: number; readonly y: number };
}

/** How the user looks at the world: angles in radians, steps a tick, and the zoom. */
export class View {
  cameraAngleX = 0;
  cameraAngleY = 0;
  cameraAngleDelta = 0;
  cameraAngleYDelta = 0;
  /** The user is turning the view: clicks don't act. */
  cameraMove = false;
  /** Larger is nearer. */
  globalZoom = 1;
  /** As near as it gets. */
  nearest = 4;
  /** Selfie view: the camera looks the own figure in the face. */
  instagram = false;
  /** Dragging shifts the view over the ground instead of turning it. */
  panning = false;
  /** How far, in metres from the own figure. */
  pan = { x: 0, y: 0 };
  /** The camera is so near that the own figure would fill the view. */
  hidesSelf = false;
  /** Where the own figure's head begins, above its soles: the camera looks there. */
  headHeight = 1.5;
  /** An open panel hides the world behind it. */
  panelView = false;
  shot: Shot | undefined;

  zoomBy(factor: number): void {
    this.globalZoom = Math.min(this.nearest, Math.max(FARTHEST, this.globalZoom * factor));
  }
}
