import type { ItemDocument } from '../item';
import type { MenuConfiguration } from '../menu-configuration';
import type { Wording } from '../texts/wording';
import type { SpaceId } from '../same-space';
import type { StoredPoint } from '../spacial';
import type { ScreenStatus } from '../user';
import type { Decoration, GridRectangle } from './grids';
import type { MediaPack, RoomTextures } from './media';
import type {
  Background2D,
  Background3D,
  LegacyBackground,
  PanoramaSpace,
  RoomSpace,
  SpaceGrid,
} from './spaces';

interface Identity {
  /** The creation time in milliseconds. */
  id: string;
  roomName?: string;
  name?: string;
  /** The texts in other languages. */
  wording?: readonly Wording[];
  event?: string;
  company?: string;
  /** The owner. */
  user?: string;
  admin?: string[];
  /** The room a user returns to, and whose key opens this one. */
  father?: string;
  fatherLocation?: StoredPoint;
  /** What the keys of the room are called (`opensRoom`). */
  key?: string;
  locked?: boolean;
  /** The room that iOS devices show instead. */
  ios?: string;
  template?: boolean;
  nft?: string;
  block?: unknown;
  roomLimit?: number;
  map?: { lat: number; lng: number };
  reception?: string;
}

interface Page {
  view?: '2D' | 'RACE';
  ar?: boolean;
  backgroundMap?: unknown;
  photos?: unknown;
  models?: unknown;
}

interface Presence {
  /** The game server's address, whole or from the platform's own one on; empty for none. */
  gamepath?: string;
  /** Read by `placesIn`. */
  multiplayer?: number;
  noPeer?: boolean;
  /** Who is heard everywhere, and who gets that back when proximity voice returns. */
  microphone?: string[];
  mic?: string[];
  /** 0: by proximity, 1: everyone hears everyone, -1: all muted. */
  voiceStatus?: 0 | 1 | -1;
  screenStatus?: ScreenStatus;
}

interface Meeting {
  meeting?: boolean;
  meetingName?: string;
  meetingObjective?: string;
  start?: number;
  jitsiServer?: string;
  /** Set: the room's video conference is on. */
  jitsiKey?: unknown;
  jitsiTalkers?: string[];
  video?: string;
}

interface Services {
  menuConfig?: MenuConfiguration;
  help?: { phone: string; text: string };
  openingVideo?: string;
  trello?: { list?: string };
  symplaToken?: string;
  symplaEvent?: string;
  description?: string;
  keyWords?: string;
  /** "retail": a shop, which maps list. */
  kind?: string;
  photo?: string;
  link?: string;
}

interface Scenery {
  spaceSpec?: SpaceGrid;
  spaces?: RoomSpace[];
  defaultSpace?: SpaceId;
  defaultPlace?: StoredPoint;
  /** Several entrances, in place of the one. Everybody comes in at any of them. */
  defaultPlaceVec?: StoredPoint[];
  backgroundPhoto?: PanoramaSpace[];
  background3d?: Background3D[];
  background2d?: Background2D[];
  background?: LegacyBackground[];
  photoBackground?: string;
  videoBackground?: string;
  /** When set, transitions name their target by `id`, else by its position. */
  version?: unknown;
  textures?: RoomTextures;
  packs?: Record<string, MediaPack>;
  tileSize?: number;
  scale?: StoredPoint;
  shift?: StoredPoint;
  nonisometric?: boolean;
  camera?: string;
  physics?: boolean;
  characterScale?: number;
  /** Added to how near the view is when one comes: on phones, and on other computers. */
  zoom?: readonly [phone: number, computer: number];
  model?: { src: string };
  tileMap?: string;
  collisionMap?: string;
  colors?: unknown;
}

interface Grids {
  collisions?: GridRectangle[];
  transparencies?: GridRectangle[];
  localTalks?: GridRectangle[];
  border?: { x: number; y: number; w: number; h: number };
  noWalk?: boolean;
  noMouse?: boolean;
  combat?: boolean;
  /** In tiles: users closer than this hear each other well. */
  talkDistance?: number;
  roomObjects?: Decoration[];
}

/** Runs when the user comes in: a talk or a link once for everybody, a notice at every visit. */
export interface EntryTrigger {
  kind: 'onetime' | 'everytime';
  id: string;
  type?: 'npc' | 'modal';
  /** The character's id, or what the dialog for links is given. */
  param?: string | Record<string, unknown>;
  title?: string;
  text?: string;
}

/** Stops the car of a race, and tells the host why. */
export interface TrackTrigger {
  /** How far along the track it begins; a lap has 1,341,000. */
  position: number;
  /** 0 is the first lap. */
  lap: number | string;
  /** A talk, the end of the race, or its end with a reward. Without one only the quest hears of it. */
  kind?: 'npcTalk' | 'popup' | 'notification';
  /** Whom to talk to. */
  param?: { npcId: string };
  /** Where the race leads. */
  room?: string;
  writAssociation?: { group: string; id: string; idx: number };
  /** It has been told. */
  seen?: boolean;
}

interface Story {
  /** The quest that everybody is given on entry, and the job that is tested. */
  writ?: { id: string; job: number };
  writTest?: { group: string; id?: number; job?: number };
  triggers?: (EntryTrigger | TrackTrigger)[];
}

export const isTrackTrigger = (trigger: EntryTrigger | TrackTrigger): trigger is TrackTrigger =>
  typeof (trigger as TrackTrigger).position === 'number';

/** The document `rooms/{id}`. Every field but the id is optional; each reader supplies its own default. */
export interface RoomRecord extends Identity, Page, Presence, Meeting, Services, Scenery, Grids, Story {}

/** A room as the host hands it to a world page. The additions are never stored. */
export interface DeliveredRoom extends RoomRecord {
  userItens?: ItemDocument[];
  /** The room came from a server on the user's own machine. */
  localRoom?: boolean;
  npcs?: unknown[];
  /** The user may edit the room, as the host found out. */
  mayEdit?: boolean;
  /** What its game server tells of its doors. */
  doors?: unknown[];
  writs?: unknown[];
}

/** What everybody in the room sees at once when somebody stores it. */
export const SHOWN_AT_ONCE: readonly (keyof RoomRecord)[] = [
  'backgroundPhoto',
  'version',
  'background3d',
  'background2d',
  'background',
  'spaces',
  'shift',
  'colors',
  'collisions',
  'transparencies',
  'localTalks',
];

const ADDED_TO_ROOM = ['userItens', 'localRoom', 'mayEdit', 'npcs', 'doors', 'writs'];
const ADDED_TO_TRANSITION = ['panoramaPosition', 'panoramaIndex', 'spaceThumbnail'];

/** The part of a room that may be stored: without what the host and the world pages add while they run. */
export function storedRoom<T extends Partial<DeliveredRoom>>(
  room: T,
): Omit<T, 'userItens' | 'localRoom' | 'mayEdit'> {
  const record = without(room, ADDED_TO_ROOM);
  if (!record.backgroundPhoto) return record;
  const backgroundPhoto = record.backgroundPhoto.map((space) =>
    space.transitions
      ? {
          ...space,
          transitions: space.transitions.map((transition) => without(transition, ADDED_TO_TRANSITION)),
        }
      : space,
  );
  return { ...record, backgroundPhoto };
}

function without<T extends object>(record: T, keys: string[]): T {
  return Object.fromEntries(Object.entries(record).filter(([key]) => !keys.includes(key))) as T;
}
