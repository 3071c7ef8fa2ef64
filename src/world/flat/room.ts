import type { DeliveredRoom } from '../../model/room';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { showScenery } from './scenery';
import { FlatStage } from './stage';

/** One concern of a flat room. What it sets up it takes back in the end it returns. */
export type FlatPart = (
  client: Client,
  stage: FlatStage,
  room: DeliveredRoom,
) => End | void | Promise<End | void>;

/** In the order in which they are set up. A failing one leaves the others alone. */
const parts: readonly FlatPart[] = [showScenery];

export async function enterFlatRoom(client: Client, room: DeliveredRoom): Promise<End> {
  const stage = new FlatStage(client, room);
  client.flat = stage;
  const ends: End[] = [];
  for (const part of parts) {
    try {
      ends.push((await part(client, stage, room)) ?? (() => undefined));
    } catch (error) {
      console.error(`"${part.name}" could not enter the room.`, error);
    }
  }
  return () => {
    for (const end of ends.reverse()) end();
    client.flat = undefined;
    stage.release();
  };
}
