import type { CompanyDocument } from '../../model/company';
import type { NpcDialog } from '../../model/npc';
import type { RoomRecord } from '../../model/room';
import { get, json } from './declare';
import { id, oneOf, optional } from './readers';

/** Records for pages that open no connection of their own. */
export const recordFunctions = {
  getObjectById: get({ collection: oneOf('rooms', 'companies'), id }, json<RoomRecord | CompanyDocument>()),
  /** A company's own version of the character comes first. */
  getNPC: get({ nid: id, company: optional(id) }, json<NpcDialog>()),
};
