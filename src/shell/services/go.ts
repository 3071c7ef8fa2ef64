import { leaveFor } from '../../backend/server-back';
import { safeUrl } from '../../model/safe-url';
import type { AppDataService } from './app-data.service';
import { meetingAddress, roomAddress } from './address';

/** Takes the user to another page. Worlds are left by loading one. */
export interface Go {
  room(id: string): void;
  /** A meeting room has a screen of its own. */
  meeting(id: string): void;
  /** An address from a record or a message: only pages are opened, and what is no page is ignored. */
  link(address: unknown, how?: 'here' | 'instead' | 'window'): void;
}

/** Out of a room one comes into the one that it belongs to, and out of that onto the front page. */
export function goOut({ go, state }: { go: Go; state: Pick<AppDataService, 'room'> }): void {
  const { id, father } = state.room ?? {};
  if (father && father !== id) go.room(father);
  else go.link('/');
}

export function goFrom(state: Pick<AppDataService, 'event'>): Go {
  const open = (address: string, how: 'here' | 'instead' | 'window') => {
    if (how === 'window') window.open(address, '_blank', 'noopener');
    else void leaveFor(address, how === 'instead' ? 'replace' : 'assign');
  };
  return {
    room: (id) => open(roomAddress(state.event?.id, id), 'here'),
    meeting: (id) => open(meetingAddress(state.event?.id, id), 'instead'),
    link: (address, how = 'here') => {
      const safe = safeUrl(address);
      if (safe) open(safe, how);
    },
  };
}
