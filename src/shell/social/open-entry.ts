import { inject, Injectable, NgZone, type OnDestroy } from '@angular/core';
import { countView, like, storeComment } from '../../backend/records/social';
import { documents } from '../../catalogue';
import { isGuest } from '../../model/ids';
import type { DeliveredRoom } from '../../model/room';
import type { RoomComment, SocialEntry } from '../../model/social';
import { timeNow } from '../../model/time-now';
import type { UserRecord } from '../../model/user';
import { deliveredRoom } from '../host/core/room-load';
import type { Nothing } from '../kit/openers/screens';
import { connectedBackend } from '../services/backend';
import { offerAccount } from '../services/offer-account';
import { Page } from '../services/page';
import { refusalText } from '../services/refusals.texts';
import './social.texts';

declare module '../kit/openers/screens' {
  interface Screens {
    'social-modal': Nothing;
    'advertising-modal': Nothing;
    'advertising-reload': Nothing;
    reloadUser: Nothing;
  }
}

/** What a card leads to: a room with its things, or the page that the card itself names. */
export type Place = DeliveredRoom | SocialEntry;

/**
 * The card that is open. What it leads to is fetched while one reads, and is nobody's present room until somebody enters
 * it: until then things stay where they are.
 */
@Injectable()
export class OpenEntry implements OnDestroy {
  /** The user has liked it, now or earlier. */
  liked = false;
  private readonly page = inject(Page);
  private readonly zone = inject(NgZone);
  private place?: Promise<Place | undefined>;
  private seen?: Promise<void>;
  private endComments = () => {};
  private endCounts = () => {};
  /** Whoever presses again means the same comment, which may have arrived. */
  private tried?: RoomComment;

  get isMine(): boolean {
    const { socialRoom, instagramUser } = this.page.state;
    return instagramUser !== null && socialRoom?.user.uid === instagramUser.uid;
  }

  /** Chooses a card. False for somebody of whom nothing is known yet: they are asked who they are. */
  choose(entry: SocialEntry): boolean {
    const { state, backend, open } = this.page;
    const user = state.instagramUser;
    if (!user) {
      state.page = 'social';
      void open.open('registerSocialModal');
      return false;
    }
    Object.assign(state, { socialRoom: entry, comments: [] });
    this.tried = undefined;
    this.place = this.findPlace(entry);
    // Whoever enters is told; until then nobody has to know.
    this.place.catch(() => undefined);
    this.seen = this.look(user, entry);
    this.endCounts();
    this.endCounts = backend.records.watch(documents.socialEntries().at(entry.id), (now) =>
      this.zone.run(() => now && Object.assign(entry, { views: now.views, likes: now.likes })),
    );
    this.endComments();
    this.endComments = backend.records.watchList(documents.roomComments(entry.id), (comments) =>
      this.zone.run(() => (state.comments = comments.filter(({ comment }) => comment))),
    );
    return true;
  }

  /** Where the card leads, or nothing once that is gone. */
  whereTo(): Promise<Place | undefined> {
    return this.place ?? Promise.resolve(undefined);
  }

  /** A like counts for those who have looked in, so it comes after that. */
  async likeRoom(): Promise<void> {
    const { instagramUser, socialRoom } = this.page.state;
    if (!instagramUser || !socialRoom || this.liked) return;
    this.liked = true;
    try {
      await this.seen;
      await like(connectedBackend(), instagramUser, { ...socialRoom });
    } catch (error) {
      if (socialRoom === this.page.state.socialRoom) this.liked = false;
      this.tellUnsaved(error);
    }
  }

  /** False when it could not be stored. Guests are offered an account: what people say carries their name. */
  async addComment(text: string): Promise<boolean> {
    const { instagramUser: user, socialRoom } = this.page.state;
    if (!user || !socialRoom || !text.trim()) return false;
    const { uid, full_name: name = '', profile_picture = '' } = user;
    if (isGuest(uid)) {
      await offerAccount(this.page, 'FEED_NEEDS_ACCOUNT');
      return false;
    }
    const fresh = { time: timeNow(), comment: text, user: { uid, name, profile_picture }, uid };
    const comment = (this.tried = this.tried?.comment === text ? this.tried : fresh);
    try {
      await storeComment(this.page.backend, user, socialRoom, comment);
      this.tried = undefined;
      return true;
    } catch (error) {
      this.tellUnsaved(error);
      return false;
    }
  }

  ngOnDestroy(): void {
    this.endCounts();
    this.endComments();
  }

  private async findPlace(entry: SocialEntry): Promise<Place | undefined> {
    if (entry.kind === 'link' && entry.link) return entry;
    const { backend } = this.page;
    const room = await backend.rooms.load(entry.id);
    return room && deliveredRoom(room, backend);
  }

  private async look(user: UserRecord, entry: SocialEntry): Promise<void> {
    const { backend, state } = this.page;
    this.liked = false;
    try {
      // The store tells how often it was seen: counted here as well, it would be one too many.
      await countView(connectedBackend(), user, { ...entry });
      const view = await backend.records.read(documents.userRoomViews(user.uid).at(entry.id));
      if (state.socialRoom === entry && view?.likes) this.liked = true;
    } catch (error) {
      console.warn('A visit was not counted.', error);
    }
  }

  private tellUnsaved(error: unknown): void {
    console.error(error);
    this.page.toasts.show(refusalText(error, this.page, 'FEED_NOT_SENT'), 'warning');
  }
}
