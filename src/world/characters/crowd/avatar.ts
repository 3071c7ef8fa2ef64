import { Group, type Object3D } from 'three';
import { hipsHeight } from '../body/motion';
import type { Stage } from './costume';
import { lightMesh, readLook, type Look } from './look';
import { loadModel } from '../../rooms/model-loader';
import { pause } from '../../client/pause';

const DETAILS = ['near', 'far'] as const;
/** A file that doesn't come is asked for again after so many milliseconds. */
const PAUSES = [1000, 4000];
/** Nobody's hips are higher up, in metres. */
const TALLEST = 5;
export type Detail = (typeof DETAILS)[number];

/** How somebody looks, from near and from afar. Each of the two is fetched when it is first needed. */
export class Avatar {
  /** How many people wear it. */
  worn = 0;
  /** Neither look could be had. */
  failed = false;
  private readonly looks: Partial<Record<Detail, Look>> = {};
  private readonly asked = new Set<Detail>();
  private readonly loads: Partial<Record<Detail, Promise<void>>> = {};
  private readonly lacks = new Set<Detail>();

  constructor(
    private readonly addresses: Record<Detail, string>,
    private readonly stage: Stage,
  ) {}

  /** The look that was asked for, or the other one while that is under way. */
  look(detail: Detail): Look | undefined {
    if (!this.asked.has(detail)) this.loads[detail] = this.load(detail);
    return this.looks[detail] ?? this.looks.near ?? this.looks.far;
  }

  /** Until it has this look, or has given up. */
  async fetch(detail: Detail): Promise<void> {
    this.look(detail);
    await this.loads[detail];
  }

  /** It has this look, or will never have it. */
  has(detail: Detail): boolean {
    return (
      this.looks[detail] !== undefined ||
      this.addresses.near === this.addresses.far ||
      this.failed ||
      this.lacks.has(detail)
    );
  }

  get address(): string {
    return this.addresses.near;
  }

  /** How many drawings it takes to show it whole. */
  get drawings(): number {
    return this.looks.near?.costumes.length ?? 1;
  }

  dispose(): void {
    for (const detail of DETAILS) {
      const { costumes = [], plain = [], garments } = this.looks[detail] ?? {};
      for (const costume of new Set([...costumes, ...plain])) costume.dispose();
      garments?.dispose();
      delete this.looks[detail];
    }
    this.asked.clear();
  }

  private async load(detail: Detail): Promise<void> {
    const address = this.addresses[detail];
    for (const one of DETAILS) if (this.addresses[one] === address) this.asked.add(one);
    try {
      const model = await patiently(() => loadModel(address));
      if (!model.parser) model.scene = inMetres(model.scene);
      const light = this.addresses.far === this.addresses.near ? await lightMesh(model) : undefined;
      if (!this.asked.has(detail)) return;
      this.looks[light ? 'near' : detail] = readLook(model.scene, this.stage);
      if (light) this.looks.far = readLook(model.scene, this.stage, [light]);
    } catch (error) {
      console.warn(`The figure ${address} can't be shown.`, error);
      this.lacks.add(detail);
      this.failed = !this.looks.near && !this.looks.far;
    }
  }
}

/** Files of the other kind mostly count in centimetres. */
function inMetres(model: Object3D): Object3D {
  if (hipsHeight(model) > TALLEST) model.scale.multiplyScalar(0.01);
  return new Group().add(model);
}

async function patiently<T>(load: () => Promise<T>): Promise<T> {
  for (const time of PAUSES) {
    try {
      return await load();
    } catch {
      await pause(time);
    }
  }
  return load();
}
