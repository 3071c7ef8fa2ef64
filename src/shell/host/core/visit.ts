import type { Arrival } from '../../../model/arrival';
import type { DeliveredRoom } from '../../../model/room';
import type { Host } from './host';

/** A user's stay in one room. What belongs to it starts with it and ends with it. */
export interface Visit {
  readonly uid: string;
  /** Where the user begins. */
  readonly arrival: Arrival;
  /** The present record: another object after the room or its event was edited. */
  room: DeliveredRoom;
}

/** Starts what runs while the user is in the room, and gives the way to end it. */
export type VisitPart = (visit: Visit, host: Host) => (() => void) | void;

const parts: VisitPart[] = [];

/** Adds a part to every visit that begins from now on. */
export function duringVisits(part: VisitPart): void {
  parts.push(part);
}

/** Adds a part for those who stand in the room: not where a page shows something else that belongs to it. */
export function whileInside(part: VisitPart): void {
  duringVisits((visit, host) => (host.view.withoutWorld ? undefined : part(visit, host)));
}

/** What was opened during a visit and belongs to its room: called while the user is still there. */
export const atLeaving = new Set<() => void>();

/** Starts every part. One that fails leaves the others alone. */
export function startParts(visit: Visit, host: Host): () => void {
  const ends = parts.flatMap((part) => {
    try {
      return part(visit, host) ?? [];
    } catch (error) {
      console.error('A part of the visit could not start.', error);
      return [];
    }
  });
  return () => {
    for (const end of [...atLeaving, ...ends.reverse()]) end();
  };
}
