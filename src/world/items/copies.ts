import { InstancedMesh, type LOD, type Material, type Mesh, type Object3D, type SkinnedMesh } from 'three';
import type { Vector } from '../../engine/core';
import type { Client } from '../client/client';
import type { End, WorldPart } from '../client/part';
import type { ItemEntity } from './item-entity';

/** From so many on, copies of one shape are drawn together. */
const ENOUGH = 6;
/** Those within so many metres of each other: what lies behind the viewer is left out as a whole. */
const CELL = 16;
/** Milliseconds between two looks for more. What has not moved meanwhile is still. */
const EVERY = 400;

/** Where it stands, how it is turned, and how large it is. */
type Place = readonly [Vector, Vector, Vector];

/** Copies of one shape in one corner of the room. */
interface Flock {
  readonly members: Map<Member, Mesh>;
  drawn?: InstancedMesh;
  isStale: boolean;
}

interface Member {
  readonly thing: ItemEntity;
  readonly object: Object3D;
  readonly parts: readonly Mesh[];
  readonly materials: readonly Mesh['material'][];
  readonly place: Place;
  readonly flocks: Flock[];
  visible: boolean;
}

/** A room full of the same chairs costs little more than one chair: their shapes are drawn in one go. */
export const copiesPart: WorldPart = {
  name: 'copies',
  views: ['deep'],
  enter: (client) => new Copies(client).end,
};

/**
 * Takes things that stand still out of the picture, one by one, and draws all copies of a shape in their stead. The
 * things themselves stay what pointers and walkers meet. Whatever moves, looks different or carries something is itself
 * again.
 */
class Copies {
  readonly end: End;
  private readonly flocks = new Map<string, Flock>();
  private readonly members = new Map<ItemEntity, Member>();
  /** Where the others stood at the last look. */
  private readonly places = new WeakMap<ItemEntity, Place>();
  private lookedAt = Infinity;

  constructor(private readonly client: Client) {
    const { engine, display } = client;
    // Entering has enough to do.
    const settled = client.once('settled', () => (this.lookedAt = engine.time));
    const drawing = display.on('drawing', (viewport) => {
      if (viewport === client.vp1) this.step(engine.time);
    });
    this.end = () => {
      client.off(settled);
      display.off(drawing);
      for (const member of [...this.members.values()]) this.free(member);
      for (const flock of this.flocks.values()) this.clear(flock);
    };
  }

  private step(time: number): void {
    for (const entity of this.client.engine.moved) {
      const member = this.members.get(entity as ItemEntity);
      if (member && !stands(member)) this.free(member);
    }
    for (const member of this.members.values()) {
      if (looksOtherwise(member)) this.free(member);
      else if (member.visible !== member.object.visible) {
        member.visible = member.object.visible;
        for (const flock of member.flocks) flock.isStale = true;
      }
    }
    if (time - this.lookedAt >= EVERY) {
      this.lookedAt = time;
      this.gather();
    }
    for (const flock of this.flocks.values()) if (flock.isStale) this.draw(flock);
  }

  /** Puts what stands still to others of its shape. */
  private gather(): void {
    const found: { member: Member; keys: string[] }[] = [];
    const counts = new Map<string, number>();
    for (const thing of this.client.things.all) {
      if (this.members.has(thing)) continue;
      const before = this.places.get(thing);
      const isStill = before && standsAt(thing, before);
      if (!isStill) this.places.set(thing, placeOf(thing));
      const member = isStill ? read(thing, before) : undefined;
      if (!member) continue;
      const keys = member.parts.map((part) => keyOf(part, thing));
      for (const key of keys)
        counts.set(key, (counts.get(key) ?? this.flocks.get(key)?.members.size ?? 0) + 1);
      found.push({ member, keys });
    }
    for (const { member, keys } of found)
      if (keys.every((key) => counts.get(key)! >= ENOUGH)) this.join(member, keys);
  }

  private join(member: Member, keys: readonly string[]): void {
    keys.forEach((key, i) => {
      let flock = this.flocks.get(key);
      if (!flock) this.flocks.set(key, (flock = { members: new Map(), isStale: true }));
      flock.members.set(member, member.parts[i]!);
      flock.isStale = true;
      member.flocks.push(flock);
    });
    this.members.set(member.thing, member);
    member.object.updateWorldMatrix(true, true);
    member.object.removeFromParent();
  }

  private free(member: Member): void {
    const { thing, object, flocks } = member;
    this.members.delete(thing);
    for (const flock of flocks) {
      flock.members.delete(member);
      flock.isStale = true;
    }
    if (!thing.destroyed && thing.model() === object) thing.parent?.model()?.add(object);
  }

  private draw(flock: Flock): void {
    flock.isStale = false;
    const shown = [...flock.members].filter(([{ visible }]) => visible).map(([, part]) => part);
    if (!flock.drawn || flock.drawn.instanceMatrix.count < shown.length) {
      this.clear(flock);
      const [first] = shown;
      if (!first) return;
      flock.drawn = new InstancedMesh(first.geometry, (first.material as Material).clone(), shown.length);
      flock.drawn.matrixAutoUpdate = false;
      this.client.mainScene.model()!.add(flock.drawn);
    }
    const { drawn } = flock;
    drawn.count = shown.length;
    shown.forEach((part, i) => drawn.setMatrixAt(i, part.matrixWorld));
    drawn.instanceMatrix.needsUpdate = true;
    if (shown.length) drawn.computeBoundingSphere();
  }

  /** The shape is the things' own. */
  private clear(flock: Flock): void {
    const { drawn } = flock;
    if (!drawn) return;
    drawn.removeFromParent();
    (drawn.material as Material).dispose();
    drawn.dispose();
    flock.drawn = undefined;
  }
}

/** A thing whose model is plain shapes, each of one solid material. */
function read(thing: ItemEntity, place: Place): Member | undefined {
  const object = thing.model();
  const { model, fbx } = thing.dbObject;
  if (!object || !(model || fbx) || object.animations.length || carries(thing)) return undefined;
  const parts: Mesh[] = [];
  let isPlain = true;
  object.traverse((node) => {
    // It looks different from afar.
    if ((node as Partial<LOD>).isLOD) isPlain = false;
    const mesh = node as Mesh;
    if (!mesh.isMesh) return;
    const { material } = mesh;
    isPlain &&=
      !(mesh as Partial<SkinnedMesh>).isSkinnedMesh &&
      !(mesh as Partial<InstancedMesh>).isInstancedMesh &&
      !Array.isArray(material) &&
      !material.transparent &&
      mesh.visible &&
      mesh.layers.mask === 1;
    parts.push(mesh);
  });
  if (!isPlain || !parts.length) return undefined;
  const materials = parts.map(({ material }) => material);
  return { thing, object, parts, materials, place, flocks: [], visible: object.visible };
}

/** Something hangs on it that is drawn where it is. */
const carries = ({ children }: ItemEntity) => children.some((child) => child.model());

const stands = ({ thing, object, place }: Member) => thing.model() === object && standsAt(thing, place);

/** Asked for each of them with every picture. */
const looksOtherwise = ({ thing, parts, materials }: Member) =>
  thing.destroyed || parts[0]!.material !== materials[0] || (thing.children.length > 0 && carries(thing));

function placeOf({ translation, rotation, scale }: ItemEntity): Place {
  return [{ ...translation }, { ...rotation }, { ...scale }];
}

const isAt = (one: Readonly<Vector>, other: Readonly<Vector>) =>
  one.x === other.x && one.y === other.y && one.z === other.z;

const standsAt = ({ translation, rotation, scale }: ItemEntity, place: Place) =>
  isAt(translation, place[0]) && isAt(rotation, place[1]) && isAt(scale, place[2]);

function keyOf({ geometry, material }: Mesh, { translation: { x, y } }: ItemEntity): string {
  return `${geometry.id} ${(material as Material).uuid} ${Math.floor(x / CELL)} ${Math.floor(y / CELL)}`;
}
