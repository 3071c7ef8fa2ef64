import type { UserStatus } from '../../bridge/to-world';
import { clipOf, WORK } from '../characters/signs';
import type { Client } from '../client/client';
import type { Seat } from '../client/ground';
import { besideOthers } from '../entry/beside';

/** A seat that an item names is known by its place. */
const SEAT_REACH = 1.5;

/** What the buttons and dialogs around the world do with the view and the own figure. */
export function takeShellControls({ inbox, view, pose, visit }: Client): void {
  inbox.take('zoomin', () => view.zoomBy(0.9));
  inbox.take('zoomout', () => view.zoomBy(1.1));
  inbox.take('panCamera', () => {
    view.panning = !view.panning;
    view.pan = { x: 0, y: 0 };
  });

  inbox.take('updateUserStatus', (client, message) => {
    // A change of the profile comes without parameters, its fields beside the kind.
    const said: UserStatus = 'params' in message ? message.params : message;
    // Whoever fights with a material is at work.
    const status = said.state === 'fight' ? { ...said, state: WORK } : said;
    if (!status.uid || status.uid === client.uid) apply(client, status);
    tellOthers(client, status);
  });
  inbox.take('sit', (client, { item: { x, y } }) => {
    const away = (seat: Seat) => Math.hypot(seat.x - x, seat.y - y);
    const [seat] = [...client.ground.seats].sort((a, b) => away(a) - away(b));
    if (seat && away(seat) < SEAT_REACH) client.walk?.move(seat, seat);
    // In rooms of tiles the legs know the seats.
    else if (client.flat) client.walk?.move({ x, y, z: 0 });
  });

  function apply(client: Client, { location, state }: UserStatus): void {
    if (location) {
      const { x, y, z = pose.at.z, space, yaw } = location;
      if (space !== undefined) visit.mySpace = space;
      const spot = besideOthers(client, { x: Number(x), y: Number(y), z: Number(z) });
      if (yaw && !client.flat) pose.yaw = client.view.cameraAngleX = yaw;
      pose.jump(spot.x, spot.y, spot.z);
    }
    if (state) client.walk?.act(state);
  }
}

/** By which sign others see what the body does, until that ends. */
const SHOWN: Partial<Record<string, string>> = { dance: 'laughclosed', [WORK]: WORK };

/** The game server shows signs and news of the profile; a dance is a sign. Where people are is told by presence. */
function tellOthers(
  { game, people }: Client,
  { state, action, keepit, speech, ...status }: UserStatus,
): void {
  const { avatar, profile_picture, full_name, room } = status;
  // How loud the room has somebody, the game server reads in the room's record.
  const volume = room === undefined ? status.volume : undefined;
  // What the body does ends with another state. That somebody is muted or has the camera on doesn't.
  const ends = state && people.self && clipOf(people.self) ? 'empty' : action;
  const shown = state && SHOWN[state];
  const news = {
    action: shown ?? ends,
    keepit: keepit ?? shown !== undefined,
    speech,
    volume,
    avatar,
    profile_picture,
    full_name,
  };
  const told = Object.entries(news).filter(([, value]) => value);
  if (told.length) game?.send('updateUserStatus', Object.fromEntries(told));
}
