import type { Observable } from 'rxjs';
import type { CompanyDocument } from '../../model/company';
import type { EventDocument } from '../../model/event';
import type { ItemBean } from '../../model/item';
import type { DeliveredRoom } from '../../model/room';
import type { UserSkills } from '../../model/skills';
import type { UserRecord } from '../../model/user';
import type { Backend } from '../connect';
import type { Stores } from '../stores';

/** The part of the shell's shared state that the operations read or fill. */
export interface SharedState {
  instagramUser: UserRecord | null;
  event: EventDocument | null;
  events: EventDocument[] | null;
  company: CompanyDocument | null;
  room?: DeliveredRoom;
  userEventContainer?: ItemBean[];
  userEventSkills?: UserSkills;
  token: string | null;
  android: boolean;
  mapSession?: string;
}

/** An answer whose body is JSON text. */
export interface JsonAnswer {
  readonly status: number;
  readonly body: string | null;
}

/** Sends a request each time somebody subscribes. */
export interface JsonRequests {
  get(url: string): Observable<JsonAnswer>;
  post(url: string, body: unknown): Observable<JsonAnswer>;
}

/** What every operation works with. */
export interface Context extends Stores {
  backend: Backend;
  state: SharedState;
  requests: JsonRequests;
  /** Shows the user a message. */
  tell(title: string, text: string): void;
}

/** The id of the world the page is in. */
export function currentEvent({ state }: Pick<Context, 'state'>): string {
  return String(required(state.event?.id, 'event'));
}

export function currentCompany({ state }: Pick<Context, 'state'>): string {
  return required(state.company?.dbId, 'company');
}

export function currentRoom({ state }: Pick<Context, 'state'>): string {
  return required(state.room?.id, 'room');
}

export function currentUser({ state }: Pick<Context, 'state'>): UserRecord {
  return required(state.instagramUser, 'user');
}

function required<T>(value: T | null | undefined, what: string): T {
  if (value === null || value === undefined) throw new Error(`The page has no ${what} yet.`);
  return value;
}
