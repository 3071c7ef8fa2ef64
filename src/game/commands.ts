import type { Skill } from './combat';
import type { ObjectData, Place, StatusChange, TileArea } from './records';

/** Commands a page can send, with what each carries. */
export type PageCommands = {
  /** Asks for the own user's entity. The server knows by itself who asks. */
  playerEntity: { uid: string; room: string; initPos: Place; tileSize: number; iso: boolean };
  /** The room's blocked tiles. The server reads them from the stored room; only an editor's `force` gives new ones. */
  updateCollisions: {
    pos: TileArea[];
    uid: string;
    room: string;
    tileSize: number;
    iso?: boolean;
    force?: boolean;
  };
  /** Asks for an NPC of the room. The server takes everything but `nid` from the stored room. */
  npcEntity: {
    nid: string;
    room: string;
    initPos: Place;
    space?: string | number;
    hitPoints?: number;
    staminaPoints?: number;
    name?: string;
    avatar?: string;
    profile_picture?: string;
    skills?: Skill[];
    radius?: number;
    hostile?: boolean;
  };
  ballEntity: { bid: string; texture: string; initPos: Place; room: string };
  /** Kicks a ball to a place in tiles. */
  touchMe: { bid: string; x: number; y: number; spd: number };
  /** A swing landed. `foe`: the victim is a user, not an NPC. */
  sendDamage: { uid: string; hp: number; stam: number; foe: boolean };
  updateUserStatus: StatusChange;
  playerControlLeftDown: Yaw;
  playerControlLeftUp: Yaw;
  playerControlRightDown: Yaw;
  playerControlRightUp: Yaw;
  playerControlUpDown: Yaw;
  playerControlUpUp: Yaw;
  playerControlDownDown: Yaw;
  playerControlDownUp: Yaw;
  /** Walks to a tile; `sit` names the pose to take there, `r` is true-like to run. */
  playerControlToTile: { x: number; y: number; sit?: string; r?: boolean | number };
  /** The user stepped into the map's cell that begins at this tile. */
  onChangeStreamRoom: { room: string; roundX: number; roundY: number };
  updateObjectParams: { kind?: string; param: { objectId: string; param: ObjectData } };
  updateRoomVideo: { video: string; event?: string; room: string };
  updateObject: { kind?: string; object: ObjectData };
  muteAll: ObjectData;
  /** Opens the conversation of the locked room to somebody who has rung. */
  letIn: { uid: string };
};

/** Commands the server sends to a page. */
export type ServerCommands = {
  playerEntity: { id: string; avatar: string; x: number; y: number };
  npcEntity: { nid: string; avatar: string; skills: Skill[]; abilities: ObjectData[] };
  ballEntity: { nid: string };
  updateUserStatus: StatusChange & { uid: string; id: string; full_name?: string };
  updateObjectParams: { param: { objectId: string; param: ObjectData } };
  getDoors: { room: string; doors: ObjectData[] };
  updateRoomVideo: { video: string };
  serverSideMessage: { title: string; text: string };
  sendDamage: { hitPoints: number; uid: string };
  addItem: { item: ObjectData };
  removeItem: { item: ObjectData };
  updateItem: { item: ObjectData };
  updateObject: { object: ObjectData };
  onChangeStreamRoom: { uid: string; room: string; roundX: number; roundY: number };
  lookAt: unknown;
  updateCollisions: unknown;
  muteAll: unknown;
  touchMe: unknown;
  updateRoomLimits: unknown;
};

/** Where the page looks, in radians, from pages that can turn. */
type Yaw = number | undefined;

export type CommandName = keyof PageCommands | keyof ServerCommands;

/** Every command there is. Page and server both take their names from here. */
export const commandNames = [
  'playerEntity',
  'npcEntity',
  'ballEntity',
  'updateUserStatus',
  'lookAt',
  'updateCollisions',
  'updateObjectParams',
  'getDoors',
  'updateRoomVideo',
  'serverSideMessage',
  'muteAll',
  'sendDamage',
  'touchMe',
  'addItem',
  'removeItem',
  'updateItem',
  'updateObject',
  'playerControlLeftDown',
  'playerControlLeftUp',
  'playerControlRightDown',
  'playerControlRightUp',
  'playerControlUpDown',
  'playerControlUpUp',
  'playerControlDownDown',
  'playerControlDownUp',
  'playerControlToTile',
  'onChangeStreamRoom',
  'updateRoomLimits',
  'letIn',
] as const satisfies readonly CommandName[];
