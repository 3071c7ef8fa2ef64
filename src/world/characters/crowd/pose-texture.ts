import { DataTexture, FloatType, NearestFilter, RGBAFormat } from 'three';

const WIDTH = 512;
const ROW = WIDTH * 4;

/** What the graphics card has to know of everybody's pose, one figure after the other, sent once a frame. */
export class PoseTexture {
  texture = createTexture(16);
  private used = 0;

  begin(): void {
    this.used = 0;
  }

  /** Takes the numbers of one figure, in groups of four, and returns the place of the first group. */
  push(values: Float32Array): number {
    const at = this.used;
    this.used += values.length;
    while (this.used > this.data.length) this.grow();
    this.data.set(values, at);
    return at / 4;
  }

  finish(): void {
    if (this.used === 0) return;
    this.texture.needsUpdate = true;
  }

  dispose(): void {
    this.texture.dispose();
  }

  private get data(): Float32Array {
    return this.texture.image.data as unknown as Float32Array;
  }

  private grow(): void {
    const before = this.texture;
    // All of it is sent each time: no more room than is soon needed.
    this.texture = createTexture(Math.ceil(before.image.height * 1.25));
    this.data.set(before.image.data as unknown as Float32Array);
    before.dispose();
  }
}

function createTexture(rows: number): DataTexture {
  const texture = new DataTexture(new Float32Array(rows * ROW), WIDTH, rows, RGBAFormat, FloatType);
  texture.minFilter = texture.magFilter = NearestFilter;
  return texture;
}

/** For shaders: one group of four by its place. */
export const READ_POSES = /* glsl */ `
uniform highp sampler2D poses;
vec4 poseAt(int place) {
  return texelFetch(poses, ivec2(place % ${WIDTH}, place / ${WIDTH}), 0);
}
`;
