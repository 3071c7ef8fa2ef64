import { DynamicDrawUsage, InstancedBufferAttribute, type InstancedBufferGeometry } from 'three';

/** The numbers in which the copies of a mesh differ, written anew each frame and sent when they are others. */
export class Instances {
  count = 0;
  private isChanged = false;
  private attribute: InstancedBufferAttribute;

  constructor(
    private readonly geometry: InstancedBufferGeometry,
    private readonly name: string,
    private readonly size: 3 | 4,
  ) {
    this.attribute = this.attach(8);
  }

  push(a: number, b: number, c: number, d = 0): void {
    if (this.count === this.attribute.count) this.grow();
    const at = this.count * this.size;
    this.write(at, a);
    this.write(at + 1, b);
    this.write(at + 2, c);
    if (this.size === 4) this.write(at + 3, d);
    this.count += 1;
  }

  send(): void {
    this.geometry.instanceCount = this.count;
    this.attribute.needsUpdate = this.isChanged;
    this.isChanged = false;
  }

  private write(at: number, value: number): void {
    const { array } = this.attribute;
    if (array[at] === Math.fround(value)) return;
    array[at] = value;
    this.isChanged = true;
  }

  private grow(): void {
    const { array, count } = this.attribute;
    // The graphics card's buffer can't grow; a new geometry state makes a new one.
    this.geometry.dispose();
    this.attribute = this.attach(count * 2);
    this.attribute.array.set(array);
  }

  private attach(count: number): InstancedBufferAttribute {
    const attribute = new InstancedBufferAttribute(new Float32Array(count * this.size), this.size);
    attribute.setUsage(DynamicDrawUsage);
    this.geometry.setAttribute(this.name, attribute);
    return attribute;
  }
}
