import type { RoomRecord } from './record';

/** Rooms of before people could be counted say nothing. */
const USUAL = 40;

/** How many people meet in each channel of a room's spaces. Only a stored 0 means that one is alone there. */
export const placesIn = ({ multiplayer = USUAL }: Pick<RoomRecord, 'multiplayer'>): number => multiplayer;
