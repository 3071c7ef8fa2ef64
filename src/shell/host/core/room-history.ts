import type { Location } from '@angular/common';
import type { RoomRecord } from '../../../model/room';
import { PRODUCT } from '../../kit/brand/brand';
import type { HostView } from './view';
import { duringVisits } from './visit';

/** Addresses that are a world's own. Other screens show worlds as well, and their addresses mean something else. */
const OWN = /^\/game(event)?(\/|$)/;

/**
 * Keeps the page's address with the room while the open world goes from one to another: a reload stays in the room,
 * and the browser's back button leads to the one before.
 */
export class RoomHistory {
  constructor(
    private readonly location: Pick<Location, 'go' | 'replaceState'>,
    private readonly comeBack: (room: string) => void,
  ) {}

  /** Returns the end of listening to the browser's buttons. */
  listen(): () => void {
    const moved = () => {
      const room = new URLSearchParams(location.search).get('room');
      if (room && OWN.test(location.pathname)) this.comeBack(room);
    };
    window.addEventListener('popstate', moved);
    return () => window.removeEventListener('popstate', moved);
  }

  /** The user has gone from one room to the next inside the page. */
  move(from: string, to: string): void {
    const query = new URLSearchParams(location.search);
    // After the browser's own buttons the address is there already.
    if (!OWN.test(location.pathname) || from === to || query.get('room') === to) return;
    const named = (room: string) => {
      query.set('room', room);
      return query.toString();
    };
    // The first address need not have named its room.
    this.location.replaceState(location.pathname, named(from));
    this.location.go(location.pathname, named(to));
  }
}

const titleOf = ({ roomName, name }: RoomRecord) => [roomName || name, PRODUCT].filter(Boolean).join(' · ');

/** The browser's tab says where the user is. */
export function nameTab(room: RoomRecord, { inPage, withoutWorld }: HostView): void {
  if (!inPage && !withoutWorld) document.title = titleOf(room);
}

duringVisits(({ room }, { view }) => nameTab(room, view));
