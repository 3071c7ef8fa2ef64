import type { Object3D } from 'three';
import { QuadBatch, type Quad } from './quad-batch';

/** After everything else that is transparent: names aren't hidden by glass. */
const FIRST = 1000;

/** As many batches as a frame's quads need, drawn one after the other. Batches are kept for the next frame. */
export class BatchRow {
  private readonly batches: QuadBatch[] = [];
  private used = 0;
  private order = 0;
  private current: QuadBatch | null = null;

  constructor(
    private readonly parent: Object3D,
    private readonly depthTest: boolean,
    /** Rows with a higher number are drawn later. */
    private readonly first = FIRST,
  ) {}

  get isUsed(): boolean {
    return this.used > 0;
  }

  begin(): void {
    this.used = 0;
    this.order = this.first;
    this.current = null;
  }

  push(quad: Quad): void {
    if (this.current?.push(quad)) return;
    this.current = this.next();
    this.current.push(quad);
  }

  /** Something else is drawn here: returns its place in the order. */
  pause(): number {
    this.current = null;
    return (this.order += 1);
  }

  finish(): void {
    for (let i = 0; i < this.used; i += 1) this.batches[i]!.finish();
    for (let i = this.used; i < this.batches.length; i += 1) this.batches[i]!.mesh.visible = false;
  }

  dispose(): void {
    for (const batch of this.batches) batch.dispose();
    this.batches.length = 0;
  }

  private next(): QuadBatch {
    let batch = this.batches[this.used];
    if (!batch) {
      batch = new QuadBatch(64, this.depthTest);
      this.batches.push(batch);
      this.parent.add(batch.mesh);
    }
    this.used += 1;
    batch.clear();
    batch.mesh.renderOrder = this.order += 1;
    return batch;
  }
}
