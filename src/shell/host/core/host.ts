import type { DeliveredRoom } from '../../../model/room';
import type { Page } from '../../services/page';
import type { Presence } from '../presence/presence';
import type { Talk } from '../talk/talk';
import type { EntryFault, HostView } from './view';
import type { WorldPort } from './world-port';

/** A page on which a world is open, and what everything around that world works with. */
export interface Host extends Page {
  world: WorldPort;
  talk: Talk;
  view: HostView;
  /** Takes the user to another room on this page: the world, the feed of things and the presence go together. */
  change(room: DeliveredRoom | string): Promise<void>;
  /** The open world page has gone over to another room by itself: the visit goes with it. */
  follow(room: DeliveredRoom | string): Promise<void>;
  /** Nobody can stay here any longer, for the reason that whoever comes now is told. */
  turnAway(fault: EntryFault): void;
  /** Runs what comes often and changes nothing on the shell's screen, so that no view is drawn anew for it. */
  quietly<T>(task: () => T): T;
  /** The user's presence in the present room. */
  presence?: Presence;
}
