/** The browser's half of the headset bench. */
import type { XRDevice } from 'iwer';
import { readHands, writeHands } from '../../src/game/hands';
import type { Client } from '../../src/world/client/client';
import { benchPeople, uidOf } from './people-page';

declare global {
  interface Window {
    worldClient: Client;
    device: XRDevice;
    /** While the headset is worn. */
    meetInHeadset(count: number): Promise<void>;
    meeting: {
      /** Draws the next frame of 90 a second. */
      step(): Promise<void>;
      /** Without drawing the graphics card is given every order all the same, with no triangles in it. */
      draws: boolean;
      /** From now on a frame is the emulator's alone: it tells where head and hands are, and nothing comes of it. */
      leaveWorld(): void;
      costs(): { calls: number; triangles: number; drawn: number };
    };
  }
}

const FRAME = 1000 / 90;
const COLUMNS = 7;
/** Frames in which models and photos arrive, and the browser translates what runs often. */
const WARMING = 450;

/** Takes over the frames that the emulator asks the browser for. Resolves with what runs the next one. */
function takeFrames(): Promise<() => void> {
  const asked: FrameRequestCallback[] = [];
  const run = () => {
    for (const callback of asked.splice(0)) callback(performance.now());
  };
  return new Promise((resolve) => {
    window.requestAnimationFrame = (callback) => {
      resolve(run);
      return asked.push(callback);
    };
  });
}

/** Here the processor stands in for the graphics card, and takes a hundred times as long as the script. */
function spareDrawing(gl: WebGL2RenderingContext): void {
  for (const name of ['drawElements', 'drawElementsInstanced'] as const) {
    const draw = gl[name].bind(gl);
    gl[name] = (mode: number, count: number, type: number, offset: number, copies: number = 1) =>
      draw(mode, window.meeting.draws ? count : 0, type, offset, copies);
  }
}

/** The user looks about, walks to and fro, and points over people, things and the floor with both hands. */
function act({ quaternion, controllers: { left, right } }: XRDevice, seconds: number): void {
  const turn = (of: XRDevice['quaternion'], yaw: number, pitch: number) => {
    const [y, p] = [yaw / 2, pitch / 2];
    const { sin, cos } = Math;
    of.set(cos(y) * sin(p), sin(y) * cos(p), -sin(y) * sin(p), cos(y) * cos(p));
  };
  turn(quaternion, 0.2 * Math.sin(seconds * 2), 0);
  turn(right!.quaternion, 0.8 * Math.sin(seconds * 3), 0.4 * Math.sin(seconds * 5));
  turn(left!.quaternion, 0.8 * Math.cos(seconds * 4), 0.4 * Math.cos(seconds * 3));
  right!.position.y = 1.3 + 0.2 * Math.sin(seconds * 3);
  left!.position.y = 1.3 + 0.2 * Math.cos(seconds * 3);
  left!.updateAxes('thumbstick', 0, Math.sin(seconds * 4));
}

/** So many people stand and walk before the user, and so does somebody who wears a second headset and waves. */
window.meetInHeadset = async (count) => {
  const { worldClient: client, device } = window;
  const { engine, display, people, pose } = client;
  const { come, walk } = benchPeople(client, count + 1, COLUMNS);
  for (let i = 0; i <= count; i += 1) come(i, 0);
  const other = people.find(uidOf(3))!;
  pose.jump(0, 12, 0, 0);
  client.view.cameraAngleX = 0;

  const frame = await takeFrames();
  let time = engine.time;
  display.renderer.xr.setAnimationLoop(() => engine.step(time));
  const gl = display.renderer.getContext();
  const finish = new Uint8Array(4);
  const step = async () => {
    time += FRAME;
    act(device, time / 1000);
    // In a task of its own, as the browser counts script.
    await new Promise<void>((resolve) => {
      setTimeout(() => {
        if (walk(time)) other.hands = readHands(writeHands(client.headset!.hands));
        frame();
        // Waits until the frame is drawn.
        gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, finish);
        resolve();
      });
    });
  };
  window.meeting = {
    step,
    draws: false,
    leaveWorld: () => display.renderer.xr.setAnimationLoop(null),
    costs: () => ({
      ...display.renderer.info.render,
      drawn: [...people.all].filter(({ figure }) => figure?.isDrawn && !figure.isNew).length,
    }),
  };
  spareDrawing(gl as WebGL2RenderingContext);
  for (let i = 0; i < WARMING; i += 1) await step();
};
