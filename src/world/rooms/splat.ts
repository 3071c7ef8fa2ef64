import type { Object3D } from 'three';
import type { RoomScenery } from './scenery';

type Library = typeof import('@sparkjsdev/spark');

/** How many splats a device can show: a headset draws everything twice, a phone has little memory. */
function budget(isMobile: boolean) {
  if (navigator.userAgent.includes('OculusBrowser'))
    return { lodSplatCount: 300_000, maxStdDev: Math.sqrt(5), lodSplatScale: 0.5 };
  return isMobile ? { lodSplatCount: 700_000, lodSplatScale: 0.5 } : {};
}

/** Draws all splats of a room. Its library is fetched by the first room that has one. */
export class SplatRenderer {
  private shown = 0;

  private constructor(
    private readonly library: Library,
    private readonly renderer: Object3D & { dispose(): void },
  ) {}

  static async create({ client, root }: RoomScenery): Promise<SplatRenderer> {
    const library = await import('@sparkjsdev/spark');
    const renderer = new library.SparkRenderer({
      renderer: client.display.renderer,
      enableLod: true,
      coneFov0: 90,
      coneFov: 120,
      coneFoveate: 0.4,
      behindFoveate: 0.2,
      ...budget(matchMedia('(pointer: coarse)').matches),
    });
    root.add(renderer);
    return new SplatRenderer(library, renderer);
  }

  async load(url: string): Promise<Splat> {
    // Large captures come page by page, in a form of their own.
    const mesh = new this.library.SplatMesh({ url, paged: /\.rad(\?|$)/i.test(url) });
    // Captures lie on their backs.
    mesh.rotation.x = -1.57;
    // The renderer goes on showing its last picture when nothing is left to draw.
    mesh.addEventListener('added', () => this.count(1));
    mesh.addEventListener('removed', () => this.count(-1));
    await mesh.initialized;
    return mesh;
  }

  private count(more: number): void {
    this.shown += more;
    this.renderer.visible = this.shown > 0;
  }

  dispose(): void {
    this.renderer.removeFromParent();
    this.renderer.dispose();
  }
}

export type Splat = Object3D & { dispose(): void };
