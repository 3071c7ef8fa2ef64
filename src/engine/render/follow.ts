import { OrthographicCamera, PerspectiveCamera, type Object3D } from 'three';
import { Camera, type Entity, type Viewport } from '../core';

/** An editing tool that holds a 3D object sets this on it; its entity doesn't move it meanwhile. */
interface Held {
  overridePosition?: boolean;
}

/** Puts an entity's 3D object where the entity is. The z rotation turns the other way in the 3D world. */
export function followEntity(entity: Entity, flipY: boolean): void {
  const object = entity.model();
  if (!object || (object as Held).overridePosition || entity instanceof Camera) return;
  const { translation: at, rotation: turn, scale } = entity;
  object.position.set(at.x, flipY ? -at.y : at.y, at.z);
  if (!entity.rotateOverride) turnTo(object, turn.x, turn.y, -turn.z);
  object.scale.set(scale.x, scale.y, scale.z);
}

/** A camera's rotation is taken as it is, and its scale is the zoom. */
export function followCamera(viewport: Viewport, flipY: boolean): void {
  const { camera, width, height } = viewport;
  const view = camera.model();
  if (view instanceof OrthographicCamera) fitFlat(view, camera, width, height);
  else if (view instanceof PerspectiveCamera) fitPerspective(view, camera, width / height);
  if (!view || camera.driven) return;
  const { translation: at, rotation: turn, looking } = camera;
  if (camera.flat) {
    view.position.set(at.x, -at.y, view.position.z);
    return;
  }
  view.position.set(at.x, flipY ? -at.y : at.y, at.z);
  if (!camera.rotateOverride) turnTo(view, turn.x, turn.y, turn.z);
  if (looking) view.lookAt(looking.x, flipY ? -looking.y : looking.y, looking.z);
}

const zoomOf = (camera: Camera) => (camera.scale.x > 0 ? camera.scale.x : 1);

function fitPerspective(view: PerspectiveCamera, camera: Camera, aspect: number): void {
  const zoom = zoomOf(camera);
  if (!(aspect > 0) || (view.aspect === aspect && view.zoom === zoom)) return;
  view.aspect = aspect;
  view.zoom = zoom;
  view.updateProjectionMatrix();
}

/** One unit of a flat world is one canvas pixel at zoom 1. */
function fitFlat(view: OrthographicCamera, camera: Camera, width: number, height: number): void {
  const zoom = zoomOf(camera);
  if (view.right === width / 2 && view.top === height / 2 && view.zoom === zoom) return;
  view.right = width / 2;
  view.left = -view.right;
  view.top = height / 2;
  view.bottom = -view.top;
  view.zoom = zoom;
  view.updateProjectionMatrix();
}

/** Setting a rotation costs six sines; most things that move don't turn. */
function turnTo({ rotation }: Object3D, x: number, y: number, z: number): void {
  if (rotation.x !== x || rotation.y !== y || rotation.z !== z) rotation.set(x, y, z);
}
