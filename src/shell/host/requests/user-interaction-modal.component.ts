/*
 * Shows one person with their gallery and the actions open towards them. The registered
 * 'userInteractionModalClick' runs change(), which puts up the person already at hand and then,
 * except for guests, follows their gallery and reads their stored record. The user signal ties
 * this together: the actions derive from it, and a late record is held against it before it may
 * replace what is shown.
 */
import { Component, computed, inject, type OnDestroy, signal } from '@angular/core';
import { documents, realtimePaths } from '../../../catalogue';
import { isGuest } from '../../../model/ids';
import type { Photo } from '../../../model/reports';
import { shownName } from '../../../model/user';
import { IconComponent } from '../../kit/icon/icon.component';
import { ModalComponent } from '../../kit/modal/modal.component';
import { DEFAULT_PROFILE_PICTURE } from '../../services/app-data.service';
import { Page } from '../../services/page';
import '../../texts/requests.texts';
import { TranslateModule } from '../../texts/translate.module';
import { CurrentWorld } from '../core/current-world';
import { actionsFor, type PersonAction, type Someone } from './person-actions';

type Person = Someone & { bio?: string };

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
  protected readonly noPicture = DEFAULT_PROFILE_PICTURE;
  /**
   * Without a host or a uid the list is empty, so do() can rely on a host being there.
   */
  protected readonly actions = computed(() => {
    const { host } = this.current;
    return host && this.user().uid ? actionsFor(this.user(), host) : [];
  });
  private readonly page = inject(Page);
  private readonly current = inject(CurrentWorld);
  private readonly unregister = this.page.open.register('userInteractionModalClick', () => this.change());
  private endGallery = () => {};

  ngOnDestroy(): void {
    this.unregister();
    this.endGallery();
  }

  protected do(action: PersonAction): void {
    // The window closes only if the action resolves to something truthy; otherwise it stays open.
    const close = this.page.open.closeLater('userInteractionModal');
    void action.run(this.user(), this.current.host!).then((sent) => sent && close());
  }

  private async change(): Promise<void> {
    const { friendOnEvent } = this.page.state;
    const { host } = this.current;
    if (!friendOnEvent || !host) return;
    // The former gallery ends before the list is emptied, so that its photos can't land among
    // those of the next person.
    this.endGallery();
    this.images.set([]);
    this.show(friendOnEvent);
    if (isGuest(friendOnEvent.uid)) return;
    const { feeds, records } = host.backend;
    this.endGallery = feeds.follow(realtimePaths.gallery(friendOnEvent.uid), (photo) =>
      this.images.update((images) => [photo, ...images]),
    );
    const record = await records.read(documents.users().at(friendOnEvent.uid)).catch(() => undefined);
    // Another person may have been opened during the read. If a1 was opened and then b2, a1's
    // record finds 'b2' in user() and is dropped. A failed read gives undefined and leaves the
    // first version standing.
    if (record && this.user().uid === record.uid) this.show(record);
  }

  private show(person: Person): void {
    this.user.set({ ...person, full_name: shownName(person) });
  }
}
