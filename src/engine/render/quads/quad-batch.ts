import {
  BufferAttribute, DynamicDrawUsage, InstancedBufferGeometry, InstancedInterleavedBuffer, InterleavedBufferAttribute,
  Mesh, type Texture,
} from 'three'; // prettier-ignore
import { createQuadMaterial, takesLinear, TEXTURES, type QuadMaterial } from './quad-material';

/** One picture, upright and facing the camera. */
export interface Quad {
  /** The place it hangs on. */
  x: number;
  y: number;
  z: number;
  /** Its lower left corner seen from there, and its size. */
  left: number;
  bottom: number;
  width: number;
  height: number;
  /** The part of the texture shown, 0 to 1, from the upper left corner. */
  texture: Texture;
  u: number;
  v: number;
  uSize: number;
  vSize: number;
  opacity: number;
  /** Clockwise about its middle, in radians. */
  turn: number;
  /** How it meets what is behind it: 1 adds its light, -1 takes light away, 0 covers. */
  glow: number;
  /** A colour laid over the opaque parts, 0 to 1. */
  red: number;
  green: number;
  blue: number;
  cover: number;
}

const FIELDS = [
  ['place', 3],
  ['box', 4],
  ['cell', 4],
  ['overlay', 4],
  ['look', 4],
] as const;
const STRIDE = FIELDS.reduce((sum, [, size]) => sum + size, 0);
const CORNERS = new Float32Array([0, 0, 0, 1, 0, 0, 1, 1, 0, 0, 1, 0]);

/** Many quads in one draw call, in the order in which they were added. */
export class QuadBatch {
  readonly mesh: Mesh<InstancedBufferGeometry, QuadMaterial>;
  private data: Float32Array;
  private buffer!: InstancedInterleavedBuffer;
  private used = 0;
  private count = 0;

  constructor(capacity: number, depthTest: boolean) {
    this.mesh = new Mesh(new InstancedBufferGeometry(), createQuadMaterial(depthTest));
    this.data = new Float32Array(capacity * STRIDE);
    const { geometry } = this.mesh;
    geometry.setAttribute('position', new BufferAttribute(CORNERS, 3));
    geometry.setIndex([0, 1, 2, 0, 2, 3]);
    this.attach();
    // Places are the world's own: nothing that the scene does to its children moves them.
    this.mesh.frustumCulled = false;
    this.mesh.matrixWorldAutoUpdate = false;
    this.mesh.onBeforeRender = (renderer) => {
      this.mesh.material.uniforms.linear.value = takesLinear(renderer);
      this.mesh.material.uniformsNeedUpdate = true;
    };
  }

  clear(): void {
    this.count = 0;
    this.used = 0;
  }

  /** False when the quad needs a texture for which this batch has no place left. */
  push(quad: Quad): boolean {
    const slot = this.slotOf(quad.texture);
    if (slot < 0) return false;
    let at = this.count * STRIDE;
    if (at === this.data.length) this.grow();
    const { data } = this;
    data[at++] = quad.x;
    data[at++] = quad.y;
    data[at++] = quad.z;
    data[at++] = quad.left;
    data[at++] = quad.bottom;
    data[at++] = quad.width;
    data[at++] = quad.height;
    data[at++] = quad.u;
    data[at++] = quad.v;
    data[at++] = quad.uSize;
    data[at++] = quad.vSize;
    data[at++] = quad.red;
    data[at++] = quad.green;
    data[at++] = quad.blue;
    data[at++] = quad.cover;
    data[at++] = quad.opacity;
    data[at++] = slot;
    data[at++] = quad.turn;
    data[at++] = quad.glow;
    this.count += 1;
    return true;
  }

  /** Sends what was pushed to the graphics card. */
  finish(): void {
    this.mesh.geometry.instanceCount = this.count;
    this.mesh.visible = this.count > 0;
    if (this.count === 0) return;
    this.buffer.clearUpdateRanges();
    this.buffer.addUpdateRange(0, this.count * STRIDE);
    this.buffer.needsUpdate = true;
  }

  dispose(): void {
    this.mesh.removeFromParent();
    this.mesh.geometry.dispose();
    this.mesh.material.dispose();
  }

  private slotOf(texture: Texture): number {
    const textures = this.mesh.material.uniforms.textures.value;
    for (let slot = 0; slot < this.used; slot += 1) if (textures[slot] === texture) return slot;
    if (this.used === TEXTURES) return -1;
    textures[this.used] = texture;
    return this.used++;
  }

  private grow(): void {
    const larger = new Float32Array(Math.max(this.data.length * 2, STRIDE * 16));
    larger.set(this.data);
    this.data = larger;
    // The graphics card's buffer can't grow; a new geometry state makes a new one.
    this.mesh.geometry.dispose();
    this.attach();
  }

  private attach(): void {
    this.buffer = new InstancedInterleavedBuffer(this.data, STRIDE);
    this.buffer.setUsage(DynamicDrawUsage);
    let offset = 0;
    for (const [name, size] of FIELDS) {
      this.mesh.geometry.setAttribute(name, new InterleavedBufferAttribute(this.buffer, size, offset));
      offset += size;
    }
  }
}
