import type { CompanyDocument } from '../../model/company';
import type { CompanyLandingBean } from '../../model/landing';
import type { NpcDialog } from '../../model/npc';
import type { RoomRecord } from '../../model/room';
import { done, json, post, tells } from './declare';
import { flag, id, oneOf, optional, text } from './readers';

/** Records for pages that open no connection of their own. */
export const recordFunctions = {
  getObjectById: tells({ collection: oneOf('rooms', 'companies'), id }, json<RoomRecord | CompanyDocument>()),
  /** What a company shows of itself: its training portal, or one of its sites. */
  getCompanySite: tells({ company: id, site: optional(id) }, json<CompanyLandingBean>()),
  /** The ids of those who came to an event of the agenda. */
  getEventVisitors: tells({ event: id }, json<string[]>()),
  /** A company's own version of the character comes first. */
  getNPC: tells({ nid: id, company: optional(id) }, json<NpcDialog>()),
  /** Pages don't know a door's password: only the backend can tell whether one is right. */
  checkDoorPassword: post({ room: id, item: id, password: text }, json<{ open: boolean }>()),
  /** Locks or unlocks one door, for those with its key and for who runs the room. */
  lockDoor: post({ room: id, item: id, locked: flag }, done),
};
