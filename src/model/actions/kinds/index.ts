import { avatarChange } from './avatar-change';
import { container } from './container';
import { door } from './door';
import { addItens, moveback, removeItens, unequip } from './items';
import { spotLight, water } from './light-and-water';
import { embed, insideGame, openLink } from './links';
import { audioShow, imageShow, panoramaShow, videoShow } from './media';
import { npcTalk } from './npc-talk';
import {
  defineRoomVideo,
  localConference,
  recipe,
  reload,
  roomItem,
  selectAvatar,
  vendorTalk,
} from './older';
import { particles } from './particles';
import { sittable, talk, teleport, walkArea } from './places';
import { animation, containable, gravity, mouseFollow, shine, slides, sound, tooltip } from './plain';
import { writAction } from './quests';
import { text } from './text';
import { walkAnimation } from './walk-animation';
import { cloth, equipable, movable } from './wearing';

/** Every kind by the name it is stored under. */
export const KINDS = {
  openLink,
  embed,
  videoShow,
  imageShow,
  audioShow,
  avatarChange,
  panoramaShow,
  npcTalk,
  container,
  door,
  writAction,
  walkAnimation,
  addItens,
  removeItens,
  moveback,
  unequip,
  text,
  sittable,
  talk,
  walkArea,
  teleport,
  particles,
  spotLight,
  water,
  cloth,
  movable,
  equipable,
  containable,
  animation,
  tooltip,
  shine,
  sound,
  vendorTalk,
  recipe,
  roomItem,
  reload,
  localConference,
  defineRoomVideo,
  selectAvatar,
  insideGame,
  mouseFollow,
  static: slides,
  gravity,
} as const;
