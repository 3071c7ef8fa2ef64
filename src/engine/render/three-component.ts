import {
  ACESFilmicToneMapping, Frustum, Matrix4, PCFSoftShadowMap, ReinhardToneMapping, Scene, SRGBColorSpace, WebGLRenderer,
  type Camera, type Material, type Object3D, type PerspectiveCamera,
} from 'three'; // prettier-ignore
import {
  Component,
  setObjectMaker,
  type Engine,
  type Entity,
  type Listener,
  type Painter,
  type Viewport,
} from '../core';
import { followCamera, followEntity } from './follow';
import { makeObjects } from './objects';
import type { Light, RenderOptions } from './options';
import { loadPicture } from './pictures';
import { Picker } from './picker';
import { QuadPainter } from './quads/quad-painter';
import './types';

/** Milliseconds between pictures that nobody sees. */
const UNSEEN = 2000;
/** Milliseconds. */
const TRANSLATES_WITHIN = 3000;

/** Something that draws a scene in the renderer's place, or over it. */
export interface SceneDrawer {
  render(scene: Object3D, camera: Camera): void;
}

export interface RenderEvents {
  /** Entities and cameras are in place; the frame is about to be drawn. */
  drawing: [viewport: Viewport];
  drawn: [viewport: Viewport];
  resized: [width: number, height: number];
  /** The graphics card took the picture away; it comes back by itself, or it doesn't. */
  lost: [];
  restored: [];
}

/**
 * Draws an engine's viewports with the 3D library and gives the engine its clock, its canvas and its
 * pictures. Add it to the engine before making scenes: `engine.addComponent(ThreeRenderComponent, options)`.
 */
export class ThreeRenderComponent extends Component<RenderEvents> implements Painter {
  static override readonly componentId = 'three';

  readonly renderer: WebGLRenderer;
  readonly canvas: HTMLCanvasElement;
  /** What the last frame showed. */
  readonly frustum = new Frustum();
  /** Post-processing: draws the frame instead of the renderer. */
  composer: SceneDrawer | null = null;
  /** Page elements within the scene: drawn after the frame. */
  pageRenderer: SceneDrawer | null = null;

  /** Something covers the picture: nothing is drawn until it goes. */
  covered = false;
  /** The last picture stays. */
  still = false;

  readonly quads: QuadPainter;
  readonly picker: Picker;
  private readonly view = new Matrix4();
  private readonly watcher: ResizeObserver;
  /** The page around this one may have scrolled on, or shows something else. */
  private readonly sight: IntersectionObserver;
  private inSight = true;
  private drawnAt = 0;
  private readonly cleared: Listener;
  private lost = false;
  private width = 0;
  private height = 0;

  constructor(
    entity: Entity,
    readonly options: RenderOptions,
  ) {
    super(entity);
    this.renderer = createRenderer(options);
    this.canvas = this.renderer.domElement;
    options.parent.append(this.canvas);
    this.quads = new QuadPainter(this.renderer, options.flipY);
    this.picker = new Picker(this.engine);
    setObjectMaker(makeObjects(options));
    this.light(options);
    this.engine.painter = this;
    this.engine.textures.loader = loadPicture;
    this.cleared = this.engine.textures.on('cleared', () => this.quads.clear());
    this.engine.clock = {
      // The browser's frames, or the headset's while one is worn.
      start: (step) => void this.renderer.setAnimationLoop(step),
      stop: () => void this.renderer.setAnimationLoop(null),
    };
    this.canvas.addEventListener('webglcontextlost', this.lose);
    this.canvas.addEventListener('webglcontextrestored', this.restore);
    this.watcher = new ResizeObserver(() => this.resize());
    this.watcher.observe(options.parent);
    this.sight = new IntersectionObserver((seen) => (this.inSight = seen.at(-1)!.isIntersecting));
    this.sight.observe(options.parent);
    this.resize();
  }

  private get engine(): Engine {
    return this.entity as unknown as Engine;
  }

  draw(engine: Engine): void {
    const { flipY } = this.options;
    for (const entity of engine.moved) followEntity(entity, flipY);
    if (this.lost || this.covered || this.still || this.rests()) return;
    let first = true;
    for (const viewport of engine.viewports) {
      if (!viewport.scene) continue;
      this.drawViewport(viewport, first);
      first = false;
    }
  }

  /** Out of sight a picture now and then is enough: with it, what has come meanwhile is ready to be seen. */
  private rests(): boolean {
    const now = performance.now();
    if (!this.inSight && !this.renderer.xr.isPresenting && now - this.drawnAt < UNSEEN) return true;
    this.drawnAt = now;
    return false;
  }

  /**
   * Has the graphics card translate what it takes to draw this, while the page does other things. Whoever draws it before
   * the promise is kept makes the page stand still until then.
   */
  async prepare(model: Object3D): Promise<void> {
    const { scene, camera } = this.engine.viewports[0] ?? {};
    const eye = camera?.model() as Camera | null | undefined;
    if (!scene || !eye || this.lost) return;
    const materials = [...this.renderer.compile(model, eye, scene.model() as Scene)];
    // Whoever leaves the room meanwhile gives them back: then there is nothing to wait for.
    const isWaiting = (material: Material) => {
      const { currentProgram } = this.renderer.properties.get(material) as {
        currentProgram?: { isReady(): boolean };
      };
      return currentProgram?.isReady() === false;
    };
    // A card that is lost meanwhile never tells.
    const late = performance.now() + TRANSLATES_WITHIN;
    while (materials.some(isWaiting) && performance.now() < late)
      await new Promise((resolve) => setTimeout(resolve, 10));
  }

  /**
   * Asks what the programs that were prepared want to be told. In the middle of a picture the page would stand still until
   * the graphics card has drawn all that came before.
   */
  learnPrograms(): void {
    if (this.lost) return;
    for (const program of this.renderer.info.programs ?? []) {
      program.getUniforms();
      program.getAttributes();
    }
  }

  /** Until the graphics card has done all that it was given so far, or is lost. */
  async whenDone(): Promise<void> {
    const gl = this.renderer.getContext() as WebGL2RenderingContext;
    const mark = gl.fenceSync(gl.SYNC_GPU_COMMANDS_COMPLETE, 0);
    if (!mark) return;
    gl.flush();
    while (gl.getSyncParameter(mark, gl.SYNC_STATUS) === gl.UNSIGNALED)
      await new Promise((resolve) => setTimeout(resolve, 10));
    gl.deleteSync(mark);
  }

  /** Scenes lit by their own models look different from pictures that bring their light. */
  light({ shadows, toneMapping }: Light): void {
    const { renderer } = this;
    renderer.toneMapping = toneMapping === 'reinhard' ? ReinhardToneMapping : ACESFilmicToneMapping;
    renderer.shadowMap.enabled = shadows;
  }

  /** Follows the size of the canvas's element and the sharpness of the screen. */
  resize(): void {
    const { clientWidth: width, clientHeight: height } = this.options.parent;
    if (!width || !height || this.renderer.xr.isPresenting) return;
    // In one go: each size that the canvas has in between keeps the graphics card busy for a while.
    const sharpness = Math.min(window.devicePixelRatio, this.options.maxPixelRatio);
    this.renderer.setDrawingBufferSize(width, height, sharpness);
    this.renderer.setSize(width, height);
    this.width = width;
    this.height = height;
    this.emit('resized', width, height);
  }

  override destroy(): void {
    super.destroy();
    this.watcher.disconnect();
    this.sight.disconnect();
    this.canvas.removeEventListener('webglcontextlost', this.lose);
    this.canvas.removeEventListener('webglcontextrestored', this.restore);
    this.engine.painter = null;
    this.engine.textures.off(this.cleared);
    setObjectMaker(null);
    this.quads.dispose();
    this.renderer.setAnimationLoop(null);
    this.renderer.dispose();
    this.canvas.remove();
  }

  private drawViewport(viewport: Viewport, first: boolean): void {
    const scene = viewport.scene!.model() as Scene | null;
    const camera = viewport.camera.model() as Camera | null;
    if (!scene || !camera) return;
    const { renderer } = this;
    if (viewport.autoSize) {
      viewport.width = this.width;
      viewport.height = this.height;
    }
    // A headset moves the eyes by itself. Whoever asks the camera what is in view gets what both of them see.
    if (renderer.xr.isPresenting) renderer.xr.updateCamera(camera as PerspectiveCamera);
    else followCamera(viewport, this.options.flipY);
    // Whatever hangs on the camera is seen only if the camera is part of the scene.
    if (!camera.parent || (camera.parent instanceof Scene && camera.parent !== scene)) scene.add(camera);
    // Depth order and outlines reckon with where the camera is now, not a frame ago.
    camera.updateMatrixWorld();
    this.quads.arrange(viewport, scene, camera);
    this.emit('drawing', viewport);
    renderer.autoClearColor = first;
    // A headset shows the world alone, drawn once for both eyes.
    const onPage = !renderer.xr.isPresenting;
    if (this.composer && onPage) this.composer.render(scene, camera);
    else renderer.render(scene, camera);
    if (onPage) this.quads.drawScreen(viewport);
    this.view.multiplyMatrices(camera.projectionMatrix, camera.matrixWorldInverse);
    this.frustum.setFromProjectionMatrix(this.view);
    if (onPage) this.pageRenderer?.render(scene, camera);
    this.emit('drawn', viewport);
  }

  private readonly lose = (event: Event) => {
    // Without this the browser never gives it back.
    event.preventDefault();
    this.lost = true;
    this.emit('lost');
  };

  private readonly restore = () => {
    this.lost = false;
    this.quads.clear();
    this.emit('restored');
  };
}

function createRenderer({ antialias, canvas }: RenderOptions): WebGLRenderer {
  const renderer = new WebGLRenderer({ canvas, antialias, powerPreference: 'high-performance' });
  renderer.outputColorSpace = SRGBColorSpace;
  renderer.toneMappingExposure = 1;
  renderer.shadowMap.type = PCFSoftShadowMap;
  // Asking each new shader for its faults holds up the picture until it is made.
  renderer.debug.checkShaderErrors = false;
  // The first picture would ask for it, and wait until the graphics card has drawn half of it.
  renderer.capabilities.getMaxAnisotropy();
  return renderer;
}
