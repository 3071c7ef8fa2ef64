import { Injectable, signal } from '@angular/core';
import type { PresentUser } from '../../../bridge/to-world';
import type { KeptOut } from '../../../model/entry';
import { MenuConfigurationBean } from '../../../model/menu-configuration';
import { placesIn, viewOf, type RoomRecord } from '../../../model/room';
import { safeUrl } from '../../../model/safe-url';
import { FullScreenOffer } from '../../services/full-screen';

/** Why there is no world to see. */
export type EntryFault = KeptOut | 'empty' | 'event' | 'backend' | 'page';

/** Without sound and without an end. A 3D room fills the whole frame: nothing would be seen behind it. */
function videoBehind(room: RoomRecord): string {
  const { videoBackground: id } = room;
  if (!id || viewOf(room) !== 'flat') return '';
  const query = new URLSearchParams({ playlist: id, autoplay: '1', loop: '1', mute: '1' });
  return `https://www.youtube.com/embed/${encodeURIComponent(id)}?${query}`;
}

/** What the screen around the world shows. The host writes it, the components read it. */
@Injectable()
export class HostView {
  /** Where the world stands in a page with a title, keys and an address of its own. None where it fills the window. */
  inPage?: HTMLElement;
  /** The world page that was opened before the visit began. Until then nothing stands over it. */
  readonly ahead = signal<{ address: string; listens: boolean } | undefined>(undefined);
  /** Only what belongs to the room is here: nobody stands in it, and no world page is open. */
  withoutWorld = false;
  /** The world page has no conference, as that for headsets. */
  withoutTalk = false;
  /** The cover lies over the world until its figures stand. */
  readonly covered = signal(true);
  readonly fault = signal<EntryFault | undefined>(undefined);
  /** From 0 to 1. Never goes back, though more and more turns out to be needed. */
  readonly progress = signal(0);
  readonly title = signal('');
  readonly picture = signal('');
  readonly people = signal<readonly PresentUser[]>([]);
  readonly menu = signal(new MenuConfigurationBean());
  /** Address of a video that plays behind the world page. */
  readonly video = signal('');
  /** The world shows something to read: what is not urgent stays out of the way. */
  readonly reading = signal(false);
  /** Nobody else can be met here: the room is for one, or lies over the camera's picture. */
  readonly alone = signal(false);
  /** One stands in a picture and only looks about. */
  readonly looksAbout = signal(false);
  readonly fullScreen = new FullScreenOffer();
  private readonly watchers = new Set<() => void>();

  /** `runs`: the user looks after the room, or the platform, and keeps phone and bag everywhere. */
  showRoom(room: RoomRecord, runs: boolean): void {
    const menu = new MenuConfigurationBean();
    menu.parse(room.menuConfig);
    if (runs) menu.noCell = menu.noBag = false;
    if (this.withoutWorld) menu.noMute = menu.noVideo = menu.noEmoji = menu.noCloseUsers = menu.noZoom = true;
    if (this.withoutTalk) menu.noMute = menu.noVideo = true;
    this.menu.set(menu);
    this.name(room);
    this.picture.set(safeUrl(room.photo) ?? '');
    this.video.set(videoBehind(room));
    this.alone.set(Boolean(room.ar) || placesIn(room) === 0);
  }

  /** What the cover says of a room while it is opened. */
  name(room: RoomRecord): void {
    this.title.set(room.roomName || room.name || '');
    this.looksAbout.set(viewOf(room) === 'photo');
  }

  showPeople(people: readonly PresentUser[]): void {
    this.people.set(people);
    for (const tell of this.watchers) tell();
  }

  /** Calls whenever other people are here, until the returned function is called. */
  onPeople(tell: () => void): () => void {
    this.watchers.add(tell);
    return () => void this.watchers.delete(tell);
  }

  /** The room's own files make up most of the wait. More may turn out to be needed until it is seen. */
  load(finished: number, total: number): void {
    this.advance(0.2 + (0.8 * finished) / (total + 1));
  }

  advance(to: number): void {
    this.progress.update((before) => Math.max(before, Math.min(to, 1)));
  }
}
