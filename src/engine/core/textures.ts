import { Emitter } from './emitter';
import { Texture, type Picture } from './texture';

export type PictureLoader = (url: string) => Promise<Picture>;

/** How long nothing more may be pending before the first round of loading counts as over. */
const SETTLE_TIME = 100;

/** An engine's textures. Each picture is fetched once, however many textures show it. */
export class Textures extends Emitter<{ allLoaded: []; cleared: [] }> {
  /** The page brings it; on a server nothing is fetched. */
  loader: PictureLoader | null = null;
  /** For textures made from now on. */
  smooth = true;

  private readonly pictures = new Map<string, Promise<Picture>>();
  private pending = 0;
  private settled = false;
  private timer: ReturnType<typeof setTimeout> | undefined;

  /**
   * A picture as a whole, or a sheet of `columns` by `rows` cells. It is there at once and shows once it has come.
   *
   * @example
   * cat.paint = new Sprite(engine.textures.load('cat.png', 8, 8), 3); // cells are counted from 1
   */
  load(url: string, columns = 1, rows = 1): Texture {
    const texture = new Texture(url, columns, rows);
    texture.smooth = this.smooth;
    if (!this.loader) return texture;
    this.pending += 1;
    clearTimeout(this.timer);
    this.fetch(url).then(
      (picture) => this.settle(texture, picture),
      () => this.settle(texture, null),
    );
    return texture;
  }

  /** Runs once the first round of textures is there; at once when it already is. */
  whenAllLoaded(call: () => void): void {
    if (this.settled) call();
    else {
      this.once('allLoaded', call);
      this.settleSoon();
    }
  }

  /** Lets go of all pictures, as after leaving a room. What is still shown stays. */
  clear(): void {
    this.pictures.clear();
    this.emit('cleared');
  }

  private fetch(url: string): Promise<Picture> {
    let picture = this.pictures.get(url);
    if (!picture) {
      picture = this.loader!(url);
      this.pictures.set(url, picture);
      picture.catch(() => this.pictures.delete(url));
    }
    return picture;
  }

  private settle(texture: Texture, picture: Picture | null): void {
    this.pending -= 1;
    texture.settle(picture);
    this.settleSoon();
  }

  private settleSoon(): void {
    if (this.pending > 0 || this.settled) return;
    clearTimeout(this.timer);
    this.timer = setTimeout(() => {
      if (this.pending > 0 || this.settled) return;
      this.settled = true;
      this.emit('allLoaded');
    }, SETTLE_TIME);
  }
}
