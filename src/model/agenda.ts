import type { RoomRecord } from './room';
import type { UserRecord } from './user';

/** The document `eventOnApp/{id}`: an event of a company's agenda or, with `father`, one of its activities. */
export interface EventOnAppBean {
  id: string;
  name: string;
  description?: string;
  attractions?: string;
  start: number;
  end: number;
  color?: string;
  company?: string;
  father?: string;
  speakers?: UserRecord[];
  organizers?: UserRecord[];
  speaker?: UserRecord[];
  organizer?: UserRecord[];
  /** The first is the one that opens. */
  rooms?: RoomRecord[];
  background?: string;
  icon?: string;
}
