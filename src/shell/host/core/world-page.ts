import type { RoomRecord } from '../../../model/room';

interface Visitor {
  uid: string;
  language: string;
  ios: boolean;
}

export interface WorldPage {
  address: string;
  webGl: boolean;
}

const filled = (list: unknown) => Array.isArray(list) && list.length > 0;

/** Whether a room has anything that only the 3D page can show. */
function has3DContent({ background, backgroundPhoto, background3d, backgroundMap, ar }: RoomRecord): boolean {
  const first = background?.[0] as { photo?: unknown; model?: unknown } | undefined;
  return Boolean(
    first?.photo || first?.model || filled(backgroundPhoto) || filled(background3d) || backgroundMap || ar,
  );
}

export const showsIn3D = (room: RoomRecord) => room.view !== '2D' && has3DContent(room);

/** The page that shows a room. One page shows 2D and 3D rooms. */
export function worldPageOf(room: RoomRecord, { uid, language, ios }: Visitor): WorldPage {
  const page = (name: string, query: Record<string, string>) => `/${name}.html?${new URLSearchParams(query)}`;
  if (ios && room.ios) return { address: page('gamephoto', { uid, room: room.ios }), webGl: false };
  if (room.view === 'RACE')
    return { address: page('gamerace', { uid, room: room.id, lg: language }), webGl: false };
  return {
    address: page('gamephoto', { room: room.id }),
    webGl: showsIn3D(room),
  };
}
