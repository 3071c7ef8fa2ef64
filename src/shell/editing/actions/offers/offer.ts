import type { Stores } from '../../../../backend/stores';
import type { OfferKind, Values } from '../../../../model/actions/fields/field';
import type { MediaPack, RoomRecord } from '../../../../model/room';
import type { AppDataService } from '../../../services/app-data.service';

/** Something that a form can choose. */
export interface Offer {
  value: string | number;
  name: string;
  picture?: string;
  /** Its sound or film, to try it before choosing. */
  plays?: { as: 'audio' | 'video'; address: string };
  /** Other texts by which older actions name it. */
  also?: readonly (string | undefined)[];
  /** What choosing it writes, where that is more than its value. */
  sets?: Values;
}

/** Where offers come from. */
export interface Desk {
  state: Pick<AppDataService, 'company' | 'event' | 'grounds' | 'instagramUser' | 'room'>;
  backend: Stores;
  /** Rooms whose media and things the user may take. */
  rooms: readonly RoomRecord[];
}

export type ReadOffers = (desk: Desk, values: Values, pack?: MediaPack) => Offer[] | Promise<Offer[]>;
export type Catalogue = Partial<Record<OfferKind, ReadOffers>>;

/** The room whose lists are offered: the one that the action names, or the one the user is in. */
export function sourceRoom(
  { rooms, state }: Pick<Desk, 'rooms' | 'state'>,
  { room }: Values,
): RoomRecord | undefined {
  // The present room may have changed since the others were read.
  if (String(room) === String(state.room?.id)) return state.room;
  return rooms.find(({ id }) => String(id) === String(room)) ?? state.room;
}

export function isChosen({ value, also = [] }: Offer, chosen: unknown): boolean {
  if (chosen === undefined || chosen === null || chosen === '') return false;
  return [value, ...also].some((name) => name !== undefined && String(name) === String(chosen));
}
