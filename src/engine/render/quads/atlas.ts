import { DataTexture, LinearFilter, LinearMipmapLinearFilter, type Texture, type WebGLRenderer } from 'three';

/** A rectangle on one of the atlas's pages. */
export interface Region {
  readonly texture: Texture;
  /** In parts of the page. */
  readonly u: number;
  readonly v: number;
  readonly uSize: number;
  readonly vSize: number;
  /** The atlas was emptied since; draw again. */
  lost: boolean;
}

interface Shelf {
  readonly page: Page;
  readonly y: number;
  readonly height: number;
  filled: number;
}

interface Page {
  readonly texture: DataTexture;
  filled: number;
  changed: boolean;
}

const SIDE = 1024;
/** Keeps neighbours out of each other's edges when drawn small. */
const GAP = 4;
/** With so many pages the atlas rather starts over, if it hasn't just done so. */
const MANY_PAGES = 6;
const START_OVER_EVERY = 5000;
export const LARGEST = SIDE - 2 * GAP;

/** Small drawings side by side on a few large textures, so that hundreds of them cost one draw call. */
export class Atlas {
  private readonly canvas = document.createElement('canvas');
  private readonly context = this.canvas.getContext('2d', { willReadFrequently: true })!;
  private readonly pages: Page[] = [];
  private shelves: Shelf[] = [];
  private regions: Region[] = [];
  private emptied = 0;

  constructor(private readonly renderer: WebGLRenderer) {}

  /** Draws something of so many pixels, both at most `LARGEST`. */
  draw(width: number, height: number, paint: (context: CanvasRenderingContext2D) => void): Region {
    // The largest drawings are scaled to fit, which may come out a hair too long.
    const w = Math.min(SIDE, Math.ceil(width) + 2 * GAP);
    const h = Math.min(SIDE, Math.ceil(height) + 2 * GAP);
    const shelf =
      this.shelves.find((one) => one.filled + w <= SIDE && fits(one.height, h)) ?? this.addShelf(h);
    const { page, y, filled: x } = shelf;
    shelf.filled += w;
    this.paint(w, h, paint);
    this.copy(page, x, y, w, h);
    page.changed = true;
    const region: Region = {
      texture: page.texture,
      u: (x + GAP) / SIDE,
      v: (y + GAP) / SIDE,
      uSize: width / SIDE,
      vSize: height / SIDE,
      lost: false,
    };
    this.regions.push(region);
    return region;
  }

  /** Call once after all drawing of a frame. */
  finish(): void {
    for (const page of this.pages) {
      if (!page.changed) continue;
      page.changed = false;
      // The smaller copies of a page are made anew with its last change: one empty pixel in the corner.
      this.paint(1, 1, () => {});
      page.texture.generateMipmaps = true;
      this.copy(page, 0, 0, 1, 1);
      page.texture.generateMipmaps = false;
    }
  }

  /** Frees everything; whoever holds a region sees that it is lost. */
  dispose(): void {
    this.clear();
    for (const { texture } of this.pages) texture.dispose();
    this.pages.length = 0;
  }

  private clear(): void {
    for (const region of this.regions) region.lost = true;
    this.regions = [];
    this.shelves = [];
    for (const page of this.pages) page.filled = 1;
  }

  private paint(width: number, height: number, paint: (context: CanvasRenderingContext2D) => void): void {
    const { canvas, context } = this;
    if (canvas.width < width) canvas.width = width;
    if (canvas.height < height) canvas.height = height;
    context.clearRect(0, 0, canvas.width, canvas.height);
    context.save();
    context.translate(GAP, GAP);
    paint(context);
    context.restore();
  }

  /** The library's own way asks the graphics card five things first, and waits until that has done all it was given. */
  private copy({ texture }: Page, x: number, y: number, width: number, height: number): void {
    const { state, properties } = this.renderer;
    const gl = this.renderer.getContext() as WebGL2RenderingContext;
    // After the card was lost it has to be made anew.
    this.renderer.initTexture(texture);
    const { __webglTexture: page } = properties.get(texture) as { __webglTexture: WebGLTexture };
    // The library writes to whatever texture unit was used last, and believes it to be the first.
    state.activeTexture(gl.TEXTURE0);
    state.bindTexture(gl.TEXTURE_2D, page);
    state.pixelStorei(gl.UNPACK_FLIP_Y_WEBGL, false);
    state.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true);
    state.pixelStorei(gl.UNPACK_ALIGNMENT, 4);
    gl.texSubImage2D(gl.TEXTURE_2D, 0, x, y, width, height, gl.RGBA, gl.UNSIGNED_BYTE, this.canvas);
    if (texture.generateMipmaps) gl.generateMipmap(gl.TEXTURE_2D);
  }

  private addShelf(height: number): Shelf {
    const page = this.pages.find(({ filled }) => filled + height <= SIDE) ?? this.morePage();
    const shelf: Shelf = { page, y: page.filled, height, filled: 0 };
    page.filled += height;
    this.shelves.push(shelf);
    return shelf;
  }

  private morePage(): Page {
    const now = performance.now();
    if (this.pages.length >= MANY_PAGES && now - this.emptied > START_OVER_EVERY) {
      this.emptied = now;
      this.clear();
      return this.pages[0]!;
    }
    const page = createPage();
    this.renderer.initTexture(page.texture);
    // The smaller copies have their room now; they are made once a frame, not with every drawing.
    page.texture.generateMipmaps = false;
    this.pages.push(page);
    return page;
  }
}

/** A shelf may be a little higher than what stands on it. */
const fits = (shelf: number, height: number) => height <= shelf && height >= shelf * 0.7;

function createPage(): Page {
  const texture = new DataTexture(null, SIDE, SIDE);
  // Only room is asked for; there is nothing to send.
  texture.source.dataReady = false;
  texture.magFilter = LinearFilter;
  texture.minFilter = LinearMipmapLinearFilter;
  texture.premultiplyAlpha = true;
  texture.generateMipmaps = true;
  texture.needsUpdate = true;
  return { texture, filled: 1, changed: false };
}
