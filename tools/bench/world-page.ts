/** The browser's half of the world bench. */
import type { InstancedBufferGeometry, Mesh, PerspectiveCamera } from 'three';
import type { Client } from '../../src/world/client/client';
import { benchPeople, drawNothing, uidOf } from './people-page';

declare global {
  interface Window {
    worldClient: Client;
    fillSquare(count: number): Promise<void>;
    square: {
      /** The script of the next frame of 60 a second, or of several in a row. */
      step(frames?: number): Promise<void>;
      /** Really draws a frame. */
      show(): void;
      /** Lets seconds pass frame by frame, while people come and go and talk. */
      live(seconds: number): Promise<void>;
      costs(): { calls: number; triangles: number; drawn: number };
    };
  }
}

const COLUMNS = 20;
let drawAgain: (() => void) | undefined;

/** Fills the square with people, all in view, and takes over the clock, so that the screen doesn't count as script. */
window.fillSquare = async (count) => {
  const client = window.worldClient;
  const { engine, display, people, vp1 } = client;
  people.leaveOthers();
  const { come, walk } = benchPeople(client, count, COLUMNS);

  engine.stop();
  // Everybody in view, from a balcony.
  vp1.camera.driven = true;
  const camera = vp1.camera.model() as PerspectiveCamera;
  camera.position.set(0, 16, 5);
  camera.up.set(0, 0, 1);
  camera.lookAt(0, 4, 0.5);
  display.renderer.info.autoReset = true;

  let time = engine.time;
  drawAgain?.();
  drawAgain = drawNothing(display.renderer.getContext());
  const step = (delta: number) => {
    time += delta;
    walk(time);
    engine.step(time);
  };
  const breathe = () => new Promise((resolve) => setTimeout(resolve));

  for (let i = 0; i < count; i += 1) come(i, 0);
  window.square = {
    // In a task of its own, as the browser counts script.
    step: (frames = 1) =>
      new Promise((resolve) => {
        setTimeout(() => {
          for (let frame = 0; frame < frames; frame += 1) step(1000 / 60);
          resolve();
        });
      }),
    show: () => {
      drawAgain?.();
      step(1000 / 60);
      drawAgain = drawNothing(display.renderer.getContext());
    },
    async live(seconds) {
      for (let i = 0; i < seconds; i += 1) {
        if (i % 2 === 0) {
          const who = Math.floor(time / 2000) % count;
          people.leave(uidOf(who));
          come(who, time / 1000);
          people.say(uidOf((who + 9) % count), `Olá ${i}`);
        }
        step(1000);
        if (i % 5 === 0) await breathe();
      }
    },
    costs: () => {
      const { calls, triangles } = display.renderer.info.render;
      let drawn = 0;
      client.mainScene.model()!.traverse((node) => {
        const { geometry } = node as Mesh<InstancedBufferGeometry>;
        // Everybody throws one shadow.
        if (geometry?.attributes.area) drawn += geometry.instanceCount;
      });
      return { calls, triangles, drawn };
    },
  };
  // Models and photos arrive, and names are drawn two at a time.
  for (let i = 0; i < 60 + count / 2; i += 1) {
    step(1000 / 60);
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
};
