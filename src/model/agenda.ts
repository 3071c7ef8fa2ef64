import type { RoomRecord } from './room';
import type { Wording } from './texts/wording';
import type { UserRecord } from './user';

/** Somebody of an event. Everybody reads the agenda, so it holds what the person is called and no more. */
export type AgendaPerson = Pick<UserRecord, 'uid' | 'full_name' | 'profile_picture'>;

/** Where it takes place. The room's own record says how it looks now. */
export type AgendaRoom = Pick<RoomRecord, 'id' | 'roomName'>;

/** The document `eventOnApp/{id}`: an event of a company's agenda or, with `father`, one of its activities. */
export interface EventOnAppBean {
  id: string;
  name: string;
  /** The texts in other languages. */
  wording?: readonly Wording[];
  description?: string;
  attractions?: string;
  start: number;
  end: number;
  color?: string;
  company?: string;
  father?: string;
  /** An event's. */
  speakers?: AgendaPerson[];
  organizers?: AgendaPerson[];
  /** An activity's, from among those of its event. */
  speaker?: AgendaPerson[];
  organizer?: AgendaPerson[];
  /** The ids of all these people: everybody finds their own dates by them. */
  people?: string[];
  /** The first is the one that opens. */
  rooms?: AgendaRoom[];
  background?: string;
  icon?: string;
}

export const earliestFirst = <T extends Pick<EventOnAppBean, 'start'>>(all: T[]): T[] =>
  all.sort((one, other) => one.start - other.start);

export const agendaPerson = ({ uid, full_name = '', profile_picture = '' }: UserRecord): AgendaPerson => ({
  uid,
  full_name,
  profile_picture,
});

export const agendaRoom = ({ id, roomName = '' }: AgendaRoom): AgendaRoom => ({ id, roomName });

export const ROLES = ['speakers', 'organizers', 'speaker', 'organizer'] as const;
export type Role = (typeof ROLES)[number];

/** The event with `people` as its lists say. */
export function withPeople(event: EventOnAppBean): EventOnAppBean {
  const uids = ROLES.flatMap((role) => event[role] ?? []).flatMap(({ uid }) => uid ?? []);
  return { ...event, people: [...new Set(uids)] };
}
