/** How the user looks at the world: angles in radians, steps a tick, and the zoom. */
export class View {
  cameraAngleX = 0;
  cameraAngleY = 0;
  cameraAngleDelta = 0;
  cameraAngleYDelta = 0;
  /** The user is turning the view: clicks don't act. */
  cameraMove = false;
  globalZoom = 1;
  /** Selfie view: the camera looks the own figure in the face. */
  instagram = false;
  /** The camera is so near that the own figure would fill the view. */
  hidesSelf = false;
  /** An open panel hides the world behind it. */
  panelView = false;
}
