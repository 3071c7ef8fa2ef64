/*
 * Starts the talk with the character that a room's thing names, given only the user, thing and
 * room in the query of the address. Each new query runs load, which shows the loading state, has
 * read fill the shared state, and then shows either the talk or that nobody speaks here. The talk
 * component is drawn in all three cases and is given only its manner, so the state has to be
 * filled before its reload is called.
 */
import { Component, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Params } from '@angular/router';
import { documents } from '../../catalogue';
import { manners } from '../../model/npc-dialog';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { Page } from '../services/page';
import { SiteLanguage } from '../services/site-language';
import { TranslateModule } from '../texts/translate.module';
import './npc.texts';
import { PageTalkComponent } from './page-talk.component';
import { userOf } from './page-user';

/** Other pages hold this one: whoever a thing in a room names speaks to the user here, without a world. */
@Component({
  selector: 'media-page',
  imports: [EmptyComponent, LoadingComponent, PageTalkComponent, TranslateModule],
  template: `
    @switch (shown()) {
      @case ('loading') {
        <kit-loading />
      }
      @case ('talk') {
        <kit-empty icon="chat" [heading]="talk().name()">
          <button type="button" class="button main" (click)="reload()">
            {{ 'MEDIA_AGAIN' | translate }}
          </button>
        </kit-empty>
      }
      @default {
        <kit-empty
          icon="chat"
          [heading]="'MEDIA_NOBODY' | translate"
          [text]="'MEDIA_NOBODY_TEXT' | translate"
        />
      }
    }
    <page-talk [manner]="manner" />
  `,
  styleUrl: './embedded-page.css',
})
export class MediaPageComponent {
  protected readonly manner = manners.media;
  protected readonly shown = signal<'loading' | 'talk' | 'nobody'>('loading');
  /**
   * Reading it before the first drawing would throw. load may start in the constructor, but it
   * reaches the talk only after waiting for its reads.
   */
  protected readonly talk = viewChild.required(PageTalkComponent);
  private readonly page = inject(Page);
  /**
   * The query asked for last. It is compared by identity, so that a slower, older load can tell it
   * has been overtaken.
   */
  private asked?: Params;

  constructor() {
    inject(SiteLanguage).speak();
    inject(ActivatedRoute)
      .queryParams.pipe(takeUntilDestroyed())
      .subscribe((address) => void this.load(address));
  }

  reload(): Promise<boolean> {
    return this.talk().reload();
  }

  private async load(address: Params): Promise<void> {
    this.asked = address;
    this.shown.set('loading');
    // A failed read counts as nobody being here, so the page doesn't stay at loading.
    const found = await this.read(address).catch((error: unknown) => {
      console.warn('Whoever speaks here could not be read.', error);
      return false;
    });
    // If address A is still being read when B arrives, A ends here without touching what B shows.
    if (address === this.asked) this.shown.set(found ? 'talk' : 'nobody');
  }

  private async read(address: Params): Promise<boolean> {
    const { backend, state } = this.page;
    const [uid, item, room] = ['uid', 'item', 'room'].map((name) => String(address[name] ?? ''));
    const user = await userOf(uid!, backend);
    // Without a user, a thing or a room there is nobody to speak, and nothing further is read.
    if (!user || !item || !room) return false;
    // What a choice does may depend on the room: it has to know where the user is.
    const place = backend.rooms.load(room);
    const thing = await backend.records.read(documents.roomItems(room).at(item));
    // The room was asked for before the thing and is awaited after it, so the two reads overlap.
    const found = await place;
    // The state is shared, so this check has to stand before the first write: an overtaken address
    // must not replace the character of a newer one.
    if (!thing?.param || address !== this.asked) return false;
    state.selectedItem = thing;
    state.npc = thing.param;
    state.instagramUser = user;
    // A room that isn't found doesn't stop the talk.
    if (found) state.room = found;
    return this.reload();
  }
}
