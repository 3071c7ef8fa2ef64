import { Entity, Sprite, type Texture } from '../../../engine/core';

const COLOUR = { colour: [255, 201, 14], opacity: 1 } as const;
/** Parts of a tile. */
const WIDTH = 0.07;
/** Its picture, moved so many ways, looks out from behind it. */
const WAYS = Array.from({ length: 8 }, (_, way) => (way * Math.PI) / 4);

/** A line around what one sees of a thing: its own picture stays as it is. Mounted on the thing. */
export class Outline extends Entity {
  private readonly copies: Sprite[];

  constructor(
    private readonly sprite: Sprite,
    texture: Texture,
    tile: number,
  ) {
    super();
    // Before its shadow.
    this.depth = -0.5;
    const line = texture.copy();
    line.overlay = COLOUR;
    const { width, height, originX, originY } = sprite;
    const [across, down] = [(WIDTH * tile) / width, (WIDTH * tile) / height];
    this.copies = WAYS.map((way) =>
      new Sprite(line, sprite.cell)
        .size(width, height)
        .origin(originX + across * Math.cos(way), originY + down * Math.sin(way)),
    );
    for (const copy of this.copies) new Entity().mount(this).paint = copy;
  }

  /** Some pictures move. */
  override update(): void {
    for (const copy of this.copies) copy.cell = this.sprite.cell;
  }
}
