import { Injectable } from '@angular/core';
import type { ItemAction, TriggerMap, TriggerName } from '../../model/actions/types';
import type { CompanyDocument } from '../../model/company';
import type { EventDocument } from '../../model/event';
import type { ItemBean, ItemDocument } from '../../model/item';
import type { RecipeBean } from '../../model/recipe';
import type { Grounds } from '../../model/rights';
import type { DeliveredRoom } from '../../model/room';
import type { SpaceId } from '../../model/same-space';
import type { UserSkills } from '../../model/skills';
import type { RoomComment, SocialEntry } from '../../model/social';
import type { UserRecord } from '../../model/user';
import { OfferedState } from './offered/state';

/** Somebody to talk to: less than a user record. */
export interface Contact {
  uid: string;
  full_name?: string;
  profile_picture?: string;
}

export const DEFAULT_PROFILE_PICTURE = '/assets/landingstyle/profile.png';

/**
 * The one state that all screens share: fields that anyone may read and write, nothing else. A screen hands work to
 * another by writing fields and opening it (`Openers`); whoever takes a value that was handed over clears it.
 * Fields without a value here do not exist until they are first written.
 */
@Injectable({ providedIn: 'root' })
export class AppDataService extends OfferedState {
  // User and account
  /** The logged-in user's record, or a guest's. `AccountService` writes it. */
  instagramUser: UserRecord | null = null;
  profilePicture = DEFAULT_PROFILE_PICTURE;
  /** Access code of the social network's login. */
  token: string | null = null;
  balance = 0;
  /** The user administers the current room. Ask `host/core/rights` for more. */
  admin = false;
  containerWallet = false;
  declare eventToGo?: EventDocument;
  /** The half on which the next login dialog opens. */
  declare loginTab?: 'login' | 'register' | undefined;

  /** Who is signed in, guests too. */
  get user(): UserRecord | null {
    return this.instagramUser;
  }

  // Device, page and input
  android = false;
  isMobile = false;
  /** '', 'welcome', 'dashboard', 'map', 'meeting', 'speakerroom' or 'social'; also 'portal', 'eventdetail'. */
  page = '';
  /** The embedded world has reported its room ready. */
  lazyLoadComplete = false;
  headerOn = false;
  /** A shell overlay or text field has the user's keys. */
  tiping = false;
  /** A link's confirmation is open; further link requests are ignored. */
  clicking = false;
  tutorial = false;

  // World, event and room
  event: EventDocument | null = null;
  events: EventDocument[] | null = null;
  company: CompanyDocument | null = null;
  declare room?: DeliveredRoom;
  /** The records that decide what the user may do in the room. */
  grounds: Grounds = {};
  /** The world page in the game frame. */
  gameUrl = '';
  webGl = false;
  vr = false;
  photo = false;
  hasServer = false;
  declare channel?: number;
  /** Ids of the items the user is inside or using. */
  activeItens: Record<string, true> = {};
  declare latLng?: { lat: number; lng: number };
  declare mapSession?: string;
  declare dashboardEvent?: { id?: string | number; [field: string]: unknown };
  /** The activity that the page shows: what is asked there is for its speakers. */
  declare activity?: { id: string; name: string };
  /** What the next screen is to show: a place, a user's id, or a profile. */
  declare target?: { x: number; y: number } | string | (Contact & { company?: unknown }) | null;
  /** The card of the feed that is open, and what people say about it. What it leads to isn't the present room. */
  declare socialRoom?: SocialEntry;
  comments: readonly RoomComment[] = [];

  // Items, inventory, crafting and non-player characters
  /** The item handed to the next dialog. */
  object: ItemBean | ItemDocument | { avatar: string } | null = null;
  selectedItem:
    | ItemBean
    | ItemDocument
    | { distance?: number; dx?: number; dy?: number; link?: string; id?: string }
    | null = null;
  itemUse: ItemDocument | null = null;
  images: Record<string, HTMLImageElement> = {};
  eventRecipes: RecipeBean[] = [];
  declare userEventContainer?: ItemBean[];
  declare userEventSkills?: UserSkills;
  toTransferList: Pick<ItemBean, 'room' | 'objectId'>[] | null = null;
  declare npc?: { npcId?: string; distance?: number; [field: string]: unknown } | null;

  // Room and item editing
  edit = false;
  declare spaceToEdit?: SpaceId | null;
  /** Frame that gets item messages instead of the world's. */
  focusIframe = '';
  declare memoryItem?: ItemBean | null;
  declare tabToEdit?: unknown;
  declare triggers?: TriggerMap;
  declare activeTrigger?: TriggerName;
  declare action?: ItemAction | null;
  declare secondTriggers?: TriggerMap;
  declare activeSecondTrigger?: TriggerName;
  declare secondAction?: ItemAction | null;
  declare npcTriggers?: null;

  // Phone and communication
  toggleCellPhone = false;
  cellScreen = 'main';
  /** Conversations with something new. */
  cellCount = 0;
  /** Whatever the next screen needs. */
  declare param?: unknown;
  talkTo: Contact | UserRecord | null = null;
  friendOnEvent: Contact | UserRecord | null = null;
  /** Users of the room's video conference by participant id. */
  userLookup: Record<string, { id: string; name: string; uid: string }> = {};
  /** Members of the conversation around the user, or the id of the speech zone the user stands in. */
  declare localConference?: { uid: string; jid: string }[] | string | null;
  jitsiOn = false;
  conference = true;
  muted = false;

  // Media and quests
  /** Shown in the media popup. */
  stream: string | null = '';
  streamClose = true;
  liveLink = '';
  declare activeWrits?: Record<string, unknown>;
  declare points?: number;
}
