import { SRGBColorSpace, VideoTexture, type PerspectiveCamera, type Scene } from 'three';
import { FIELD_OF_VIEW } from '../../engine/render/objects';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import './ar-object';
import { askForCamera } from './camera';
import { fit, lensOf } from './lens';
import { markersOf } from './markers';

/** Shows the room in the picture of the device's camera, once the user has opened it. Returns the end. */
export function lookThroughCamera(client: Client): End {
  const { vp1, view, visit } = client;
  const left = new AbortController();
  const eye = vp1.camera.model() as PerspectiveCamera;
  vp1.camera.driven = true;
  vp1.camera.scaleTo(1, 1, 1);
  // People stand in front of their own markers.
  view.panelView = true;
  // What was made before this code came knew no markers.
  visit.emit('mediaChanged');
  void askForCamera(client.page.lg, client.room, markersOf(client), left.signal).then((film) => {
    if (!left.signal.aborted) left.signal.addEventListener('abort', show(client, film, eye));
  });
  return () => {
    left.abort();
    vp1.camera.driven = view.panelView = false;
    eye.fov = FIELD_OF_VIEW;
    eye.updateProjectionMatrix();
  };
}

/** The film lies behind everything, and what hangs on markers is seen as through the camera's lens. */
function show(client: Client, film: HTMLVideoElement, eye: PerspectiveCamera): End {
  const { display, engine, mainScene } = client;
  const scene = mainScene.model() as Scene;
  const picture = new VideoTexture(film);
  picture.colorSpace = SRGBColorSpace;
  scene.background = picture;
  // Markers are found before the camera, so that is where the world is.
  eye.position.set(0, 0, 0);
  eye.quaternion.identity();
  const markers = markersOf(client);
  const resize = () => {
    const { x, y, fov } = fit(lensOf(film.videoWidth, film.videoHeight), {
      width: display.canvas.clientWidth,
      height: display.canvas.clientHeight,
    });
    picture.repeat.set(x, y);
    picture.offset.set((1 - x) / 2, (1 - y) / 2);
    eye.fov = fov;
    eye.updateProjectionMatrix();
  };
  resize();
  // Turning the device turns the film as well.
  film.addEventListener('resize', resize);
  const resized = display.on('resized', resize);
  const stopSearch = markers.search(film);
  const stepped = engine.on('stepped', () => void markers.look(film));
  return () => {
    engine.off(stepped);
    display.off(resized);
    stopSearch();
    film.srcObject = null;
    picture.dispose();
    scene.background = null;
  };
}
