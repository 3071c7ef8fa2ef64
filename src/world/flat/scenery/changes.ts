import type { ToWorldMessage } from '../../../bridge/messages';
import type { DeliveredRoom, RoomRecord } from '../../../model/room';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';
import { roomAddress } from '../../../backend/entrance';
import { wallsOf } from '../../../game/ground';
import { request } from '../../entry/request';
import type { FlatStage } from '../stage';

/** Takes what the room's editors try out in the shell. They store it there; here it is only shown. */
export function takeChanges(
  client: Client,
  stage: FlatStage,
  room: DeliveredRoom,
  show: () => Promise<void>,
): End {
  const { inbox, visit } = client;
  stage.on('shifted', () => void show());
  const stored = visit.on('edited', ({ background2d, background, shift }) => {
    if (background2d || background || shift) void show();
  });
  const ends = [
    inbox.take('addBackground', (_client, added) => {
      // Spheres belong to rooms of panoramas.
      if (!('background' in added)) return;
      addBackground(room, added);
      void show();
    }),
    inbox.take('updateBackground', (_client, change) => {
      if (change.data === false)
        reload(client, stage, room)
          .then(show)
          .catch((error: unknown) => console.warn('The room’s new pictures could not be had.', error));
      else {
        changeBackground(room, change);
        void show();
      }
    }),
  ];
  return () => {
    visit.off(stored);
    ends.forEach((end) => end());
  };
}

type Scenery = Pick<RoomRecord, 'background' | 'background2d' | 'spaces' | 'textures'>;

export function addBackground(
  room: Scenery,
  { x, y, background }: { x: number; y: number; background: string },
): void {
  if (room.background2d?.length) room.background2d.push({ bg: background, x, y });
  else listed(room).push({ img: background, x, y });
}

/** Another place or picture for one of the backgrounds, or other bounds for a space. */
export function changeBackground(
  room: Scenery,
  { data, ...older }: Pick<ToWorldMessage<'updateBackground'>, 'background' | 'data' | 'idx' | 'x' | 'y'>,
): void {
  const change = data || older;
  const idx = change.idx ?? older.idx;
  // After a save the editor only says that its preview ends.
  if (idx === null || (idx === undefined && data)) return;
  const place = Number(idx) || 0;
  if ('x0' in change) {
    room.spaces = (room.spaces ?? []).with(place, change);
    return;
  }
  const { x = 0, y = 0 } = change;
  const { background } = older;
  const entry = room.background2d?.length ? room.background2d[place] : listed(room)[place];
  if (!entry) return;
  Object.assign(entry, { x, y });
  if (background) Object.assign(entry, 'bg' in entry ? { bg: background } : { img: background });
}

/** The older list of backgrounds. A room with a single picture gets one that holds it. */
function listed(room: Scenery): NonNullable<RoomRecord['background']> {
  const single = room.textures?.background;
  if (!room.background?.length) room.background = single ? [{ img: single, x: 0, y: 0 }] : [];
  return room.background;
}

/** Pictures and walls have come into the record all at once. */
async function reload(client: Client, stage: FlatStage, room: DeliveredRoom): Promise<void> {
  const { background, collisions } = await request<RoomRecord>(roomAddress(client.page.config, room.id));
  Object.assign(room, { background, collisions });
  stage.walls.put('room', wallsOf(room));
}
