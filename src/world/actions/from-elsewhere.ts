import { roomAddress } from '../../backend/entrance';
import type { ActionParam, ItemAction } from '../../model/actions';
import { paramElsewhere, showsFromElsewhere } from '../../model/elsewhere';
import type { RoomRecord } from '../../model/room';
import type { Client } from '../client/client';
import { request } from '../entry/request';

/** The records of other rooms, each asked for once by whichever thing first needs it. */
const rooms = new WeakMap<Client, Map<string, Promise<RoomRecord>>>();

/**
 * The parameters of an action whose media were chosen from another room, with those media's addresses. Undefined for all
 * other actions, which needn't wait.
 */
export function fromElsewhere(client: Client, action: ItemAction): Promise<ActionParam> | undefined {
  if (!showsFromElsewhere(action, client.room)) return undefined;
  const { kind, param } = action;
  const id = String(param.room);
  const known = rooms.get(client) ?? new Map<string, Promise<RoomRecord>>();
  rooms.set(client, known);
  const room = known.get(id) ?? request<RoomRecord>(roomAddress(client.page.config, id), []);
  known.set(id, room);
  return room.then(
    (lists) => paramElsewhere(kind, param, lists),
    () => {
      known.delete(id);
      return param;
    },
  );
}
