/*
 * Finds out whose page is wanted, reads that subject's posts once, and keeps lists of followers
 * and follows beside them. Everything hangs on the `user` signal: `load()` fills it, the two
 * contact lists take their path from it, and `follow()` does nothing without it. `state` tells
 * which of the outcomes of loading is current, while `loaded` is emitted after each attempt,
 * whatever came of it.
 */
import { Component, computed, inject, type OnInit, output, signal } from '@angular/core';
import { follow } from '../../../backend/records/contacts';
import { documents, type CollectionPath } from '../../../catalogue';
import { isGuest } from '../../../model/ids';
import type { Follow } from '../../../model/membership';
import { cssUrl } from '../../../model/safe-url';
import type { SocialEntry } from '../../../model/social';
import type { UserRecord } from '../../../model/user';
import { IconComponent } from '../../kit/icon/icon.component';
import { RowComponent } from '../../kit/lists/row.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { DEFAULT_PROFILE_PICTURE } from '../../services/app-data.service';
import { connectedBackend } from '../../services/backend';
import { liveList } from '../../services/live-list';
import { nameFor } from '../../services/names';
import { offerAccount } from '../../services/offer-account';
import { Page } from '../../services/page';
import { refusalText } from '../../services/refusals.texts';
import { TranslateModule } from '../../texts/translate.module';
import { EntryCardComponent } from '../list/entry-card.component';
import { NearbyDirective } from '../list/nearby.directive';

/**
 * The fields that people and companies have in common here, so that the rest of the class needn't
 * ask which of them it shows.
 */
type Subject = Pick<UserRecord, 'uid' | 'full_name' | 'profile_picture'>;

/**
 * A missing name counts as empty and so comes first: undefined, "Ann", "Bob".
 */
const byName = (one: Follow, other: Follow) => (one.full_name ?? '').localeCompare(other.full_name ?? '');

/** The public page of a user or a company: what they posted, who follows them, and whom they follow. */
@Component({
  selector: 'profile',
  imports: [
    EmptyComponent,
    EntryCardComponent,
    IconComponent,
    LoadingComponent,
    NearbyDirective,
    RowComponent,
    TranslateModule,
  ],
  templateUrl: './profile.component.html',
  styleUrls: ['../list/cards.css', './profile.component.css'],
})
export class ProfileComponent implements OnInit {
  readonly looked = output<SocialEntry>();
  readonly entered = output<SocialEntry>();
  /** The cards have come, or won't. */
  readonly loaded = output();
  /**
   * Undefined until a load has succeeded. The contact lists have no path and nobody can be
   * followed before that.
   */
  protected readonly user = signal<Subject | undefined>(undefined);
  protected readonly items = signal<readonly SocialEntry[]>([]);
  protected readonly posts = computed(() => this.items().length);
  protected readonly state = signal<'loading' | 'failed' | 'nobody' | 'unknown' | 'there'>('loading');
  /**
   * Undefined, not false, while the followers haven't come. It may name `followers` and `page`
   * above their declarations because a computed runs when it is first read, not when it is made.
   */
  protected readonly following = computed(() =>
    this.followers.records()?.some(({ uid }) => uid === this.page.state.instagramUser?.uid),
  );
  protected readonly background = cssUrl;
  protected readonly unnamed = DEFAULT_PROFILE_PICTURE;
  protected readonly page = inject(Page);
  protected readonly followers = liveList(this.contacts(documents.followers), (all) => all.sort(byName));
  protected readonly follows = liveList(this.contacts(documents.follows), (all) => all.sort(byName));
  private isFollowing = false;

  ngOnInit(): void {
    void this.load();
  }

  protected async load(): Promise<void> {
    this.state.set('loading');
    try {
      const user = await this.subject();
      // With a target, somebody was asked for and no record was found; without one, there is no
      // user to show instead.
      if (!user) return this.state.set(this.page.state.target ? 'unknown' : 'nobody');
      const { records } = this.page.backend;
      const entries = await records.list(documents.socialEntries(), {
        where: [['user.uid', '==', user.uid]],
      });
      // The posts are set before the user and the state, so whoever sees "there" finds both
      // filled.
      this.items.set(entries.reverse());
      this.user.set(user);
      this.state.set('there');
    } catch (error) {
      console.error('Error getting documents: ', error);
      this.state.set('failed');
    } finally {
      // Runs after the early return and after a failure too, so whoever waits for the cards isn't
      // left waiting. A further call of `load()` emits again.
      this.loaded.emit();
    }
  }

  /** The subject's followers tell at once that one more has come. */
  protected async follow(): Promise<void> {
    const [{ instagramUser }, user] = [this.page.state, this.user()];
    if (!user || this.isFollowing) return;
    if (!instagramUser || isGuest(instagramUser.uid)) return offerAccount(this.page, 'FEED_NEEDS_ACCOUNT');
    // Nothing is awaited between the check and this line, so a second press during the request
    // ends at the check. A guest is turned away earlier and leaves the flag as it was.
    this.isFollowing = true;
    try {
      await follow(connectedBackend(), instagramUser, user as UserRecord);
    } catch (error) {
      console.error(error);
      this.page.toasts.show(refusalText(error, this.page, 'FEED_NOT_SENT'), 'warning');
    }
    // Reached after a failure as well, since the catch doesn't throw on: one can press again.
    this.isFollowing = false;
  }

  protected nameOf({ uid, full_name = '' }: Subject): string {
    return nameFor(uid, full_name, this.page);
  }

  protected visit(uid: string): void {
    void this.page.open.open('reloadUser', { target: { uid } });
  }

  private contacts(place: (uid: string) => CollectionPath<Follow>) {
    // The user is read inside the returned function, at each call, because these lists are set up
    // while the class is built and there is no user yet.
    return () => {
      const user = this.user();
      return user && place(user.uid);
    };
  }

  private async subject(): Promise<Subject | undefined> {
    const { state, backend } = this.page;
    const { target, instagramUser } = state;
    // A target without a uid counts as none: the page is then that of the user in the state, if
    // there is one.
    if (!target || typeof target !== 'object' || !('uid' in target)) return instagramUser ?? undefined;
    if (!target.company) return backend.records.read(documents.users().at(target.uid));
    const company = await backend.records.read(documents.companies().at(target.uid));
    // A company keeps its name and picture under other fields, so they are put into the common
    // shape. The uid comes from the target, and a company that isn't found stays empty, which
    // `load()` shows as "unknown".
    return company && { uid: target.uid, full_name: company.name, profile_picture: company.thumbnail };
  }
}
