import type { ActionParam } from '../model/actions';
import type { Point2, Point3 } from '../model/geometry';
import type { InHand } from '../model/in-hand';
import type { ItemDocument } from '../model/item';
import type { PositionDocument } from '../model/position';
import type { JobDocument } from '../model/quests/records';
import type {
  Background3D,
  Decoration,
  DeliveredRoom,
  GridName,
  MediaList,
  PanoramaSpace,
  RoomRecord,
  RoomTextures,
  RoomSpace,
} from '../model/room';
import type { SpaceId } from '../model/same-space';
import type { Language, UserRecord } from '../model/user';
import type { FromWorldKinds, NoticeAnswer } from './from-world';

type Nothing = Record<never, never>;

/** A user as the host introduces somebody else: the record with the live position document. */
export type PresentUser = Omit<Partial<UserRecord>, 'position' | 'positionDoor'> & {
  uid: string;
  position: PositionDocument;
  positionDoor?: null;
};

/** What a figure does or where it is put; every field on its own is a valid change. */
export interface UserStatus {
  uid?: string;
  state?: string;
  walking?: boolean;
  location?: { x: number; y: number; z?: number; space?: SpaceId; yaw?: number };
  action?: string;
  keepit?: boolean;
  speech?: string;
  volume?: number;
  baseVolume?: number;
  room?: string;
  avatar?: string;
  profile_picture?: string;
  full_name?: string;
}

/** What the pointer does on a floor that is being painted. With `walk` it does what it always does. */
export type GridTool = 'brush' | 'box' | 'walk';

/** Reaches down from the upper edge; nothing does where `bottom` is 0. */
export interface Covered {
  left: number;
  right: number;
  bottom: number;
}

/** Every message from the shell to a world page. */
export interface ToWorldKinds {
  // Room and entry
  setRoom: { room: DeliveredRoom };
  restartRoom: { param: { room: string | RoomRecord } };
  addMe: { user: UserRecord };
  /** The user reads another language from now on. */
  speak: { language: Language };
  payForEvent: FromWorldKinds['addToEvent'];

  // Room objects
  addItem: { item: ItemDocument };
  updateItem: { item: ItemDocument };
  removeItem: { item: ItemDocument };
  updateMedia: { media: MediaUpdate };
  /** All that the room has by now, after something went. */
  mediaLeft: { textures: RoomTextures };
  /** Somebody has a thing in their hands, or, without `held`, nobody any more. */
  thingHeld: { objectId: string; held?: InHand };
  /** The user had it in hand, and has put it down on another device. */
  putDownElsewhere: { objectId: string };
  /** The user took it out of the bag, to have it in the hand. */
  takeUp: { objectId: string };
  /** Others have made a thing do something, so many times; `past` is what was done before one came. */
  thingActed: { room: string; objectId: string; way: string; times: number; past: boolean };
  updateObjectParams: { param: { objectId: string; param: Record<string, unknown> } };
  removeContainerMemoryItem: { container: string; item: string };
  /** The item dialog is open, on the thing that `objectId` names, or shut. */
  itemEdit: { value: boolean; objectId?: string };
  /** What the handles on that thing do. */
  handles: { mode: HandleMode };
  /** Shows the way that somebody is making for a thing: `objectId` and `keyFrames`. */
  updateItemAnimation: { params: ActionParam };
  /** What the pointer puts into the room from now on, as often as it clicks; without a thing it is an ordinary pointer. */
  placeThing: { thing?: ItemDocument };
  /** It will stand an eighth further round. */
  turnPlaced: Nothing;
  /** It is put on the first of these places that no wall is before, for who doesn't point. */
  putPlaced: { positions: readonly Point3[]; width: number };

  // People
  addUser: { user: PresentUser };
  updateUser: { user: PositionDocument & { f?: boolean } } | { params: ProfileChange };
  removeUser: { user: PositionDocument };
  updateUserAvatar: { params: ProfileChange };
  /** `isRead`: the shell's chat shows the line as well. */
  chat: { uid: string; message: string; isRead?: boolean };

  // The own figure
  updateUserStatus: { params: UserStatus } | Pick<UserStatus, 'avatar' | 'profile_picture' | 'full_name'>;
  sit: { item: { name: string; sit: string; x: number; y: number; objectId: string } };
  changeSpeed: { params: { speed: number; audio?: string } };
  emojis: { emoji: string };
  getPosition: { params?: '' };
  shareItemToUsers: { item: ItemDocument };
  keyAction: { key: number };

  // View
  /** Named from the item's side: the view moves away. */
  zoomin: Nothing;
  /** The view comes closer. */
  zoomout: Nothing;
  panCamera: Nothing;
  gotoPano: { params: { uid: string; panoId: string } };
  /** What the shell has laid over the upper part of the picture, in pixels from its upper left corner. */
  covered: Covered;
  toggleMap: { params: 'toggleMap' };
  share: Nothing;
  chatControl: { value: number };
  updateVideoconf: { visibility: boolean };

  // Conference and sound
  /** With `asked` the shell numbers what it wants of microphone and camera. `wanted`: what the other one hears and sees of the user. Afterwards it is as it was before. */
  startVideoCall: {
    params: { jitsiServer?: string; id: string; wanted?: { audio: boolean; video: boolean } };
    type: string;
    asked?: number;
  };
  /** `speak` and `mute` hold whatever the microphone is doing; `toggleAudio` is the other of what was asked for last. */
  executeJitsiCommand: { params: string; asked?: number };
  toggleJitsi: { params: boolean; asked?: number };
  /** The user opens the locked room's conversation to somebody. */
  letIn: { params: { uid: string } };
  muteAll: { params: Record<string, unknown> };
  controlMedia: { mediaVolume: number };
  volumeChanged: { uid: string; volume: number };
  startStream: { key: string };
  updateRoomVideo: { params: { video: string; event: string } };

  // Quests and panels
  noticeClosed: { id: number; by?: NoticeAnswer };
  jobTriggers: { params: { job: JobDocument; kind?: 'giver' } };
  writResult: { params: { uid: string; success: boolean; points: number } };
  /** The effects of an `npcChoice` have been carried out, or could not be. `line` is said instead of the answer. */
  npcChosen: { npc: string; node: string; done: boolean; line?: string };
  openPanel: { space: SpaceId; param: { text?: string; image?: string; video?: string; space: SpaceId } };

  // Editing
  roomEdit: { object: boolean };
  /** Paint this value, or wipe with a negative one; 0 ends the painting and has it saved. */
  setRoomGrid: { gridEditValue: number; type: GridName; tool?: GridTool; size?: number };
  /** Takes the last stroke back. */
  undoGrid: Nothing;
  addBackground:
    | { x: number; y: number; background: string }
    | {
        x0: number;
        y0: number;
        x1: number;
        y1: number;
        idx: SpaceId;
        photo: { img: string; ra: number; ry: number };
      };
  updateBackground: {
    /** The new state of a 2D background or of a space; false when all of them may have changed. */
    data?:
      | { x: number; y: number; idx: SpaceId | null }
      | ((RoomSpace | Background3D) & { idx?: SpaceId })
      | false;
    idx?: SpaceId | null;
    x?: number;
    y?: number;
    background?: string;
  };
  /** Somebody has stored another look of the room. Fields without a value are gone. */
  roomChanged: { fields: Partial<RoomRecord> };
  /** What the editor of spaces has the user do in the world; without it the editor is shut. */
  arrange: { task?: ArrangeTask };
  /** `arranged` answers with the way that the user looks. */
  askLook: Nothing;
  updatePhotoBackground: { data: PanoramaSpace; idx: SpaceId; delete?: boolean };
  addObject: { object: Decoration };
  updateObject: { object: Decoration };
  objectEdit: { object: ItemDocument | Decoration };
  updateCollision: Nothing;
  avatarChange: { params: ActionParam };
}

export type HandleMode = 'translate' | 'rotate' | 'scale';

/**
 * `choose`: point at things and drag them. `place`: the next click says where something new goes. `turn`: drags turn the
 * picture around the user. `chosen` names the marker (its target), area, background or scene that the editor is about.
 */
export interface ArrangeTask {
  does: 'choose' | 'place' | 'turn';
  of: 'ways' | 'areas' | 'backgrounds' | 'scenes';
  chosen?: SpaceId;
}

export interface ProfileChange {
  uid: string;
  full_name?: string;
  avatar?: string;
  picture?: string;
}

export interface MediaUpdate {
  id: string;
  /** Where it stands; told by its fields when absent. */
  list?: MediaList;
  i2d?: string;
  i3d?: string;
  url?: string;
  img?: string;
  model?: string;
  cols?: number;
  rows?: number;
  dimensions?: Point2;
}
