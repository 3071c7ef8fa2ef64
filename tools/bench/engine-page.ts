/** The browser's half of the engine bench: worlds to look at and to measure. */
import {
  BoxGeometry,
  DirectionalLight,
  Mesh,
  MeshLambertMaterial,
  PerspectiveCamera,
  Scene as BareScene,
  WebGLRenderer,
} from 'three';
import {
  Engine,
  Entity,
  Scene,
  Sprite,
  Text,
  Texture,
  TextureMap,
  Viewport,
  type TextStyle,
} from '../../src/engine/core';
import { ROOM_PICTURE, ThreeRenderComponent } from '../../src/engine/render';

/**
 * What `showWorld` reports of one world: `painted` and `calls` belong to a single frame, `script`
 * is milliseconds per frame in the quickest round.
 */
export interface FrameCosts {
  painted: number;
  calls: number;
  script: number;
}

/**
 * The bundle keeps its names to itself, so the bench reaches these two through `window`. Their
 * results travel out of the page and must stay plain data.
 */
declare global {
  interface Window {
    measureFrames(): { engine: number; bare: number };
    showWorld(name: 'flat' | 'solid'): FrameCosts;
  }
}

/**
 * The first `MOVING` of the boxes move, in both scenes, so `MOVING` must not exceed `MESHES`.
 */
const MESHES = 1000;
const MOVING = 300;
const NAMES = ['Ana', 'João', 'Мария', '小明', 'محمد', 'Zoë 🎉', 'Γιώργος', 'ひなた'];
const NAME: TextStyle = { font: '20px Verdana, sans-serif', strokeWidth: 1, overflow: true };

/**
 * Draws into the element `css`, which must exist by then. Whoever makes a world has its render
 * component removed before the next one is made.
 */
function createWorld(flat: boolean) {
  const parent = document.getElementById('css')!;
  const engine = new Engine();
  const three = engine.addComponent(ThreeRenderComponent, { ...ROOM_PICTURE, parent, antialias: false });
  const viewport = new Viewport('view', flat).mount(engine);
  const scene = new Scene();
  viewport.scene = scene;
  return { engine, three, viewport, scene };
}

type Graphics = WebGLRenderingContext | WebGL2RenderingContext;
const pixel = new Uint8Array(4);

/** Script time of one frame; the graphics side catches up outside of it. */
function scriptTime(draw: () => void, frames: number, gl: Graphics): number {
  const start = performance.now();
  for (let i = 0; i < frames; i += 1) draw();
  const time = (performance.now() - start) / frames;
  // Reading a pixel back makes the script wait until the queued drawing is done. It comes after
  // the time is taken, so the wait is not counted and the next sample starts without a backlog.
  // The pixel itself is not used.
  gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, pixel);
  return time;
}

/**
 * Rows of 40 at a depth of -25. Box 85 is in column 5 and row 2, so it lands at x = -15, y = -10.
 */
const place = (i: number) => [(i % 40) - 20, Math.floor(i / 40) - 12, -25] as const;

/** The same boxes on the bare library and in the engine, drawn in turns so that both meet the same machine. */
window.measureFrames = () => {
  const geometry = new BoxGeometry(0.5, 0.5, 0.5);
  const material = new MeshLambertMaterial({ color: 0x88aaff });

  // A small picture: filling it is the graphics card's work, not the script's.
  const [width, height] = [160, 120];
  const parent = document.getElementById('css')!;
  parent.style.cssText = `width: ${width}px; height: ${height}px`;
  const { engine, scene, three } = createWorld(false);
  const renderer = new WebGLRenderer({ antialias: false, powerPreference: 'high-performance' });
  // The same tone mapping as in the engine, or the two would run different shaders.
  renderer.toneMapping = three.renderer.toneMapping;
  renderer.setSize(width, height);
  parent.append(renderer.domElement);
  const bareScene = new BareScene().add(new DirectionalLight());
  // Left at the origin, the camera looks along -z. At a distance of 25 it sees about 19 up and 25
  // sideways, so the boxes, within 20 and 12, are in view and none is saved by culling.
  const camera = new PerspectiveCamera(75, width / height, 0.2, 50_000);
  const boxes = Array.from({ length: MESHES }, (_, i) => {
    const box = new Mesh(geometry, material);
    box.position.set(...place(i));
    bareScene.add(box);
    return box;
  });
  let bareTime = 0;
  // The same swing as the engine's behaviour below: 16 ms a frame, with `i` as the phase. Change
  // one and the comparison no longer holds.
  const drawBare = () => {
    bareTime += 16;
    for (let i = 0; i < MOVING; i += 1) boxes[i]!.position.z = -25 + Math.sin(bareTime / 500 + i);
    renderer.render(bareScene, camera);
  };

  scene.model()!.add(new DirectionalLight());
  for (let i = 0; i < MESHES; i += 1) {
    const box = new Entity().mount(scene).translateTo(...place(i));
    box.model(new Mesh(geometry, material));
    const [x, y] = place(i);
    if (i < MOVING)
      box.addBehaviour((_, __, time) => void box.translateTo(x, y, -25 + Math.sin(time / 500 + i)));
  }
  let time = 0;
  const drawEngine = () => engine.step((time += 16));

  const spent = { engine: [] as number[], bare: [] as number[] };
  const measure = (draw: () => void, times: number[], gl: Graphics) => times.push(scriptTime(draw, 5, gl));
  // A sample is five frames, so each side draws 1,100 in all.
  for (let round = 0; round < 220; round += 1) {
    measure(drawBare, spent.bare, renderer.getContext());
    measure(drawEngine, spent.engine, three.renderer.getContext());
  }
  renderer.dispose();
  renderer.domElement.remove();
  // Gives the element back the size from the page's stylesheet, which the worlds shown later use.
  parent.style.cssText = '';
  engine.removeComponent(ThreeRenderComponent);
  // The quicker rounds are those in which nobody else used the machine.
  const quiet = (times: number[]) => times.slice(20).sort((a, b) => a - b)[50]!;
  // The first 20 rounds go as warm-up, before sorting, while they are still in order of time. Of
  // the 200 left, index 50 is the lower quartile.
  return { engine: quiet(spent.engine), bare: quiet(spent.bare) };
};

/** A sheet of coloured cells with their numbers, made on the spot. */
function drawnSheet(
  columns: number,
  rows: number,
  cell: number,
  draw: (context: CanvasRenderingContext2D, index: number) => void,
) {
  const canvas = document.createElement('canvas');
  canvas.width = columns * cell;
  canvas.height = rows * cell;
  const context = canvas.getContext('2d')!;
  for (let i = 0; i < columns * rows; i += 1) {
    context.save();
    // Moves the origin to the cell's corner, so `draw` works as if it had one cell to itself. In a
    // sheet of 4 columns of 128, cell 5 starts at (128, 128).
    context.translate((i % columns) * cell, Math.floor(i / columns) * cell);
    draw(context, i);
    context.restore();
  }
  const texture = new Texture('drawn', columns, rows);
  texture.settle(canvas);
  return texture;
}

const face = drawnSheet(1, 1, 64, (context) => {
  context.font = '52px sans-serif';
  context.fillText('😀', 0, 52);
});

const people = drawnSheet(4, 2, 128, (context, i) => {
  context.fillStyle = `hsl(${i * 45} 60% 50%)`;
  // `restore` does not drop the path, so without this each fill would paint the earlier figures
  // again in the new colour.
  context.beginPath();
  // An end angle of 7 is more than a full turn of about 6.28, so the outline closes.
  context.ellipse(64, 84, 26, 42, 0, 0, 7);
  context.arc(64, 30, 20, 0, 7);
  context.fill();
});

/** A person with what hangs on one: a box, a name, a face. */
function addPerson(parent: Entity, i: number, unit: number): Entity {
  const person = new Entity().mount(parent);
  const body = new Entity().mount(person);
  // Cells are counted from 1 here, hence the + 1: person 8 wears the first again. The body takes
  // `unit` into its size, while the things added below keep sizes in pixels and have their entity
  // scaled.
  body.paint = new Sprite(people, (i % 8) + 1).size(128 * unit, 128 * unit).origin(0.5, 0.95);
  const add = (depth: number) => {
    const entity = new Entity().mount(person);
    entity.depth = depth;
    return entity.scaleTo(unit, unit, unit);
  };
  const box = add(1);
  box.paint = new Text('', { backgroundColour: '#141414', radius: 15 }).size(170, 40).origin(0.5, 4.2);
  // Box, name and face are siblings, so this is set on the box's entity alone.
  box.opacity = 0.5;
  // The number makes each of the 400 texts different although the eight names repeat.
  add(2).paint = new Text(`${NAMES[i % NAMES.length]} ${i}`, NAME).size(170, 40).origin(0.4, 4.2);
  add(2).paint = new Sprite(face).size(32, 32).origin(2.4, 5.1);
  return person;
}

function flatWorld() {
  const world = createWorld(true);
  const { scene, viewport } = world;
  const floor = new TextureMap(128).mount(scene);
  floor.depth = -1;
  floor.isometricMounts = true;
  const tiles = drawnSheet(2, 1, 128, (context, i) => {
    context.fillStyle = ['#7a9', '#8ba'][i]!;
    context.moveTo(64, 0);
    for (const [x, y] of [[128, 32], [64, 64], [0, 32]] as const) context.lineTo(x, y); // prettier-ignore
    context.fill();
  });
  // The cells are square, the tiles half as high: each stands on its cell's upper half.
  const sheet = new Texture('tiles', 2, 1);
  // Two cells of 128 by 64: drawing the taller sheet at the top left cuts off its empty lower
  // half.
  const half = document.createElement('canvas');
  half.width = 256;
  half.height = 64;
  half.getContext('2d')!.drawImage(tiles.picture as HTMLCanvasElement, 0, 0);
  sheet.settle(half);
  floor.addTexture(sheet);
  for (let x = 0; x < 100; x += 1)
    for (let y = 0; y < 100; y += 1) floor.paintTile(x, y, 0, ((x + y) % 2) + 1);
  // The same tile size and projection as the floor, so tile coordinates mean the same place in
  // both.
  const ground = new TextureMap(128).mount(scene);
  ground.isometricMounts = true;
  for (let i = 0; i < 400; i += 1)
    addPerson(ground, i, 1).translateToTile(40 + (i % 20), 40 + Math.floor(i / 20));
  viewport.camera.scaleTo(0.5, 0.5, 0);
  // Person 210 is in column 10 and row 10 of the block of 20 by 20, near its middle at tile (50,
  // 50). This relies on people being the only things mounted on the ground, in order.
  viewport.camera.lookAt(ground.children[210]!);
  const notice = new Scene('notice').mount(scene);
  notice.ignoreCamera = true;
  const text = new Entity().mount(notice).translateTo(20, 20);
  text.paint = new Text('This lies on the screen and breaks its lines where the box ends.', {
    backgroundColour: '#fff', colour: '#222', wrap: true, padding: 12, radius: 8, align: 'left',
  }).size(320, 90).origin(0, 0); // prettier-ignore
  return world;
}

function solidWorld() {
  const world = createWorld(false);
  const { scene, viewport } = world;
  const light = new DirectionalLight(0xffffff, 3);
  // Shines from the camera's side, at negative y, onto the faces one sees.
  light.position.set(1, -2, 3);
  scene.model()!.add(light);
  const floor = new Entity().mount(scene).material(new MeshLambertMaterial({ color: 0x99bb99 }));
  // Centred on its entity, the slab reaches from -0.05 to 0.05, which is why people are placed at
  // a height of 0.05.
  floor.mesh(new BoxGeometry(60, 60, 0.1));
  for (let i = 0; i < 400; i += 1)
    addPerson(scene, i, 0.012).translateTo((i % 20) * 2 - 20, Math.floor(i / 20) * 2, 0.05);
  const wall = new Entity()
    .mount(scene)
    .translateTo(3, -2, 1)
    .material(new MeshLambertMaterial({ color: 0xcc8866 }));
  // Two high and centred at 1, so it stands from 0 to 2, between the camera at y = -6 and the
  // first row of people at y = 0.
  wall.mesh(new BoxGeometry(3, 0.3, 2));
  viewport.camera.translateTo(0, -6, 3);
  viewport.camera.looking = { x: 0, y: 4, z: 1 };
  return world;
}

let shown: ReturnType<typeof createWorld> | null = null;

window.showWorld = (name) => {
  shown?.engine.removeComponent(ThreeRenderComponent);
  shown = name === 'flat' ? flatWorld() : solidWorld();
  const { engine, three } = shown;
  let time = 0;
  const frame = () => engine.step((time += 16));
  const rounds = Array.from({ length: 8 }, () => scriptTime(frame, 5, three.renderer.getContext()));
  // The quickest of eight rounds leaves out the slow first frames.
  const script = Math.min(...rounds);
  // By itself the renderer clears its counters at each render call, so a frame made of several
  // would show only the last. Cleared by hand just before one frame, they hold that frame's total.
  three.renderer.info.autoReset = false;
  three.renderer.info.reset();
  frame();
  // The world stays in the page after this, ready for a screenshot.
  return { painted: engine.painted.size, calls: three.renderer.info.render.calls, script };
};
