import type { Wording } from './texts/wording';
import { platform } from './platform';

/** What a world teaches. A user's value in it comes from practice. */
export interface SkillDefinition {
  id: string | number;
  name: string;
  thumbnail?: string;
  description?: string;
  /** Both in other languages. */
  wording?: readonly Wording[];
  /** Combat skills only: "hit", "hpdmg", "stdmg" and the like. */
  kind?: string;
  /** The skill's token in the wallet. */
  tokenId?: string;
}

/** The event (world) record: a placeholder until the stored document arrives. */
export class EventBean {
  id?: string | number;
  /** A text that finds the event in addresses instead of its id. */
  code?: string;
  name?: string;
  description?: string;
  shortDescription?: string;
  attractions?: unknown;
  benefits?: unknown;
  promoter?: string;
  dateStart?: number;
  dateEnd?: number;
  /** The event's entry room. */
  room?: string;
  company?: string;
  skills?: SkillDefinition[];
  videoDesk?: string;
  videoMobile?: string;
  jitsiServer?: string;

  vippoints = 0;
  memberOnly = false;
  channel = '';
  avatarVersion = 2;
  isWorld = false;
  gamepath = platform.gameServer;
  private = false;
  hasQrCode = false;
  controlList = '';
  video = '';
  teleEvent = true;
  gameEvent = false;
  hls = '';
  thumbnail = '/assets/images/uploading.gif';
  icon = '/assets/images/uploading.gif';
  hasVideo = true;
  hasAudio = true;
  admins = [platform.administrator];
  banned: string[] = [];
  /** Party members join without picture or name. */
  incognito = false;
}

/** A stored event. Any field may be missing. */
export type EventDocument = Partial<EventBean>;
