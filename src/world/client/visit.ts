import { Emitter } from '../../engine/core';
import type { CompanyDocument } from '../../model/company';
import type { ItemDocument } from '../../model/item';
import type { DeliveredRoom, RoomRecord, SpaceTransition } from '../../model/room';
import { sameSpace, type SpaceId } from '../../model/same-space';

export interface VisitEvents {
  /** The own user has moved to another space of the room. */
  space: [space: SpaceId, before: SpaceId];
  /** The user may soon go to these spaces. */
  expected: [spaces: readonly SpaceId[]];
  /** An entry of the room's media lists is another one now. */
  mediaChanged: [];
  /** The panorama room has another picture. */
  photosChanged: [];
  /** Somebody has stored other values for these fields of the room; it has them already. */
  edited: [fields: Partial<RoomRecord>];
}

/** A thing in use: since when, in milliseconds. */
export interface ActiveObject {
  objectId: string;
  start: number;
  name: string;
}

/** The room being visited, and the own user's space in it. */
export class PresentRoom extends Emitter<VisitEvents> {
  room: DeliveredRoom = { id: '' };
  /** Whose room it is, once that is known. */
  company?: CompanyDocument;
  /** The thing that the user is busy with, and the task board that they have opened. */
  activeObject?: ActiveObject;
  trelloObject?: ActiveObject;
  /** The way that the user last took out of a panorama, and the panorama. */
  lastTransition?: { transition: SpaceTransition; space: SpaceId };
  /** The 360-degree film that the user is in. */
  film?: HTMLMediaElement;
  /** The own user stands in the room. On the way to another one they are nowhere. */
  placed = false;
  private space: SpaceId = 0;

  get mySpace(): SpaceId {
    return this.space;
  }

  set mySpace(space: SpaceId) {
    const before = this.space;
    this.space = space;
    if (!sameSpace(before, space)) this.emit('space', space, before);
  }

  /** The records of the room's things. `Things` changes them. */
  get userItens(): readonly ItemDocument[] {
    return this.room.userItens ?? [];
  }
}
