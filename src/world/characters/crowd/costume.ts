import {
  InstancedBufferGeometry,
  Mesh,
  type BufferGeometry,
  type Material,
  type MeshLambertMaterial,
  type Object3D,
  type Texture,
} from 'three';
import { keepBefore } from '../../panels/before';
import type { Afar } from './afar';
import { Instances } from './instances';
import { createSkinMaterial, type PosesUniform } from './skin-material';

/** A picture that nobody has seen for so many milliseconds needn't stay on the graphics card. */
const KEPT = 30_000;

/** Where models are drawn: what all costumes share, and the list of them. */
export interface Stage {
  readonly poses: PosesUniform;
  readonly costumes: Set<Costume>;
  /** Who stands further away is drawn here. */
  afar?: Afar;
}

/** One mesh of a model, drawn once for everybody who wears it. */
export class Costume {
  readonly mesh: Mesh<InstancedBufferGeometry, MeshLambertMaterial>;
  private readonly wearers: Instances;
  private readonly hasFace: boolean;

  constructor(
    geometry: BufferGeometry,
    material: Material,
    private readonly stage: Stage,
  ) {
    const instanced = new InstancedBufferGeometry();
    instanced.index = geometry.index;
    for (const [name, attribute] of Object.entries(geometry.attributes))
      instanced.setAttribute(name, attribute);
    this.wearers = new Instances(instanced, 'figure', 4);
    this.hasFace = 'mouth' in geometry.attributes;
    this.mesh = new Mesh(instanced, createSkinMaterial(material, stage.poses, this.hasFace));
    keepBefore(this.mesh);
    // The skin itself leads into the world.
    this.mesh.frustumCulled = false;
    this.mesh.matrixAutoUpdate = false;
    stage.costumes.add(this);
  }

  begin(): void {
    this.wearers.count = 0;
  }

  /** `place` is where the wearer's matrices begin. */
  push(place: number, solidity: number, sun: number, face: number): void {
    // Blinking that can't be seen needn't be sent to the graphics card.
    this.wearers.push(place, solidity, sun, this.hasFace ? face : 0);
  }

  finish(world: Object3D): void {
    this.wearers.send();
    this.mesh.visible = this.wearers.count > 0;
    if (this.mesh.parent !== world) world.add(this.mesh);
  }

  dispose(): void {
    this.stage.costumes.delete(this);
    this.stage.afar?.forget(this);
    this.mesh.removeFromParent();
    this.mesh.geometry.dispose();
    this.mesh.material.map?.dispose();
    this.mesh.material.dispose();
  }
}

/** The pictures of figures that are out of sight leave the graphics card, and come back with them. */
export class Skins {
  /** When each was seen last. */
  private readonly seen = new Map<Texture, number>();

  constructor(private readonly costumes: Iterable<Costume>) {}

  /** To be asked now and then. */
  tidy(now: number): void {
    const { seen } = this;
    for (const { mesh } of this.costumes)
      if (mesh.visible && mesh.material.map) seen.set(mesh.material.map, now);
    for (const [skin, last] of seen) {
      if (now - last < KEPT) continue;
      seen.delete(skin);
      skin.dispose();
    }
  }
}
