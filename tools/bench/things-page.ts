/** The browser's half of the bench of a room full of things. */
import type { ItemAction } from '../../src/model/actions';
import type { ItemDocument } from '../../src/model/item';
import type { DeliveredRoom } from '../../src/model/room';
import type { Client } from '../../src/world/client/client';

declare global {
  interface Window {
    worldClient: Client;
    roomOfThings: {
      /** Enters the room with so many things in it, and tells how many milliseconds that took. */
      enter(count: number): Promise<number>;
      /** Draws the next frame of 60 a second. */
      step(): Promise<void>;
      costs(): { calls: number; triangles: number; shown: number };
    };
  }
}

const MODELS = ['crate', 'stool', 'cup', 'plank', 'sack', 'tomato', 'board', 'guitar', 'lantern', 'radio'];
const TRIGGERS = 200;
const ANIMATED = 20;

const client = window.worldClient;
const { engine, display } = client;
const empty = structuredClone({ ...client.room, userItens: [] }) as DeliveredRoom;

function thing(nth: number): ItemDocument {
  const angle = nth * 2.39996;
  const far = 3 + 0.45 * Math.sqrt(nth);
  const position = { x: Math.cos(angle) * far, y: Math.sin(angle) * far, z: 0 };
  const still = { rx: 0, ry: 0, rz: 0, sx: 1, sy: 1, sz: 1, animation: '', ease: 'linear' };
  const stop = (time: number, up: number) => ({ time, dx: position.x, dy: position.y, dz: up, ...still });
  const moves: ItemAction = {
    kind: 'walkAnimation',
    param: { keyFrames: [stop(0, 0), stop(1, 0.5), stop(2, 0)], follow: false, dx: 500, dy: 500 },
  };
  const says: ItemAction = { kind: 'text', param: { text: `Coisa ${nth}`, dx: 1, dy: 1 } };
  return {
    objectId: `bench-${nth}`,
    name: `Coisa ${nth}`,
    model: `/assets/items/${MODELS[nth % MODELS.length]!}.glb`,
    position,
    rotation: { x: 0, y: 0, z: angle },
    scale: { x: 1, y: 1, z: 1 },
    dimension: { x: 0.5, y: 0.5, z: 0.5 },
    space: 0,
    static: true,
    collision: nth % 3 === 0,
    version: 4,
    ...(nth < TRIGGERS && { triggers: { onClick: [says], onClose: [nth < ANIMATED ? moves : says] } }),
  };
}

let time = 0;
const gl = display.renderer.getContext();
const finish = new Uint8Array(4);

window.roomOfThings = {
  async enter(count) {
    engine.start();
    const began = performance.now();
    await client.processRoom({ ...empty, userItens: Array.from({ length: count }, (_, nth) => thing(nth)) });
    const took = performance.now() - began;
    client.emit('settled');
    // What comes later has come.
    await new Promise((resolve) => setTimeout(resolve, 3000));
    client.pose.jump(0, 14, 0);
    engine.stop();
    time = engine.time;
    // So do the first moments, whatever they last on a slow machine.
    for (let moment = 0; moment < 5; moment += 1) engine.step((time += 500));
    return took;
  },
  step: () =>
    // In a task of its own, as the browser counts script.
    new Promise((resolve) => {
      setTimeout(() => {
        engine.step((time += 1000 / 60));
        // Waits until the frame is drawn.
        gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, finish);
        resolve();
      });
    }),
  costs() {
    const { calls, triangles } = display.renderer.info.render;
    return { calls, triangles, shown: [...client.things.all].filter((one) => one.model()).length };
  },
};
