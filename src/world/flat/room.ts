import type { DeliveredRoom } from '../../model/room';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { showBlows } from './blows';
import { controlUser } from './control/control-part';
import { fight } from './fight';
import { FlatGround } from './ground';
import { showThings } from './items/items-part';
import { editRoom } from './painting/editing';
import { paintGrids } from './painting/painting-part';
import { placeThings } from './painting/placing';
import { showPeople } from './people/people-part';
import { showScenery } from './scenery/scenery-part';
import { FlatStage } from './stage';
import { watchZones } from './zones-part';

/** One concern of a flat room. What it sets up it takes back in the end it returns. */
export type FlatPart = (
  client: Client,
  stage: FlatStage,
  room: DeliveredRoom,
) => End | void | Promise<End | void>;

/** In the order in which they are set up. A failing one leaves the others alone. */
const parts: readonly FlatPart[] = [
  showScenery,
  paintGrids,
  editRoom,
  placeThings,
  watchZones,
  controlUser,
  showPeople,
  showThings,
  fight,
  showBlows,
];

export async function enterFlatRoom(client: Client, room: DeliveredRoom): Promise<End> {
  const stage = new FlatStage(client, room);
  const end = () => stage.release();
  // The user may go on before everything is ready.
  const left = client.once('leaving', end);
  client.flat = stage;
  client.ground = new FlatGround(stage.foreground, room, () => client.visit.mySpace);
  for (const part of parts) {
    if (client.flat !== stage) break;
    try {
      const putAway = await part(client, stage, room);
      if (putAway) stage.keep(putAway);
    } catch (error) {
      console.error(`"${part.name}" could not enter the room.`, error);
    }
  }
  client.off(left);
  return end;
}
