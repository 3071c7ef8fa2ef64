import { Group, type Object3D } from 'three';
import type { Entity } from '../../engine/core';
import type { ActionKind, ParamOf } from '../../model/actions';
import { hasLook } from '../../model/item';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { defineNear, type NearAction, type NearTarget } from './registry';

/** What a thing is, wherever people are. `shape` is its model or picture, once it has one. */
export type Make<Kind extends ActionKind> = (
  param: ParamOf<Kind>,
  client: Client,
  target: NearTarget,
  shape: NonNullable<ReturnType<Entity['model']>>,
) => End | void;

interface Made {
  key: string;
  end: End;
}

/** Says what an action makes of its thing for as long as the thing's record holds it, near or far. */
export function defineLasting<Kind extends ActionKind>(
  kind: Kind,
  make: Make<Kind>,
  /** What it does besides, for those who are near. */
  near?: (param: ParamOf<Kind>, client: Client, target: NearTarget) => NearAction | undefined,
): void {
  const made = new WeakMap<NearTarget, Made>();
  defineNear(kind, (param, client, target) => {
    const key = lookOf(target, param);
    if (made.get(target)?.key !== key) {
      made.get(target)?.end();
      const end = whileItStands(client, target, kind, (shape) => make(param, client, target, shape));
      made.set(target, { key, end });
    }
    return near?.(param, client, target) ?? { enter: () => undefined, leave: () => undefined };
  });
}

/** A thing that looks the same and stands where it stood keeps what was made of it. */
function lookOf({ dbObject }: NearTarget, param: unknown): string {
  const { position, rotation, scale, dimension, model, fbx, thumbnail, text, space } = dbObject ?? {};
  return JSON.stringify([param, position, rotation, scale, dimension, model, fbx, thumbnail, text, space]);
}

/** Stands for a thing without a look, which has nothing in the room that something could hang on. */
function emptyAt({ translation, rotation }: NearTarget): Object3D {
  const empty = new Group();
  empty.position.copy(translation);
  empty.rotation.set(rotation.x, rotation.y, rotation.z);
  empty.updateMatrixWorld();
  return empty;
}

/** Begins when there is something to see of the thing, and ends with it, or when its record no longer asks for it. */
function whileItStands(
  { engine, things }: Client,
  target: NearTarget,
  kind: ActionKind,
  begin: (shape: NonNullable<ReturnType<Entity['model']>>) => End | void,
): End {
  let takeBack: End | void;
  const waiting = engine.on('stepped', () => {
    const shape = target.model() ?? (hasLook(target.dbObject ?? {}) ? undefined : emptyAt(target));
    if (!shape) return;
    engine.off(waiting);
    takeBack = begin(shape);
  });
  const end = () => {
    engine.off(waiting);
    things.off(changed);
    takeBack?.();
    takeBack = undefined;
  };
  const changed = things.on('changed', () => {
    if (!target.triggers.onClose?.some((action) => action.kind === kind)) end();
  });
  target.keep(end);
  return end;
}
