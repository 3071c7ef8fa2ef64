/*
 * Shows another room, or a page in its place, in a frame inside a dialog. It is reached by name
 * through page.open, whose two registrations lead to reload and unload. For a room, reload first
 * ends what was shown, then sets the frame's address, passes changes of the room's items into the
 * frame and listens to what comes back from it. unload takes all of that down again, and runs on
 * closing, before each reload and when the component is destroyed.
 */
import { openOutside } from '../../../../backend/records/outside-links';
import { Component, inject, type OnDestroy, type OnInit, signal } from '@angular/core';
import type { FromWorldMessage } from '../../../../bridge/messages';
import { listenToWorld, postToFrame } from '../../../../bridge/shell-side';
import { documents } from '../../../../catalogue';
import { isGuest } from '../../../../model/ids';
import { itemOf } from '../../../../model/item';
import { copyOf } from '../../../../model/merge';
import { safeUrl } from '../../../../model/safe-url';
import { askLink } from '../../../host/things/decoration-link';
import { editsHere } from '../../../services/rights';
import { IconComponent } from '../../../kit/icon/icon.component';
import { ModalComponent } from '../../../kit/modal/modal.component';
import { Page } from '../../../services/page';
import { TranslateModule } from '../../../texts/translate.module';
import '../../things/notes/notes.texts';

/** The world page knows by it that the shell's broadcasts mean another world. */
const FRAME = 'roomItemFrame';
/**
 * From the type of a change in the stored items to the message that the frame gets: a 'removed'
 * item is posted as 'removeItem'.
 */
const KINDS = { added: 'addItem', modified: 'updateItem', removed: 'removeItem' } as const;

/**
 * Without a room nothing is shown. The id belongs to the thing that stands for the room, and
 * without it the link can't be changed. A link that passes safeUrl is shown instead of the room.
 */
interface SubRoom {
  room?: string;
  name?: string;
  id?: string;
  link?: string;
}

/** Looks into a small room that a thing stands for, such as the top of a desk with its notes. */
@Component({
  selector: 'room-item-modal',
  imports: [IconComponent, ModalComponent, TranslateModule],
  template: `
    <kit-modal id="RoomItemModal" width="60rem" [heading]="name()" (closed)="unload()">
      <div class="sheet-body">
        @if (link(); as link) {
          <iframe id="roomItemFrame" allow="autoplay" [title]="name()" [src]="link | safe"></iframe>
        }
        <div class="actions">
          @if (mayAdd()) {
            <button type="button" class="button main" (click)="addItem()">
              <kit-icon name="add" />{{ 'NOTE_NEW' | translate }}
            </button>
          }
          <button type="button" class="button" (click)="gotoBag()">
            <kit-icon name="bag" />{{ 'SUB_ROOM_BAG' | translate }}
          </button>
          @if (mayEdit()) {
            <button type="button" class="button" (click)="askLink()">
              <kit-icon name="link" />{{ 'SUB_ROOM_LINK' | translate }}
            </button>
          }
        </div>
      </div>
    </kit-modal>
  `,
  styles: `
    iframe {
      width: 100%;
      height: min(32rem, 60dvh);
      border: 0;
      border-radius: var(--radius);
      background: #000;
    }
  `,
})
export class RoomItemModal implements OnInit, OnDestroy {
  protected readonly link = signal('');
  protected readonly name = signal('');
  private shown: SubRoom = {};
  private readonly page = inject(Page);
  /**
   * These last as long as the component; those in unwatch only as long as one room is shown.
   */
  private readonly ends: (() => void)[] = [];
  private unwatch: (() => void)[] = [];

  ngOnInit(): void {
    this.ends.push(
      this.page.open.register('RoomItemModalClick', ({ param }) => this.reload(param)),
      this.page.open.register('RoomItemModalUnload', () => this.unload()),
    );
  }

  ngOnDestroy(): void {
    this.unload();
    for (const end of this.ends) end();
  }

  reload(shown: SubRoom = {}): void {
    // Comes before the check for a room, so a call without one still clears away what was shown.
    this.unload();
    if (!shown.room) return;
    this.shown = shown;
    this.name.set(shown.name ?? '');
    const { backend, state } = this.page;
    // Claims the focus for this frame; unload gives it back.
    state.focusIframe = FRAME;
    const { uid = '' } = state.instagramUser ?? {};
    const lg = this.page.language();
    // If safeUrl gives nothing for the link, the room itself is loaded. URLSearchParams does the
    // escaping: uid "u1", room "a b" and lg "en" become uid=u1&room=a+b&lg=en.
    this.link.set(safeUrl(shown.link) ?? `/game.html?${new URLSearchParams({ uid, room: shown.room, lg })}`);
    this.unwatch = [
      backend.items.watch(documents.roomItems(shown.room), (changes) => {
        for (const { type, item } of changes)
          postToFrame(FRAME, KINDS[type], { item: copyOf(itemOf(item).storedForm()) });
      }),
      listenToWorld(
        () => [FRAME],
        (message) => this.hear(message),
      ),
    ];
  }

  /** The other world ends with its frame. */
  unload(): void {
    // An empty link is falsy in the template, which takes the frame out of the page.
    this.link.set('');
    this.name.set('');
    const { state } = this.page;
    // Cleared only while it still names this frame, so that a focus which has gone elsewhere stays
    // there.
    if (state.focusIframe === FRAME) state.focusIframe = '';
    // splice(0) empties the list as it hands it over, so a second unload finds nothing to end
    // twice.
    for (const end of this.unwatch.splice(0)) end();
  }

  /** Whoever has an account may leave a note. */
  protected mayAdd(): boolean {
    return !isGuest(this.page.state.instagramUser?.uid);
  }

  protected mayEdit(): boolean {
    // askLink relies on this check for the id, which it takes for granted.
    return editsHere(this.page.state) && this.shown.id !== undefined;
  }

  protected addItem(): void {
    void this.page.open.open('noteModal', { param: { room: this.shown.room } });
  }

  protected gotoBag(): void {
    void this.page.open.open('containerModal', { object: null });
  }

  /** The decoration shows a page instead of its room; without an address the room again. */
  protected async askLink(): Promise<void> {
    // Held from before the question: by the time it is answered another room may be shown, and the
    // link must go with the thing it was asked for.
    const { page, shown } = this;
    // The imported function, not this method, which would need "this." in front.
    const link = await askLink({ id: shown.id!, link: shown.link }, page);
    // Undefined leaves everything as it is. Any other answer goes through the registration above,
    // so the frame is loaded anew by reload.
    if (link !== undefined) await page.open.open('RoomItemModalClick', { param: { ...shown, link } });
  }

  /** Pages that things in there lead to. */
  private hear(message: FromWorldMessage): void {
    // The listener gets the frame's other messages too; only these two kinds carry a link to open.
    if (message.kind !== 'embed' && message.kind !== 'openLink') return;
    const { link } = message.param as { link?: string };
    if (safeUrl(link)) openOutside(link!, this.page);
  }
}
