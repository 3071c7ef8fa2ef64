import { LinearFilter, LinearMipmapLinearFilter, NearestFilter, Texture as GpuTexture } from 'three';
import type { Picture, Texture } from '../../core';
import type { Atlas, Region } from './atlas';

/** Where a picture lies on the graphics card. */
export type Place = Pick<Region, 'texture' | 'u' | 'v' | 'uSize' | 'vSize'>;

/** Whole pictures up to this size share the atlas with the texts: emojis, photos, icons. */
const SMALL = 256;

/** Brings pictures to the graphics card, each once. */
export class Pictures {
  private readonly small = new WeakMap<Picture, Region>();
  private large = new WeakMap<Picture, { place: Place; version: number }>();
  private readonly textures = new Set<GpuTexture>();

  constructor(private readonly atlas: Atlas) {}

  place(texture: Texture): Place | null {
    const { picture } = texture;
    if (!picture) return null;
    const { width, height } = picture;
    return texture.cells === 1 && texture.smooth && width <= SMALL && height <= SMALL && texture.version <= 1
      ? this.placeSmall(picture)
      : this.placeLarge(picture, texture);
  }

  /** Frees everything. What is still shown comes back with the next frame. */
  clear(): void {
    for (const texture of this.textures) texture.dispose();
    this.textures.clear();
    this.large = new WeakMap();
  }

  private placeSmall(picture: Picture): Place {
    const known = this.small.get(picture);
    if (known && !known.lost) return known;
    const region = this.atlas.draw(picture.width, picture.height, (context) =>
      context.drawImage(picture as CanvasImageSource, 0, 0, picture.width, picture.height),
    );
    this.small.set(picture, region);
    return region;
  }

  private placeLarge(picture: Picture, { cells, smooth, version }: Texture): Place {
    let known = this.large.get(picture);
    if (!known) {
      const texture = new GpuTexture(picture as HTMLImageElement);
      texture.flipY = false;
      texture.premultiplyAlpha = true;
      // The smaller copies of a sheet would mix its cells.
      texture.generateMipmaps = smooth && cells === 1;
      texture.magFilter = smooth ? LinearFilter : NearestFilter;
      texture.minFilter = texture.generateMipmaps ? LinearMipmapLinearFilter : texture.magFilter;
      texture.needsUpdate = true;
      this.textures.add(texture);
      known = { place: { texture, u: 0, v: 0, uSize: 1, vSize: 1 }, version };
      this.large.set(picture, known);
    } else if (known.version < version) {
      known.version = version;
      known.place.texture.needsUpdate = true;
    }
    return known.place;
  }
}
