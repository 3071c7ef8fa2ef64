import type { ActionParam, ParamOf } from '../model/actions';
import type { ItemDocument } from '../model/item';
import type { Point2, Point3 } from '../model/geometry';
import type { HeldPlace } from '../model/in-hand';
import type { RecipeDocument } from '../model/recipe';
import type { Decoration, GridName, GridRectangle } from '../model/room';
import type { SpaceId } from '../model/same-space';
import type { StoredPoint } from '../model/spacial';
import type { UserRecord } from '../model/user';

/** What an item's or NPC's action sends when the shell has to carry it out. */
export interface ActionForm<Param = Record<string, unknown>> {
  param: Param;
  /** From the own figure to the item, in world units; 0 or 1 where it is not measured. */
  distance?: number;
  id?: string;
  name?: string;
  position?: StoredPoint;
  orientation?: number | string;
  dimension?: StoredPoint;
}

/** What says where a thing stands. */
export type Placement = Pick<ItemDocument, 'orientation' | 'position' | 'rotation' | 'space'>;

/** No fields beside the kind. */
type Nothing = Record<never, never>;

/** Every message from a world page to the shell. */
export interface FromWorldKinds {
  // The page itself
  /** The page listens: the host answers with the user, the room and the people in it. */
  worldReady: Nothing;
  roomReady: Nothing;
  characterDone: Nothing;
  /** The graphics card is done with the first picture that the expected user sees. */
  pictureDone: Nothing;
  /** The user whom the shell expects has begun to walk, or has looked on for a moment: the visit may begin. */
  firstStep: Nothing;
  /** Everything is in its place: what people do in the room at the moment, and have done, can be shown. */
  roomStands: Nothing;
  /** How far the room has come, for the cover that the host shows over the world. */
  loadProgress: { finished: number; total: number };
  restartRoom: { param: { room: string } };
  /** Any key that was pressed on the page for headsets, by its number. */
  keyAction: { key: string };

  // People and places
  position: PositionReport;
  getUsers: Nothing;
  walking: Point2 & { link?: string };
  askToTalk: { type: 'requestStart'; uid: string; full_name: string; profile_picture: string } & Point2;
  clickedMe: Nothing;
  needLogin: Nothing;
  registerClick: { param: Nothing; distance: number; id: string };

  // Sound, picture and conference
  /**
   * The microphone was turned on or off. `elsewhere`: the user speaks on another page, or did last. `asked` is the number of
   * the shell's last wish for it that the world page knew then.
   */
  audio: { muted: boolean; elsewhere?: boolean; asked?: number };
  /** The camera was turned on or off. */
  video: { muted: boolean; elsewhere?: boolean; asked?: number };
  /** How far the faces and pictures of those who talk reach into the world from its right edge, in pixels. */
  faces: { width: number };
  audioMuted: Nothing;
  audioUnavailable: Nothing;
  videoMuted: Nothing;
  videoUnavailable: Nothing;
  videoUpdate: { video: string };
  dominantSpeakerChanged: { param: '' };
  muteYoutube: Nothing;
  jitsiOff: Nothing;
  /** Who is in a conversation apart with the user: "me" begins and ends it. A call covers the world. */
  /** `call` is the name of the one into which the user has come. */
  userOnLocalConference: { param: { user: { uid: string; jid: string }; join: boolean; call?: string } };
  localConference: ActionForm<{ name: string }>;
  /** The room's conversation is locked, and nobody there has let the user in. */
  lockedOut: Nothing;
  closeSpeech: { code: string; objectId: string };

  /** Something to read or answer fills the picture, or no longer does. */
  panelOpen: { open: boolean };

  // Media and pages
  showVideo: { subject: string; video: string; replace?: boolean };
  embed: ActionForm<{ link: string; distance?: number }>;
  closeEmbed: {
    activate: boolean;
    objectId: string;
    param: { video?: string; audio?: string; embed?: string };
    link?: string;
    id?: string;
    action?: string;
    distance?: number;
    x?: number;
    y?: number;
    dX?: number;
    dY?: number;
  };
  closeOpenModal: { param: { link: string }; id: string; active: boolean; objectId: string };
  streamArea: Nothing;
  defineRoomVideo: ActionForm;
  openLink: ActionForm<{ link: string; reload?: boolean }>;
  gotoLink: { link: string; space?: SpaceId; room?: string };
  writable: ActionForm<{ link: string }>;
  insideGame: ActionForm<{ link: string }>;
  mouseFollow: ActionForm;
  link: ActionForm<{ link: string }>;

  // Doors and ways
  door: ActionForm<ParamOf<'door'>>;
  eventDoor: ActionForm;
  teleportDoor: ActionForm;
  reload: ActionForm<{ link?: string; room?: string; name?: string }>;
  dresser: ActionForm<{ dresserId: string }>;
  cameraFix: ActionForm;

  // Items
  collect: ActionForm<{ obj: ItemDocument; distance: number }>;
  container: ActionForm;
  addToContainer: { param: ItemDocument; container: { objectId: string; param: Record<string, unknown> } };
  recipe: ActionForm<{
    recipe: RecipeDocument;
    distance: number;
    name: string;
    itemKind: string;
    itemId: string;
  }>;
  roomItem: ActionForm;
  /** The avatar's model. */
  equipUser: { param: string };
  /** `off` when it is taken off again. */
  equipReadyPlayer: { assetId: string; off?: boolean };
  selectAvatar: ActionForm;
  shareItemToUsers: { users: Record<string, UserRecord>; item: ItemDocument };
  updateRoomObject: { param: ItemDocument };
  /** An editor's handles have left a thing here. */
  poseItem: { objectId: string; position: Point3; rotation: Point3; scale: Point3; byItself?: boolean };
  /** Whoever may edit a thing has fitted it to the hand: so it sits in everybody's. */
  fitItem: { objectId: string; grip: ParamOf<'equipable'>['grip'] };
  /** The user has clicked where the thing of `placeThing` is to stand; without a place, they want to place no more. */
  thingPlaced: { place?: Placement };
  /**
   * The user has a thing in their hands and has it there now; without a place they have let it go. `isTaken`: it is in
   * somebody else's by now.
   */
  holdThing: { objectId: string; place?: HeldPlace; isTaken?: boolean };
  /** The user has made a thing do something that everybody sees. `way` tells which of its actions. */
  thingActed: { objectId: string; way: string };
  updateItemAnimation: { param: ActionParam };
  addObject: { object: Decoration & { room: string } };
  editObject: { object: ItemDocument | Decoration };
  addToTable: Nothing;
  dance: ActionForm;

  // NPCs and quests
  npcTalk: ActionForm<{ npcId: string }>;
  vendorTalk: ActionForm;
  /**
   * A choice in a talk that runs in the world has something to give or to note. Only its place is told: what it does
   * stands in the stored record. Answered by `npcChosen`.
   */
  npcChoice: { npc: string; node: string; company?: string };
  writ: {
    param: {
      type: 'writ' | 'association' | 'test';
      writ?: string;
      writAssociation?: { group: string; id: string; idx: number };
      writTest?: unknown;
    };
  };
  itemWrit: {
    param: ActionParam & {
      triggerKind?: string;
      /** The thing that does it. Without one the step is the user's own. */
      entity?: { kind: string; id?: string };
      npc?: string;
      /** Object ids of what the user wears. */
      equip: string[];
    };
  };

  // Editing the room from inside
  /** `before` is what the user began to paint on: what others have changed since stays. */
  saveGrid: { data: GridRectangle[]; type: GridName; before?: GridRectangle[]; room?: string };
  saveLocalTalk: { localTalks: GridRectangle[] };
  saveTransparency: { transparencies: GridRectangle[] };
  updatePanorama: { param: { panorama: SpaceId; rotation: Point3 } };
  updateTransition: {
    param: {
      panorama: SpaceId;
      idx: SpaceId;
      position: Point3;
      rotation: Point3;
      scale: Point3;
      nextAngle?: number;
    };
  };
  /** Ctrl+Z, pressed in the world by somebody who may edit the room. */
  undoEdit: Nothing;
  /** The user has pointed at something while `arrange` is on. */
  arranged: { param: Arranged };
  recordAngle: { params: { space: SpaceId; transition: SpaceId; angle: number } };

  // Events, games and notices
  addToEvent: { resultCode: number; participants: number; zintels: number; cost: number; partyToGo?: string };
  endGame: { param: { title: string; text: string; goto: string } };
  triggerNotification: { param: { title: string; text: string; goto: string; rewardId: string } };
  symplaLogin: ActionForm;
  notify: { title: string; text: string };
  /** The page's own dialog, which the shell shows above everything. `noticeClosed` answers with the same id. */
  showNotice: { id: number; notice: PageNotice };
  closeNotice: { id: number };
  notifyClose: { param: { uid: string } };
  mouseChange: { param: { type: string } };
}

/** `here`: the space the user is in, at first and whenever it is another one. */
export type Arranged =
  | { does: 'here'; space: SpaceId }
  | { does: 'chosen'; chosen: SpaceId | undefined }
  | { does: 'placed'; position: Point3 }
  | { does: 'looks'; angle: number }
  | { does: 'brush'; paints: boolean }
  | ({ does: 'area'; place: number } & Record<'x0' | 'y0' | 'x1' | 'y1', number>)
  | { does: 'background'; place: number; x: number; y: number }
  | { does: 'scene'; place: number; position: Point3 };

/** What a world page says in a dialog. */
/** By which of its buttons a notice was closed. */
export type NoticeAnswer = 'confirm' | 'second';

export interface PageNotice {
  title: string;
  text?: string;
  button?: string;
  /** Another button, for another answer. */
  second?: string;
  /** Address of a picture or film to show above the text. */
  image?: string;
  video?: string;
  /** Shown by a thing in the room: walking on closes it. The page's own messages stay until they are read. */
  passing?: boolean;
}

/** Where the own figure stands. 3D rooms send `z` and the view's yaw, 2D rooms the speech code. */
export interface PositionReport {
  uid?: string;
  x: number;
  y: number;
  z?: number;
  orientation?: number | string;
  space?: SpaceId;
  speech?: string;
  /** Passes the shell's throttle: the last report of a movement must not be lost. */
  force?: boolean;
  /** Free ground before the user, for whoever asks: there they put things down. */
  ahead?: { x: number; y: number; z: number };
}
