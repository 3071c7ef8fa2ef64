/*
 * Shows the person in the shared `talkTo`, first with what is known there and then with the stored
 * record. The constructor fills the card, follows the person's gallery and starts `load`, which
 * puts the record back into `talkTo` and has the contact kept. For a guest only the first of these
 * happens, and without a `talkTo` the card stays blank. The gallery is followed until the screen
 * is destroyed.
 */
import { Component, computed, inject, type OnDestroy, signal } from '@angular/core';
import { call } from '../../../backend/call';
import { documents, realtimePaths } from '../../../catalogue';
import { isGuest } from '../../../model/ids';
import type { Photo } from '../../../model/reports';
import type { UserRecord } from '../../../model/user';
import { actionsFor } from '../../host/requests/person-actions';
import { IconComponent } from '../../kit/icon/icon.component';
import { AvatarComponent } from '../../kit/lists/avatar.component';
import { TranslateModule } from '../../texts/translate.module';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';

/** Somebody's card, and what the user may do with them. Who looks at it keeps the contact, and so does the other. */
@Component({
  selector: 'profile-screen',
  imports: [AvatarComponent, IconComponent, PhonePageComponent, TranslateModule],
  template: `
    <phone-page [heading]="'PROFILE' | translate">
      @let person = user();
      <div class="who">
        <kit-avatar size="6rem" [src]="person.profile_picture" [name]="person.full_name" />
        <h3>{{ person.full_name }}</h3>
        @if (person.neighbour) {
          <small>{{ person.neighbour }}</small>
        }
        @if (person.bio) {
          <p>{{ person.bio }}</p>
        }
      </div>
      <div class="near">
        @for (action of near(); track action.id) {
          <button type="button" (click)="action.run(person, phone.host)">
            <kit-icon [name]="action.icon" />{{ action.label | translate }}
          </button>
        }
      </div>
      @if (images().length) {
        <div class="images">
          @for (image of images(); track image) {
            <button type="button" [attr.aria-label]="'PHONE_PICTURE' | translate" (click)="seePhoto(image)">
              <img [src]="image.url" alt="" loading="lazy" />
            </button>
          }
        </div>
      }
      <div class="far">
        @for (action of far(); track action.id) {
          <button
            type="button"
            class="button"
            [class.risky]="action.danger"
            (click)="action.run(person, phone.host)"
          >
            <kit-icon [name]="action.icon" />{{ action.label | translate }}
          </button>
        }
      </div>
    </phone-page>
  `,
  styleUrl: './profile-screen.component.css',
})
export class ProfileScreenComponent implements OnDestroy {
  protected readonly phone = inject(Phone);
  protected readonly user = signal<UserRecord>({ uid: '' });
  /** The newest first. */
  protected readonly images = signal<readonly Photo[]>([]);
  /**
   * `near` and `far` both cut from this one list, so an action taken out here is missing from
   * both.
   */
  private readonly actions = computed(() =>
    actionsFor(this.user(), this.phone.host).filter(({ id }) => id !== 'contact'),
  );
  /**
   * The first four stand above the pictures and the rest below: six actions give four and two,
   * three give three and none.
   */
  protected readonly near = computed(() => this.actions().slice(0, 4));
  protected readonly far = computed(() => this.actions().slice(4));
  /**
   * Does nothing until a gallery is followed, so `ngOnDestroy` can call it even when the
   * constructor returned early.
   */
  private endGallery = () => {};

  constructor() {
    // Read once, as the card is built: a later change of `talkTo` does not change whom it shows.
    const { talkTo } = this.phone.state;
    if (!talkTo) return;
    this.show(talkTo);
    if (isGuest(talkTo.uid)) return;
    const { feeds } = this.phone.host.backend;
    // Each photo is put in front of the others, so the newest comes first as long as the feed
    // delivers the older ones before it.
    this.endGallery = feeds.follow(realtimePaths.gallery(talkTo.uid), (photo) =>
      this.images.update((images) => [photo, ...images]),
    );
    void this.load(talkTo.uid);
  }

  ngOnDestroy(): void {
    this.endGallery();
  }

  protected seePhoto({ url }: Photo): void {
    void this.phone.host.dialogs.ask({ picture: { src: url }, width: '40rem', confirm: null, close: true });
  }

  private show(user: UserRecord): void {
    // The copy carries the name as this user reads it, and leaves the record it was made from
    // untouched.
    this.user.set({ ...user, full_name: this.phone.nameOf(user) });
  }

  private async load(uid: string): Promise<void> {
    const { host, state, isGuest: guest } = this.phone;
    // A failed read counts as no record, and the card keeps what `talkTo` gave it.
    const record = await host.backend.records.read(documents.users().at(uid)).catch(() => undefined);
    if (!record) return;
    this.show(record);
    // The stored record goes back, not the copy with the name changed for display.
    state.talkTo = record;
    // Guests keep no contacts, and nobody becomes a contact of their own.
    if (guest || uid === this.phone.uid) return;
    // The card is already complete here, so a failure is only logged and the user is not told.
    await call('keepContact', { uid }).catch((error: unknown) =>
      console.warn('The contact was not kept.', error),
    );
  }
}
