import type { Skill } from './combat';
import type { ObjectData } from './records';

/**
 * What the server streams: the class each page must define under the same name, and its sections in the order
 * in which their values travel. Sections are only ever added at the end: a page that knows fewer reads those.
 */
export const streamedClasses = {
  user: {
    classId: 'CharacterContainer',
    sections: [
      'transform',
      'direction',
      'action',
      'speech',
      'volume',
      'Om',
      'sp',
      'hitPoints',
      'staminaPoints',
      'username',
      'hands',
      'standing',
    ],
  },
  npc: {
    classId: 'NPCContainer',
    sections: [
      'transform',
      'direction',
      'avatar',
      'action',
      'picture',
      'talkId',
      'username',
      'volume',
      'hitPoints',
      'staminaPoints',
    ],
  },
  ball: {
    classId: 'BallContainer',
    sections: ['transform', 'direction', 'kick'],
  },
} as const;

/** What an entity is made from on the page: the first value is its id. */
export type UserCreateData = [id: string, username: string, uid: string];
export type NpcCreateData = [
  id: string,
  username: string,
  avatar: string,
  uid: string,
  profilePicture: string,
  skills: Skill[],
  abilities: ObjectData[],
  hostile: boolean,
];
export type BallCreateData = [id: string, bid: string, texture: string];

/** The entity that streamed ones stand on; every page of the room has one of this name. */
export const foregroundMapOf = (room: string): string => `${room}foregroundMap`;
