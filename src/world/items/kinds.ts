import type { Entity } from '../../engine/core';
import type { ItemDocument } from '../../model/item';
import type { Triggerable } from '../actions';
import type { Client } from '../client/client';
import type { RoomModels } from './room-models';

/** What stands in a room for an item record. */
export interface Thing extends Entity, Omit<Triggerable, 'rotation'> {
  readonly dbObject: ItemDocument;
  /** Whether a click does anything. */
  readonly isUseful: boolean;
  /** Takes the record's present state. */
  updateItemFromDb(record: ItemDocument): void;
}

export type MakeThing = (client: Client, models: RoomModels, record: ItemDocument) => Thing;

/** By the record's `kind`. A kind with null isn't shown: markers are seen through a camera only. */
const makers = new Map<string, MakeThing | null>([['AR', null]]);

/** Says what stands for items of a kind. */
export function defineItemKind(kind: string, make: MakeThing): void {
  if (makers.get(kind)) throw new Error(`Items of the kind "${kind}" are already defined.`);
  makers.set(kind, make);
}

/** Kinds that nobody has defined are ordinary things. */
export const makerOf = (kind = ''): MakeThing | null | undefined => makers.get(kind);
