import {
  DoubleSide,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
  Sprite,
  SpriteMaterial,
  type Texture,
} from 'three';
import { Entity } from '../../../engine/core';
import { disposeModel } from '../../rooms/model-loader';
import type { NearTarget } from '../registry';

/** Over things that aren't boards themselves, in metres. */
const WIDTH = 1.8;
const GAP = 0.5;
/** Before the picture that hangs there, so that the two don't flicker. */
const BEFORE = 0.012;

/** Parts of a model that are screens say so in their names. */
const SCREEN = '@vid_';

function screensOf(target: NearTarget): Mesh[] {
  const screens: Mesh[] = [];
  target.model()?.traverse((node) => {
    if ((node as Mesh).isMesh && node.name.includes(SCREEN)) screens.push(node as Mesh);
  });
  return screens;
}

/** A film on the model's own screens. They show what they showed when it ends. */
function playOnScreens(screens: readonly Mesh[], map: Texture): Entity {
  const look = new MeshBasicMaterial({ map, toneMapped: false });
  const before = screens.map(({ material }) => material);
  for (const screen of screens) screen.material = look;
  const film = new Entity();
  film.keep(() => {
    screens.forEach((screen, at) => (screen.material = before[at]!));
    look.dispose();
  });
  return film;
}

/** Shows a picture or film at a thing: on its own screen or face where it has one, else over it. */
export function raiseBoard(target: NearTarget, map: Texture, ratio: number): Entity {
  const screens = screensOf(target);
  const { static: fixed, model, fbx, thumbnail, dimension } = target.dbObject ?? {};
  if (screens.length) {
    // Models of this kind count pictures from their top.
    map.flipY = !model;
    return playOnScreens(screens, map);
  }
  const { scale } = target;
  const board = new Entity();
  if (fixed && thumbnail && !model && !fbx) {
    const [width, height] = fitted(dimension?.x || WIDTH, dimension?.y || WIDTH, ratio);
    const look = new MeshBasicMaterial({ map, side: DoubleSide, toneMapped: false });
    board.model(new Mesh(new PlaneGeometry(1, 1), look));
    board.scaleTo(width, height, 1).translateTo(0, 0, BEFORE);
  } else {
    const sprite = new Sprite(new SpriteMaterial({ map, toneMapped: false }));
    sprite.center.set(0.5, 0);
    board.model(sprite);
    board.scaleTo(WIDTH / scale.x, WIDTH / ratio / scale.z, 1);
    board.translateTo(0, 0, ((dimension?.z || 1) + GAP) / scale.z);
  }
  const object = board.model()!;
  board.keep(() => disposeModel(object));
  return board.mount(target);
}

/** As large as the frame allows, without stretching the picture. */
function fitted(width: number, height: number, ratio: number): [number, number] {
  return ratio > width / height ? [width, width / ratio] : [height * ratio, height];
}
