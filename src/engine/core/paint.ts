import type { TextStyle } from './text-style';
import type { Texture } from './texture';
import type { TextureMap } from './texture-map';

/** What the painter can draw at an entity's place. */
export type Paint = Sprite | Text | Tiles;

abstract class Flat {
  /** In scene units, before the entity's own scale. */
  width = 0;
  height = 0;
  /** The point of the picture that lies on the entity, in widths and heights from its upper left corner. */
  originX = 0.5;
  originY = 0.5;

  size(width: number, height: number): this {
    this.width = width;
    this.height = height;
    return this;
  }

  origin(x: number, y: number): this {
    this.originX = x;
    this.originY = y;
    return this;
  }
}

/** One cell of a texture. Without a size it is as large as the cell. */
export class Sprite extends Flat {
  readonly kind = 'sprite';
  /** Clockwise about its middle, in radians. */
  turn = 0;
  /** How it meets what is behind it: 1 adds its light, -1 takes light away, 0 covers. */
  glow: -1 | 0 | 1 = 0;

  constructor(
    public texture: Texture | null,
    public cell = 1,
  ) {
    super();
  }
}

/** A line or block of text, or an empty box in the style's colours. */
export class Text extends Flat {
  readonly kind = 'text';
  /** Raised by every change; the painter draws the text anew when it differs. */
  version = 0;

  constructor(
    private content: string,
    private look: TextStyle = {},
  ) {
    super();
  }

  get text(): string {
    return this.content;
  }

  set text(text: string) {
    if (text === this.content) return;
    this.content = text;
    this.version += 1;
  }

  get style(): TextStyle {
    return this.look;
  }

  set style(style: TextStyle) {
    this.look = style;
    this.version += 1;
  }
}

/** The painted tiles of a map. */
export class Tiles {
  readonly kind = 'tiles';

  constructor(readonly map: TextureMap) {}
}
