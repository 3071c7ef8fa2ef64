import { LOD, type Object3D } from 'three';

/** Shapes that a model brings in two qualities: near one sees the fine one, further away the rough one. */
export class Details {
  private readonly pairs = new Map<string, LOD>();
  private readonly replaced: Object3D[] = [];

  take(leaf: Object3D, { key, distance }: { key: string; distance: number }): void {
    let pair = this.pairs.get(key);
    if (!pair) this.pairs.set(key, (pair = new LOD()));
    const copy = leaf.clone();
    leaf.matrixWorld.decompose(pair.position, copy.quaternion, copy.scale);
    copy.position.set(0, 0, 0);
    pair.addLevel(copy, distance);
    this.replaced.push(leaf);
  }

  /** Puts the pairs in the place of the single shapes. */
  settle(scene: Object3D): void {
    for (const leaf of this.replaced) leaf.removeFromParent();
    for (const pair of this.pairs.values()) scene.add(pair);
  }
}
