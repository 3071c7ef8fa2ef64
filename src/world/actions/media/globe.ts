import { Box3, DoubleSide, Mesh, MeshBasicMaterial, SphereGeometry, type Object3D } from 'three';
import { Entity, Sprite } from '../../../engine/core';
import { mediaAddress } from '../../../model/media-reference';
import { safeUrl } from '../../../model/safe-url';
import { loadPanorama } from '../../panoramas/textures';
import { disposeModel } from '../../rooms/model-loader';
import { complainOf } from '../complain';
import { defineNear, type NearTarget } from '../registry';

/** In metres. Whoever steps into it looks around in the picture. */
const RADIUS = 0.55;
const HEIGHT = 1.6;
/** Radians a second. */
const TURN = 0.15;

// A globe beside the thing, with the world of the picture on it.
defineNear('panoramaShow', ({ url, fullUrl, dx, dy }, client, target) => {
  let globe: Entity | undefined;
  return {
    enter() {
      const address = safeUrl(mediaAddress(client.room, fullUrl || url, 'images'));
      if (!address) return complainOf('panoramaShow', target, 'there is no picture.');
      const ball = (globe = new Entity());
      const { flat, engine } = client;
      if (flat) {
        const small = engine.textures.load(safeUrl(url) ?? address);
        ball.paint = new Sprite(small).size(3 * flat.tile, 1.5 * flat.tile).origin(0.5, 1);
        ball.translateTo(0, 0, 1.6 * flat.tile).mount(target);
        return;
      }
      // Beside what one sees of the thing; what hangs on a thing without a look is not seen itself.
      let shape: ReturnType<NearTarget['model']> | undefined;
      let far = dx;
      const follow = () => {
        if (target.model() !== shape) far = Math.max(dx, reachOf((shape = target.model()), target));
        const { x, y, z } = target.translation;
        ball.translateTo(x + far + RADIUS, y + dy, z + HEIGHT);
      };
      follow();
      ball.addBehaviour(follow);
      ball.mount(client.mainScene);
      loadPanorama(address).then(
        (map) => {
          const shape = new SphereGeometry(RADIUS, 48, 32).rotateX(Math.PI / 2);
          const material = new MeshBasicMaterial({ map, side: DoubleSide, toneMapped: false });
          const object = new Mesh(shape, material);
          if (ball.destroyed) return disposeModel(object);
          ball.model(object);
          ball.keep(() => disposeModel(object));
          ball.addBehaviour((_ball, delta) => ball.rotateTo(0, 0, ball.rotation.z + (TURN * delta) / 1000));
        },
        () => complainOf('panoramaShow', target, `${address} is no picture.`),
      );
    },
    leave() {
      globe?.destroy();
      globe = undefined;
    },
  };
});

/** How far a shape comes out on the side of the globe, in metres. */
function reachOf(shape: Object3D | null, { translation }: NearTarget): number {
  return shape ? new Box3().setFromObject(shape).max.x - translation.x : 0;
}
