import { Component, inject, type OnDestroy, signal } from '@angular/core';
import { documents, realtimePaths } from '../../../backend/catalogue';
import { isGuest } from '../../../model/ids';
import type { Photo } from '../../../model/reports';
import { shownName } from '../../../model/user';
import { IconComponent } from '../../kit/icon/icon.component';
import { ModalComponent } from '../../kit/modal/modal.component';
import { Openers } from '../../kit/openers/openers.service';
import { type Contact, AppDataService, DEFAULT_PROFILE_PICTURE } from '../../services/app-data.service';
import '../../texts/requests.texts';
import { TranslateModule } from '../../texts/translate.module';
import { CurrentWorld } from '../core/current-world';
import type { Host } from '../core/host';
import { runsHere } from '../core/rights';
import { askContact, goto, kick, videoConference, yoink } from './ask';

type Person = Contact & { bio?: string; company?: string };

/** Somebody met in the world: who they are, and what the user may ask them. Opened with the person in `friendOnEvent`. */
@Component({
  selector: 'user-interaction-modal',
  imports: [IconComponent, ModalComponent, TranslateModule],
  templateUrl: './user-interaction-modal.component.html',
  styleUrl: './user-interaction-modal.component.css',
})
export class UserInteractionModalComponent implements OnDestroy {
  protected readonly user = signal<Person>({ uid: '' });
  /** The newest first. */
  protected readonly images = signal<readonly Photo[]>([]);
  protected readonly canAskContact = signal(false);
  protected readonly canKick = signal(false);
  protected readonly noPicture = DEFAULT_PROFILE_PICTURE;
  protected readonly actions = { askContact, goto, kick, videoConference, yoink };
  private readonly state = inject(AppDataService);
  private readonly openers = inject(Openers);
  private readonly current = inject(CurrentWorld);
  private readonly unregister = this.openers.register('userInteractionModalClick', () => this.change());
  private endGallery = () => {};

  ngOnDestroy(): void {
    this.unregister();
    this.endGallery();
  }

  protected do(action: (other: Contact, host: Host) => Promise<boolean>): void {
    void action(this.user(), this.current.host!).then(
      (sent) => sent && this.openers.close('userInteractionModal'),
    );
  }

  private async change(): Promise<void> {
    const { friendOnEvent } = this.state;
    const { host } = this.current;
    if (!friendOnEvent || !host) return;
    this.endGallery();
    this.images.set([]);
    this.show(friendOnEvent);
    if (isGuest(friendOnEvent.uid)) return;
    const { feeds, records } = host.backend;
    this.endGallery = feeds.follow(realtimePaths.gallery(friendOnEvent.uid), (photo) =>
      this.images.update((images) => [photo, ...images]),
    );
    const record = await records.read(documents.users().at(friendOnEvent.uid)).catch(() => undefined);
    if (record && this.user().uid === record.uid) this.show(record);
  }

  private show(person: Person): void {
    const guest = isGuest(person.uid);
    const { company } = this.state.instagramUser!;
    this.user.set({ ...person, full_name: shownName(person) });
    // Colleagues have each other's contact already.
    this.canAskContact.set(!guest && !(company && company === person.company));
    this.canKick.set(guest || runsHere(this.state));
  }
}
