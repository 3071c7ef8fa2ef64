import {
  AmbientLight,
  DirectionalLight,
  HemisphereLight,
  OrthographicCamera,
  Scene,
  Vector3,
  WebGLRenderer,
} from 'three';

/** Where a picture is taken from: what is in its middle, the metres that it shows, and the direction of the eye. */
export interface Shot {
  middle: Vector3;
  span: number;
  /** Radians about the upright, 0 from the front. */
  angle: number;
  /** Height of the eye for each metre that it is away. */
  rise: number;
}

/** The angle under which the tiles of flat rooms are seen. */
export const TILE_RISE = 1 / 1.41;
/** The eye is so far away at least; large things need it further off, or they would reach behind it. */
const AWAY = 20;

export function aim(camera: OrthographicCamera, { middle, span, angle, rise }: Shot): void {
  const away = Math.max(AWAY, span);
  camera.far = 2 * away;
  camera.left = camera.bottom = -span / 2;
  camera.right = camera.top = span / 2;
  camera.position.set(Math.sin(angle), -Math.cos(angle), rise).setLength(away).add(middle);
  camera.up.set(0, 0, 1);
  camera.lookAt(middle);
  camera.updateProjectionMatrix();
}

/** Good light, a camera without perspective, and nothing behind. The world's axes: z is up. */
export class Studio {
  readonly scene = new Scene();
  private readonly renderer = new WebGLRenderer({
    antialias: true,
    alpha: true,
    preserveDrawingBuffer: true,
  });
  private readonly camera = new OrthographicCamera();

  constructor(place: HTMLElement) {
    const sun = new DirectionalLight('#fff6ea', 2);
    sun.position.set(1.6, -2.8, 3.4);
    const rim = new DirectionalLight('#cfe0ff', 1.1);
    rim.position.set(-2.4, 2.4, 2.2);
    const sky = new HemisphereLight('#ffffff', '#cbbfb8', 2);
    sky.position.set(0, 0, 1);
    this.scene.add(sun, rim, sky, new AmbientLight('#ffffff', 0.35));
    place.append(this.renderer.domElement);
  }

  get canvas(): HTMLCanvasElement {
    return this.renderer.domElement;
  }

  /** Draws a square picture onto the canvas. It stays there until the next one. */
  draw(shot: Shot, pixels: number): void {
    const { camera, renderer } = this;
    aim(camera, shot);
    if (this.canvas.width !== pixels) renderer.setSize(pixels, pixels, false);
    renderer.render(this.scene, camera);
  }
}

export const pngOf = (canvas: HTMLCanvasElement): Promise<Blob> =>
  new Promise((resolve, reject) =>
    canvas.toBlob((blob) => (blob ? resolve(blob) : reject(new Error('The picture is empty.'))), 'image/png'),
  );

export function scaledTo(source: CanvasImageSource, size: number): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = size;
  const context = canvas.getContext('2d')!;
  context.imageSmoothingQuality = 'high';
  context.drawImage(source, 0, 0, size, size);
  return canvas;
}
