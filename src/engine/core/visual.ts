import type { Entity } from './entity';

/** All the core ever does with a 3D object. The 3D library's own objects fit. */
export interface ObjectLike {
  visible: boolean;
  parent: unknown;
  readonly position: { set(x: number, y: number, z: number): unknown };
  readonly rotation: { set(x: number, y: number, z: number): unknown };
  readonly scale: { set(x: number, y: number, z: number): unknown };
  add(child: ObjectLike): unknown;
  remove(child: ObjectLike): unknown;
}

/**
 * The drawing side names its real types here by declaration merging (see render/types.ts), so that a page
 * gets the 3D library's type from `entity.model()` while the server compiles without that library.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface VisualTypes {}

type Named<K extends string, Fallback> = VisualTypes extends { [key in K]: infer T } ? T : Fallback;

export type VisualObject = Named<'object', ObjectLike>;
export type VisualGeometry = Named<'geometry', object>;
export type VisualMaterial = Named<'material', object>;

/** Makes 3D objects for entities. The renderer brings it; on a server entities have none. */
export interface ObjectMaker {
  mesh(geometry: VisualGeometry, material: VisualMaterial | null): VisualObject;
  group(): VisualObject;
  scene(): VisualObject;
  camera(flat: boolean): VisualObject;
}

let maker: ObjectMaker | null = null;

export const objectMaker = (): ObjectMaker | null => maker;

/** For entities made from now on. */
export function setObjectMaker(next: ObjectMaker | null): void {
  maker = next;
}

const owners = new WeakMap<object, Entity>();

export function setOwner(object: VisualObject, entity: Entity | null): void {
  if (entity) owners.set(object, entity);
  else owners.delete(object);
}

/** The entity that a 3D object, or a part of its model, belongs to: what a ray hit. */
export function entityOf(object: unknown): Entity | null {
  for (let at = object as ObjectLike | null; at; at = at.parent as ObjectLike | null) {
    const owner = owners.get(at);
    if (owner) return owner;
  }
  return null;
}

/** The object tree follows the entity tree wherever both ends have an object. */
export function linkObject(parent: VisualObject, child: VisualObject): void {
  parent.add(child);
}

export function unlinkObject(parent: VisualObject, child: VisualObject): void {
  if (child.parent === parent) parent.remove(child);
}
