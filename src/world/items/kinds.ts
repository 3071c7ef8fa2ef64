import type { ItemDocument } from '../../model/item';
import type { Client } from '../client/client';
import type { ItemEntity } from './item-entity';
import type { RoomModels } from './room-models';

export type Thing = ItemEntity;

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

/** What gives off particles and has a look besides is an ordinary thing: without one it is nothing but particles. */
export const kindShown = ({ kind = '', model, fbx, text }: ItemDocument): string =>
  kind === 'particle' && (model || fbx || text) ? '' : kind;
