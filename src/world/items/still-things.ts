import { Group, type LOD, type Material, type Mesh, type Object3D } from 'three';
import type { Vector } from '../../engine/core';
import { Copies, likenessOf, Together } from '../../engine/render';
import type { Client } from '../client/client';
import type { End, WorldPart } from '../client/part';
import type { ItemEntity } from './item-entity';

/** From so many on, copies of one shape are drawn as such. */
const ENOUGH = 6;
/** Those within so many metres of each other: what lies behind the viewer is left out as a whole. */
const CELL = 16;
/** Other shapes of more points are a matter for the graphics card, and would be there twice. */
const LARGE = 8000;
/** Milliseconds between two looks for more. What has not moved meanwhile is still. */
const EVERY = 400;

/** Each of them is looked at in every so many pictures, but for those that are gone. */
const TURNS = 3;

/** Milliseconds that one may work, and then leaves to others. */
const WORK = 2;

/** Where it stands, how it is turned, and how large it is. */
type Place = readonly [Vector, Vector, Vector];

/** Copies of one shape in one corner of the room, or shapes of one look. */
interface Flock {
  readonly drawn: Copies | Together;
  /** The graphics card knows how to draw it. */
  isReady: boolean;
}

interface Part {
  readonly mesh: Mesh;
  readonly material: Mesh['material'];
  /** With which others it may be drawn. */
  readonly copy: string;
  readonly look: string;
}

interface Member {
  readonly thing: ItemEntity;
  readonly object: Object3D;
  readonly parts: readonly Part[];
  readonly place: Place;
  /** What draws each part now, and its number there. */
  drawings: readonly (readonly [Flock['drawn'], number])[];
}

/** A room full of things that stand still costs little more than one of them: shapes of one look are drawn in one go. */
export const stillPart: WorldPart = {
  name: 'still',
  views: ['deep'],
  enter: (client) => new StillThings(client).end,
};

/** Things belong to the scene while others show their shapes: nothing here is drawn, or looked through for what has moved. */
class Aside extends Group {
  override visible = false;
  override updateMatrixWorld(): void {}
}

/**
 * Takes things that stand still out of the picture, one by one, and draws their shapes together in their stead. The
 * things themselves stay what pointers and walkers meet. Whatever moves, looks different or carries something is itself
 * again.
 */
class StillThings {
  readonly end: End;
  private readonly aside = new Aside();
  private readonly flocks = new Map<string, Flock>();
  private readonly members = new Map<ItemEntity, Member>();
  /** Where the others stood at the last look. */
  private readonly places = new WeakMap<ItemEntity, Place>();
  private lookedAt = Infinity;
  private turn = 0;
  private isOver = false;

  constructor(private readonly client: Client) {
    const { engine, display, mainScene } = client;
    mainScene.model()!.add(this.aside);
    // Entering has enough to do.
    const settled = client.once('settled', () => (this.lookedAt = engine.time));
    // Nobody tells later who moved while the world was out of sight.
    const stepped = engine.on('stepped', () => this.freeMoved());
    const drawing = display.on('drawing', (viewport) => {
      if (viewport === client.vp1) this.step(engine.time);
    });
    this.end = () => {
      this.isOver = true;
      client.off(settled);
      engine.off(stepped);
      display.off(drawing);
      for (const member of [...this.members.values()]) this.free(member);
      this.aside.removeFromParent();
      for (const { drawn } of this.flocks.values()) {
        drawn.removeFromParent();
        drawn.material.dispose();
        if (drawn instanceof Copies) drawn.dispose();
        else drawn.geometry.dispose();
      }
    };
  }

  private freeMoved(): void {
    for (const entity of this.client.engine.moved) {
      const member = this.members.get(entity as ItemEntity);
      if (member && !stands(member)) this.free(member);
    }
  }

  private step(time: number): void {
    let turn = (this.turn += 1);
    for (const member of this.members.values()) {
      turn += 1;
      if (member.thing.destroyed || (turn % TURNS === 0 && looksOtherwise(member))) this.free(member);
    }
    if (time - this.lookedAt < EVERY) return;
    this.lookedAt = time;
    this.gather();
  }

  /** Puts what stands still to others like it. */
  private gather(): void {
    const found: Member[] = [];
    const counts = new Map<string, number>();
    for (const thing of this.client.things.all) {
      if (this.members.has(thing)) continue;
      const before = this.places.get(thing);
      const isStill = before && standsAt(thing, before);
      if (!isStill) this.places.set(thing, placeOf(thing));
      const member = isStill ? read(thing, before) : undefined;
      if (!member) continue;
      found.push(member);
      for (const { copy, look } of member.parts)
        for (const key of [copy, look]) counts.set(key, (counts.get(key) ?? 0) + 1);
    }
    const since = performance.now();
    const isMany = (key: string, enough: number) => this.flocks.has(key) || counts.get(key)! >= enough;
    for (const member of found) {
      const keys = member.parts.map(({ mesh: { geometry }, copy, look }) => {
        if (isMany(copy, ENOUGH)) return copy;
        return isMany(look, 2) && geometry.getAttribute('position').count < LARGE ? look : undefined;
      });
      // Copies take no time. The others are still there at the next look.
      const isQuick = keys.every((key, i) => key === member.parts[i]!.copy);
      if (!isQuick && performance.now() - since > WORK) continue;
      if (keys.every((key) => key !== undefined)) this.take(member, keys);
    }
  }

  /** The first of their kind wait until the graphics card knows how to draw them together. */
  private take(member: Member, keys: readonly string[]): void {
    const { thing, object, parts } = member;
    const flocks = parts.map((part, i) => this.flockFor(keys[i]!, part));
    if (!flocks.every(({ isReady }) => isReady)) return;
    member.drawings = parts.map(({ mesh: { geometry, matrixWorld } }, i) => {
      const { drawn } = flocks[i]!;
      return [drawn, drawn.join(geometry, matrixWorld)];
    });
    this.members.set(thing, member);
    this.aside.add(object);
  }

  private flockFor(key: string, { mesh: { geometry }, material, copy }: Part): Flock {
    const known = this.flocks.get(key);
    if (known) return known;
    const { display, mainScene } = this.client;
    const look = (material as Material).clone();
    const drawn = key === copy ? new Copies(look, geometry) : new Together(look, [geometry]);
    const flock = { drawn, isReady: false };
    this.flocks.set(key, flock);
    void display.prepare(drawn).then(() => {
      if (this.isOver) return;
      flock.isReady = true;
      mainScene.model()!.add(drawn);
    });
    return flock;
  }

  private free({ thing, object, drawings }: Member): void {
    this.members.delete(thing);
    for (const [drawn, id] of drawings) drawn.leave(id);
    if (!thing.destroyed && thing.model() === object) thing.parent?.model()?.add(object);
    // What left with its thing, or gave way to another model, was looked for where it no longer was.
    else object.removeFromParent();
  }
}

/** A thing whose model is plain shapes, each of one solid material. */
function read(thing: ItemEntity, place: Place): Member | undefined {
  const object = thing.model();
  const { model, fbx } = thing.dbObject;
  if (!object?.visible || !(model || fbx) || object.animations.length || carries(thing)) return undefined;
  const { x, y } = thing.translation;
  const cell = `${Math.floor(x / CELL)} ${Math.floor(y / CELL)}`;
  const parts: Part[] = [];
  let isPlain = true;
  object.updateWorldMatrix(true, true);
  object.traverse((node) => {
    // It looks different from afar.
    if ((node as Partial<LOD>).isLOD) isPlain = false;
    const mesh = node as Mesh;
    if (!isPlain || !mesh.isMesh) return;
    const { material, geometry, visible, layers, children } = mesh;
    const look = visible && layers.mask === 1 && !children.length ? likenessOf(mesh) : undefined;
    if (look) parts.push({ mesh, material, look, copy: `${geometry.id} ${look} ${cell}` });
    else isPlain = false;
  });
  return isPlain && parts.length ? { thing, object, parts, place, drawings: [] } : undefined;
}

/** Something hangs on it that is drawn where it is. */
const carries = ({ children }: ItemEntity) => children.some((child) => child.model());

const stands = ({ thing, object, place }: Member) => thing.model() === object && standsAt(thing, place);

/** A shine lies around what the pointer is on. */
function looksOtherwise({ thing, object, parts }: Member): boolean {
  if (!object.visible || (thing.children.length > 0 && carries(thing))) return true;
  for (let i = 0; i < parts.length; i += 1) {
    const { mesh, material } = parts[i]!;
    if (mesh.material !== material || !mesh.visible || mesh.children.length > 0) return true;
  }
  return false;
}

function placeOf({ translation, rotation, scale }: ItemEntity): Place {
  return [{ ...translation }, { ...rotation }, { ...scale }];
}

const isAt = (one: Readonly<Vector>, other: Readonly<Vector>) =>
  one.x === other.x && one.y === other.y && one.z === other.z;

const standsAt = ({ translation, rotation, scale }: ItemEntity, place: Place) =>
  isAt(translation, place[0]) && isAt(rotation, place[1]) && isAt(scale, place[2]);
