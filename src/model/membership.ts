import type { UserRecord } from './user';

/** The document `loveOnEvent/{event}/users/{uid}` as a first visit writes it. Later writers store the whole user. */
export interface EventMember {
  uid: string;
  full_name: string;
  profile_picture: string;
  fcmToken: string;
  vippoints: number;
  active: boolean;
  bio: string;
  sex: string;
  token: string;
  avatar: string;
  socialname: string;
  birthdate: number;
  vip: boolean;
  room: string;
  neighbour: string;
}

/** What others see of a member in an event without names. */
export const UNKNOWN_NAME = '???';

/** A participant of a room's video conference. `name` is the full name, "@" and the uid. */
export interface Participant {
  id: string;
  name: string;
  /** Only in the entry that participants write for themselves. */
  uid?: string;
}

/** The document `conferenceUsers/{room}`, by participant id. */
export type Participants = Record<string, Participant>;

/** The document `userOnEvent/{event}/{promoter}_{list}/{uid}`. */
export interface GuestListEntry {
  uid: string;
  cpf: string;
  email: string;
  full_name: string;
  list: string;
  phone: string;
  profile_picture: string;
  promoter: string;
  checkin: number;
  checkout: number;
  paid: number;
  token: string;
  fcmToken: string;
  friends?: unknown;
}

/** The documents of `userFollows` and `userFollowing`. */
export type Follow = Pick<UserRecord, 'uid' | 'full_name' | 'profile_picture'>;
