import { Emitter } from './emitter';

/** What a page draws with: an image, a canvas or a video. The core only passes it on. */
export interface Picture {
  readonly width: number;
  readonly height: number;
}

export interface TextureEvents {
  /** The picture is there, or could not be had (`failed`). */
  loaded: [];
}

/** A colour laid over the opaque parts of a picture. */
export interface ColourOverlay {
  /** Red, green and blue, 0 to 255. */
  readonly colour: readonly [number, number, number];
  readonly opacity: number;
}

/** A picture cut into cells: columns by rows, counted from 1 in reading order. A plain picture is one cell. */
export class Texture extends Emitter<TextureEvents> {
  picture: Picture | null = null;
  loaded = false;
  failed = false;
  /** Tints what is drawn with this texture; the picture itself stays as it is. */
  overlay: ColourOverlay | null = null;
  /** Blends between pixels when drawn larger or smaller. */
  smooth = true;
  /** Raised when the picture has new content (a canvas painted again, a video's next frame). */
  version = 0;

  constructor(
    readonly url: string,
    readonly columns = 1,
    readonly rows = 1,
  ) {
    super();
  }

  get cells(): number {
    return this.columns * this.rows;
  }

  get cellWidth(): number {
    return this.picture ? this.picture.width / this.columns : 0;
  }

  get cellHeight(): number {
    return this.picture ? this.picture.height / this.rows : 0;
  }

  /** Another texture over the same picture, for an overlay of its own. */
  copy(): Texture {
    const copy = new Texture(this.url, this.columns, this.rows);
    copy.smooth = this.smooth;
    if (this.loaded) copy.settle(this.picture);
    else this.once('loaded', () => copy.settle(this.picture));
    return copy;
  }

  /** Takes the picture, or null when it could not be had. */
  settle(picture: Picture | null): void {
    this.picture = picture;
    this.failed = !picture;
    this.loaded = true;
    this.version += 1;
    this.emit('loaded');
  }

  /** Settles at once or as soon as the picture is there. */
  whenLoaded(call: () => void): void {
    if (this.loaded) call();
    else this.once('loaded', call);
  }
}
