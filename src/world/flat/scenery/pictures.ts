import { Entity, Scene, Sprite, toScreen, vector, type Rectangle, type Texture } from '../../../engine/core';
import { isGround, LEAN_PART, leanForm, PLOT, type RoomRecord } from '../../../model/room';
import { pointOf } from '../../../model/spacial';
import type { SpaceId } from '../../../model/same-space';
import type { FlatStage } from '../stage';
import { backdropsOf, isSeenFrom, type Backdrop } from './backdrops';
import { settled } from './settled';

/** The point of a picture that lies on the room's corner, in parts of its width and height. */
const USUAL_SHIFT = { x: 0.5, y: 0.27 };

/** The room's pictures, as its record has them. */
export class Pictures {
  private readonly layers: Record<'behind' | 'before', Scene>;
  private shown: { backdrop: Backdrop; picture: Entity }[] = [];
  private space = 0;

  constructor(
    private readonly stage: FlatStage,
    private readonly room: RoomRecord,
  ) {
    const layer = (name: string, place: number) => {
      const scene = new Scene(name).mount(stage.scene);
      scene.isometricMounts = stage.isometric;
      scene.layer = place;
      return scene;
    };
    this.layers = { behind: layer('behind', 0), before: layer('before', 3) };
  }

  /** Shows the record as it is now. Resolves when the pictures are there, or are given up. */
  async show(): Promise<void> {
    const { stage, room } = this;
    for (const { picture } of this.shown) picture.destroy();
    const textures = backdropsOf(room).flatMap((backdrop) => {
      const lean = leanForm(backdrop.url);
      const texture = stage.gameTexture.load(lean ? { url: lean } : backdrop);
      return texture ? [{ backdrop, texture, isLean: !!lean }] : [];
    });
    const shift = room.shift ? pointOf(room.shift) : USUAL_SHIFT;
    const scale = { x: 1, y: 1, ...room.scale };
    this.shown = textures.map(({ backdrop, texture, isLean }) => {
      const picture = new Entity().mount(this.layers[backdrop.before ? 'before' : 'behind']);
      picture.translateTo(backdrop.x * stage.tile, backdrop.y * stage.tile);
      const draw = (texture: Texture, size: number) => {
        const sprite = new Sprite(texture).origin(shift.x, shift.y);
        if (this.isMeasured(backdrop))
          sprite
            .size(PLOT.width * stage.tile, PLOT.height * stage.tile)
            .origin(-PLOT.x / PLOT.width, -PLOT.y / PLOT.height);
        else picture.scaleTo(size * (scale.x || 1), size * (scale.y || 1), 1);
        picture.paint = sprite;
      };
      draw(texture, isLean ? LEAN_PART : 1);
      if (isLean) texture.whenLoaded(() => this.sharpen(backdrop, (whole) => draw(whole, 1)));
      return { backdrop, picture };
    });
    this.enter(this.space);
    await Promise.all(textures.map(({ texture }) => settled(texture)));
  }

  /** The lean form stays until the whole picture is there. */
  private sharpen(backdrop: Backdrop, draw: (whole: Texture) => void): void {
    const whole = this.stage.gameTexture.load(backdrop);
    whole?.whenLoaded(() => whole.failed || draw(whole));
  }

  /** Of pictures at the same place only the one of the own space is seen. */
  enter(space: SpaceId): void {
    this.space = Number(space) || 0;
    const all = this.shown.map(({ backdrop }) => backdrop);
    for (const { backdrop, picture } of this.shown) {
      if (isSeenFrom(backdrop, this.space, all)) picture.show();
      else picture.hide();
    }
  }

  /** Something of the platform's own is among them, which is as large as its tiles say. */
  get hasGround(): boolean {
    return this.shown.some(({ backdrop }) => this.isMeasured(backdrop));
  }

  get count(): number {
    return this.shown.length;
  }

  get areas(): Rectangle[] {
    return this.shown.flatMap(({ picture }) => this.areaOf(picture) ?? []);
  }

  /** The pictures that the user sees, each once, with the place where it lies. */
  get frames(): { idx: number; x: number; y: number; area: Rectangle }[] {
    return this.shown.flatMap(({ backdrop, picture }) => {
      const area = backdrop.before || picture.hidden ? undefined : this.areaOf(picture);
      return area ? [{ idx: backdrop.idx, x: backdrop.x, y: backdrop.y, area }] : [];
    });
  }

  /** Shows a picture elsewhere, so many tiles off the corner. The record has it where it was. */
  move(idx: number, { x, y }: { x: number; y: number }): void {
    const { tile } = this.stage;
    for (const { backdrop, picture } of this.shown)
      if (backdrop.idx === idx) picture.translateTo(x * tile, y * tile);
  }

  private isMeasured({ url }: Backdrop): boolean {
    return !this.stage.isometric && isGround(url);
  }

  private areaOf(picture: Entity): Rectangle | undefined {
    const { texture, originX, originY, width: wide, height: high } = picture.paint as Sprite;
    if (!texture?.picture) return undefined;
    const corner = toScreen(picture.translation, this.stage.isometric, vector());
    const [width, height] = [
      (wide || texture.cellWidth) * picture.scale.x,
      (high || texture.cellHeight) * picture.scale.y,
    ];
    return { x: corner.x - originX * width, y: corner.y - originY * height, width, height };
  }
}
