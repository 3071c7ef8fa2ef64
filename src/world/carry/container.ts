import type { ItemDocument } from '../../model/item';
import type { Client } from '../client/client';
import type { ItemEntity } from '../items/item-entity';
import { storedList } from '../actions/stored-list';

/** A thing that was let go over a container belongs into it: the shell puts it there. */
export function offerToContainer({ things, postMessage }: Client, thing: ItemEntity): void {
  const containers = [...things.all].filter((one) => one !== thing && containerParam(one));
  const container = containers.find((one) => covers(one, thing));
  if (!container) return;
  const param: ItemDocument = { ...thing.dbObject };
  postMessage('addToContainer', {
    param,
    container: { objectId: container.objectId, param: containerParam(container)! },
  });
}

const containerParam = ({ triggers }: ItemEntity) =>
  storedList(triggers, 'onClick').find(({ kind }) => kind === 'container')?.param;

/** Half of what it is wide and deep, around its middle; small ones have room for a hand all the same. */
function covers({ place, dbObject: { dimension } }: ItemEntity, { place: at }: ItemEntity): boolean {
  const half = (size = 0) => Math.max(0.3, size / 2);
  return Math.abs(at.x - place.x) <= half(dimension?.x) && Math.abs(at.y - place.y) <= half(dimension?.y);
}
