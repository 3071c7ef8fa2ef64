import {
  Animation,
  Entity,
  Sprite,
  type ColourOverlay,
  type Texture,
  type Textures,
} from '../../../engine/core';
import { isFigureSheet } from '../../../model/figures';
import { definePoses, isMirrored, SHEET } from './poses';
import { shadow } from './shadow';

/** Tiles that one pose of a sheet is high and wide: people come out 1.75 m tall where a tile is a metre. */
const SIZE = 2.6;
/** Where the soles are in a pose, from its upper left corner. */
const SOLES = { x: 0.505, y: 0.91 };
/** In sheets of our own those who sit are drawn so much higher, to have their feet in the picture. In tiles. */
const RAISED = 0.24;
/** How tall somebody is of whom there is only one picture, and where that stands: on its lower edge. In tiles. */
const TALL = 1.75;
/** How much of a pose the upright figure fills, in tiles. */
const GIRTH = 0.4;
const HEIGHT = 2.15;
/** Milliseconds between two hops of a dance, and their height in tiles. Who works with their hands only dips a little. */
const HOPS: Partial<Record<string, { beat: number; hop: number }>> = {
  dance: { beat: 420, hop: 0.16 },
  work: { beat: 330, hop: 0.05 },
};

/**
 * A body drawn from a sheet of poses: somebody's or an NPC's. It stands with its soles on the entity it is mounted on;
 * move it from there for somebody on a seat.
 */
export class Character2D extends Entity {
  static override readonly classId: string = 'Character2D';
  /** Address of the sheet that is shown, or will be as soon as it is there. */
  avatar = '';
  readonly figure = new Entity().mount(this);
  private readonly sprite = new Sprite(null);
  private readonly animation = this.figure.addComponent(Animation);
  /** In place of the poses, for whoever has none. */
  private readonly only = new Entity().mount(this.figure);
  private readonly spot: Sprite;
  private pose = '';
  private danced = 0;
  private failed = false;

  constructor(
    private readonly textures: Textures,
    /** The length of a tile in scene units. */
    private readonly unit: number,
    private readonly light: ColourOverlay,
    /** The sheet of whoever has none that can be had. */
    private readonly usual?: () => string,
  ) {
    super();
    this.depth = this.figure.depth = this.only.depth = 1;
    this.figure.paint = this.sprite.size(SIZE * unit, SIZE * unit).origin(SOLES.x, SOLES.y);
    this.spot = shadow(unit);
    definePoses(this.animation);
    this.doAnimation('stop');
  }

  /** Its first sheet is still on the way. */
  get isNew(): boolean {
    return !this.sprite.texture && !this.failed;
  }

  /** What is drawn of it now. */
  get picture(): Readonly<Sprite> {
    return this.sprite;
  }

  /**
   * Shows another sheet as soon as it is there; one that can't be had changes nothing. A picture that isn't cut into
   * poses is shown as it is.
   */
  setAvatar(address: string, columns: number = SHEET.columns, rows: number = SHEET.rows): void {
    if (address === this.avatar) return;
    this.avatar = address;
    const sheet = this.textures.load(address, columns, rows);
    sheet.whenLoaded(() => this.dress(sheet));
  }

  /** Plays a streamed direction ("SE" walks, "PSE" stands, "sitSE" sits) or an action like "dance". */
  doAnimation(name: string): void {
    if (name === this.pose) return;
    this.pose = name;
    this.animation.select(name);
    this.danced = 0;
    this.face(isMirrored(name));
    this.stand();
  }

  /** How fast the legs go: 1 suits a stroll. */
  set pace(pace: number) {
    this.animation.pace = pace;
  }

  /** Whether a point, seen from where the soles are, y downwards, lies on the figure. */
  covers(x: number, y: number): boolean {
    const { unit } = this;
    return Math.abs(x) < GIRTH * unit && y < 0.1 * unit && y > -HEIGHT * unit;
  }

  /** Sheets have no poses for a dance: the figure hops and turns. */
  override update(delta: number): void {
    const hops = HOPS[this.pose];
    if (!hops) return;
    this.danced += delta;
    const beat = this.danced / hops.beat;
    this.figure.translateTo(0, 0, Math.abs(Math.sin(beat * Math.PI)) * hops.hop * this.unit);
    if (this.pose === 'dance') this.face(beat % 4 >= 2);
  }

  private dress(sheet: Texture): void {
    if (sheet.url !== this.avatar) return;
    this.failed = sheet.failed;
    if (sheet.failed) {
      if (this.usual && !this.sprite.texture) this.setAvatar(this.usual());
      return;
    }
    sheet.overlay = this.light;
    this.sprite.texture = sheet;
    const { cells, cellWidth, cellHeight } = sheet;
    const hasPoses = cells === SHEET.columns * SHEET.rows;
    const height = TALL * this.unit;
    this.figure.paint = hasPoses ? this.sprite : null;
    this.only.paint = hasPoses
      ? null
      : new Sprite(sheet).size((height * cellWidth) / cellHeight, height).origin(0.5, 1);
    this.stand();
  }

  private stand(): void {
    const { figure, pose, sprite, unit } = this;
    const isRaised = /^sitS/.test(pose) && isFigureSheet(sprite.texture?.url);
    figure.translateTo(0, 0, isRaised ? -RAISED * unit : 0);
    this.paint = sprite.texture && !pose.startsWith('sit') ? this.spot : null;
  }

  private face(mirrored: boolean): void {
    this.figure.scaleTo(mirrored ? -1 : 1, 1, 1);
  }
}
