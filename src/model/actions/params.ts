import type { ActionParam } from './types';
import { readContainer } from './kinds/container';
import { readDoor } from './kinds/door';
import { readItemList } from './kinds/items';
import { readSpotLight, readWater } from './kinds/light-and-water';
import { readLink } from './kinds/links';
import { readAvatarChange, readMedia, readPanoramaShow } from './kinds/media';
import { readNpcTalk } from './kinds/npc-talk';
import { readParticles } from './kinds/particles';
import { readArea, readSittable, readTeleport } from './kinds/places';
import { readWritAction } from './kinds/quests';
import { readText } from './kinds/text';
import { readWalkAnimation } from './kinds/walk-animation';
import { readCloth, readEquipable, readMovable } from './kinds/wearing';

const asStored = (param: ActionParam): ActionParam => param;

/** How each kind's parameters are read: every field with its default, every number within its range. */
const READERS = {
  openLink: readLink,
  embed: readLink,
  videoShow: readMedia,
  imageShow: readMedia,
  audioShow: readMedia,
  avatarChange: readAvatarChange,
  panoramaShow: readPanoramaShow,
  npcTalk: readNpcTalk,
  container: readContainer,
  door: readDoor,
  writAction: readWritAction,
  walkAnimation: readWalkAnimation,
  addItens: readItemList,
  removeItens: readItemList,
  moveback: readItemList,
  unequip: readItemList,
  text: readText,
  sittable: readSittable,
  talk: readArea,
  walkArea: readArea,
  teleport: readTeleport,
  particles: readParticles,
  spotLight: readSpotLight,
  water: readWater,
  cloth: readCloth,
  movable: readMovable,
  equipable: readEquipable,
  containable: asStored,
  animation: asStored,
  tooltip: asStored,
  shine: asStored,
  sound: asStored,
  static: asStored,
  gravity: asStored,
} as const;

export type ActionKind = keyof typeof READERS;
export type ParamOf<K extends ActionKind> = ReturnType<(typeof READERS)[K]>;

/** Kinds stored inside other actions, and the kind each runs as. */
const SECOND_LEVEL: Record<string, ActionKind> = {
  audioShowActionSecond: 'audioShow',
  imageShowActionSecond: 'imageShow',
  videoShowActionSecond: 'videoShow',
  addItensSecondAction: 'addItens',
  removeItensSecondAction: 'removeItens',
  writSecondAction: 'writAction',
  doorSecondAction: 'door',
};

/** The kind that a stored name runs as; undefined for a name that nothing runs. */
export function actionKind(name: string): ActionKind | undefined {
  if (Object.hasOwn(SECOND_LEVEL, name)) return SECOND_LEVEL[name];
  return Object.hasOwn(READERS, name) ? (name as ActionKind) : undefined;
}

/** An action's own parameters. The common ones (`CommonParam`) stay on the action as it is stored. */
export function readParam<K extends ActionKind>(kind: K, param: ActionParam | undefined): ParamOf<K> {
  return READERS[kind](param ?? {}) as ParamOf<K>;
}
