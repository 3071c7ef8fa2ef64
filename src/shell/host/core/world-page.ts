import { viewOf, type RoomRecord } from '../../../model/room';

interface Visitor {
  uid: string;
  language: string;
  ios: boolean;
  /** Asks for the page for headsets. */
  vr: boolean;
}

export interface WorldPage {
  address: string;
  webGl: boolean;
}

/** The page that shows a room. One page shows 2D and 3D rooms. */
export function worldPageOf(room: RoomRecord, { uid, language, ios, vr }: Visitor): WorldPage {
  const page = (name: string, query: Record<string, string>) => `/${name}.html?${new URLSearchParams(query)}`;
  if (ios && room.ios) return { address: page('gamephoto', { uid, room: room.ios }), webGl: false };
  if (room.view === 'RACE')
    return { address: page('gamerace', { uid, room: room.id, lg: language }), webGl: false };
  return {
    address: page(vr ? 'gamevr' : 'gamephoto', { room: room.id }),
    webGl: viewOf(room) !== 'flat',
  };
}
