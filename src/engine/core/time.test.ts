/*
 * Checks what changes with time: tweens, cell animations, cameras and the loading of textures. The
 * first three are driven by hand through `engine.step`, which takes a moment in milliseconds
 * rather than a duration, so every result follows from the numbers passed in. The textures wait on
 * a real timeout instead, and that test swaps in a fake clock.
 */
import { describe, expect, it, vi } from 'vitest';
import {
  Animation,
  Camera,
  easeInOut,
  Engine,
  Entity,
  Scene,
  Sprite,
  Textures,
  tween,
  Viewport,
  type Picture,
} from './index';

/**
 * Gives the engine's clock its starting point; the moments in the tests count on from 1000.
 */
const running = () => {
  const engine = new Engine();
  engine.step(1000);
  return engine;
};

describe('tweens', () => {
  it('change only what they name, end exactly on their goal, and once', () => {
    const engine = running();
    const door = new Entity().mount(engine).translateTo(5, 5, 5);
    const done = vi.fn();
    tween(door, { translate: { x: 10 }, opacity: 0 }, 100, easeInOut, done);
    // Half of the 100 milliseconds: x is midway from 5 to 10, while y and z, which the tween
    // doesn't name, keep their 5.
    engine.step(1050);
    expect(door.translation).toEqual({ x: 7.5, y: 5, z: 5 });
    expect(door.opacity).toBeCloseTo(0.5);
    // The first step overshoots the end by 70 milliseconds and must still land on 10; the second
    // would show a repeated `done`.
    engine.step(1170);
    engine.step(1270);
    expect(door.translation.x).toBe(10);
    expect(done).toHaveBeenCalledOnce();
    expect(door.lively).toBe(false);
  });

  it('end without their last word when the entity goes', () => {
    const engine = running();
    const door = new Entity().mount(engine);
    const done = vi.fn();
    tween(door, { opacity: 0 }, 100, undefined, done);
    door.destroy();
    engine.step(1200);
    expect(done).not.toHaveBeenCalled();
  });
});

describe('animations', () => {
  const actor = () => {
    const engine = running();
    const entity = new Entity().mount(engine);
    const sprite = new Sprite(null);
    entity.paint = sprite;
    // Ten cells a second give each cell 100 milliseconds; `wave` ends after two rounds, `walk`
    // goes on.
    const animation = entity
      .addComponent(Animation)
      .define('walk', [3, 4, 5], 10)
      .define('wave', [8, 9], 10, 2);
    return { engine, sprite, animation };
  };

  it('run in circles and are not thrown back by being selected again', () => {
    const { engine, sprite, animation } = actor();
    animation.select('walk');
    const cells = [sprite.cell];
    // Each step falls 10 milliseconds after a change of cell. Selecting `walk` again must not
    // restart it, or the cells would not advance to 5 and back to 3.
    for (const time of [1110, 1210, 1310]) {
      engine.step(time);
      animation.select('walk');
      cells.push(sprite.cell);
    }
    expect(cells).toEqual([3, 4, 5, 3]);
  });

  it('stay on their last cell after their last round', () => {
    const { engine, sprite, animation } = actor();
    const finished = vi.fn();
    animation.on('finished', finished);
    animation.select('wave');
    for (let time = 1100; time < 2000; time += 100) engine.step(time);
    expect(sprite.cell).toBe(9);
    expect(finished.mock.calls).toEqual([['wave']]);
  });
});

describe('cameras', () => {
  const view = () => {
    const engine = running();
    const viewport = new Viewport().mount(engine);
    viewport.scene = new Scene();
    return { engine, camera: viewport.camera, scene: viewport.scene };
  };

  it('follow lazily, as far in a second at any frame rate, and stay inside their limit', () => {
    const after = (every: number) => {
      const { engine, camera, scene } = view();
      camera.follow(new Entity().mount(scene).translateTo(100, 0), 20);
      // Both rates, 60 steps of 10 and 10 steps of 60, end exactly at 1600, so the places can be
      // compared.
      for (let time = 1000 + every; time <= 1600; time += every) engine.step(time);
      return camera.translation.x;
    };
    expect(after(10)).toBeCloseTo(after(60), 5);
    expect(after(10)).toBeGreaterThan(80);
    const { engine, camera, scene } = view();
    camera.limit = { x: 0, y: 0, width: 50, height: 50 };
    camera.follow(new Entity().mount(scene).translateTo(100, 20));
    engine.step(1010);
    expect(camera.translation).toMatchObject({ x: 50, y: 20 });
  });

  it('let go of whom they followed when that one is destroyed', () => {
    const { engine, camera, scene } = view();
    const target = new Entity().mount(scene).translateTo(10, 0);
    camera.follow(target);
    engine.step(1010);
    target.destroy();
    // The camera stands at 10 by now, so half of the pan to 40 gives 10 + 30 / 2 = 25.
    camera.panTo({ x: 40, y: 0, z: 0 }, 100);
    engine.step(1060);
    expect(camera.translation.x).toBe(25);
    expect(camera).toBeInstanceOf(Camera);
  });
});

describe('textures', () => {
  it('report once that all are there, failed ones included, after fetching each picture once', async () => {
    // Must come before the first timeout is set, or the wait of 100 milliseconds would run on the
    // real clock.
    vi.useFakeTimers();
    const textures = new Textures();
    const loader = vi.fn((url: string) =>
      url === 'missing'
        ? Promise.reject<Picture>(new Error(url))
        : Promise.resolve({ width: 64, height: 32 }),
    );
    textures.loader = loader;
    const ready = vi.fn();
    // Nothing is pending yet, so this already starts the wait; the loads below cancel it, and it
    // begins anew once the last of them has settled, failed or not.
    textures.whenAllLoaded(ready);
    const sheet = textures.load('people', 8, 2);
    textures.load('people');
    const missing = textures.load('missing');
    await vi.advanceTimersByTimeAsync(99);
    expect(ready).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    // Comes after the first round is over, so it must not report again.
    textures.load('late');
    await vi.advanceTimersByTimeAsync(500);
    expect(ready).toHaveBeenCalledOnce();
    // `people` was loaded twice but fetched once, as both textures share one promise.
    expect(loader.mock.calls.flat()).toEqual(['people', 'missing', 'late']);
    expect([sheet.cellWidth, sheet.cellHeight, missing.failed]).toEqual([8, 16, true]);
    vi.useRealTimers();
  });
});
