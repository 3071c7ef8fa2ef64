import { CanvasTexture, LinearFilter, Mesh, MeshBasicMaterial, PlaneGeometry, SRGBColorSpace } from 'three';

/** A rectangle in the panel's pixels, from its upper left corner. */
export interface Area {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface CardLook {
  area: Area;
  /** Draws it anew; `isHot` while the user points at it. */
  draw(context: CanvasRenderingContext2D, isHot: boolean): void;
  /** What it is called, for those who hear the page instead of seeing it. */
  name?: string;
  /** Pressed and let go. A card without it is only looked at. */
  act?(): void;
}

const plane = new PlaneGeometry(1, 1);
/** Panels are drawn after the world, whatever is nearer. */
const LAST = 10_000;

/** One drawn part of a panel: a text, a row to choose, a control. */
export class Card {
  readonly mesh: Mesh<PlaneGeometry, MeshBasicMaterial>;
  private readonly canvas = document.createElement('canvas');
  private readonly texture = new CanvasTexture(this.canvas);
  private hot = false;

  /** `sharpness`: screen pixels to one of the panel's. */
  constructor(
    readonly look: CardLook,
    order: number,
    private readonly sharpness: number,
  ) {
    const { width, height } = look.area;
    this.canvas.width = Math.ceil(width * sharpness);
    this.canvas.height = Math.ceil(height * sharpness);
    this.texture.colorSpace = SRGBColorSpace;
    this.texture.minFilter = LinearFilter;
    this.texture.generateMipmaps = false;
    const material = new MeshBasicMaterial({
      map: this.texture,
      transparent: true,
      depthTest: false,
      depthWrite: false,
      toneMapped: false,
      fog: false,
    });
    this.mesh = new Mesh(plane, material);
    this.mesh.renderOrder = LAST + order;
    this.mesh.scale.set(width, height, 1);
    this.redraw();
  }

  set isHot(hot: boolean) {
    if (hot === this.hot) return;
    this.hot = hot;
    this.redraw();
  }

  redraw(): void {
    const context = this.canvas.getContext('2d')!;
    context.resetTransform();
    context.clearRect(0, 0, this.canvas.width, this.canvas.height);
    context.scale(this.sharpness, this.sharpness);
    this.look.draw(context, this.hot);
    this.texture.needsUpdate = true;
  }

  dispose(): void {
    this.mesh.removeFromParent();
    this.mesh.material.dispose();
    this.texture.dispose();
  }
}
