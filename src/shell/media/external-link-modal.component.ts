/*
 * Shows a page from outside in a sandboxed frame inside a dialog, and brings the room's own film
 * back when the dialog closes. What to show arrives through the externalLinkModalClick opener and
 * is written into signals, from which the template derives the frame, the heading and the button
 * for editing. The stored address keeps its {uid} placeholder; only the computed link has it
 * filled in.
 */
import { Component, computed, inject, type OnDestroy, signal } from '@angular/core';
import { safeUrl } from '../../model/safe-url';
import { IconComponent } from '../kit/icon/icon.component';
import { ModalComponent } from '../kit/modal/modal.component';
import type { Screens } from '../kit/openers/screens';
import { EmptyComponent } from '../kit/states/empty.component';
import { askLink } from '../host/things/decoration-link';
import { Page } from '../services/page';
import { editsHere } from '../services/rights';
import { TranslateModule } from '../texts/translate.module';
import './popup/popup.texts';

/** A page from outside, shown inside the world. */
@Component({
  selector: 'external-link-modal',
  imports: [EmptyComponent, IconComponent, ModalComponent, TranslateModule],
  template: `
    <kit-modal
      id="externalLinkModal"
      [heading]="name() || ('LINK_PAGE' | translate)"
      [width]="size() ? '100vw' : '60rem'"
      (closed)="close()"
    >
      <div id="external-link-dialog" class="sheet-body" [class.large]="size()">
        @if (link(); as address) {
          <iframe
            sandbox="allow-scripts allow-same-origin allow-forms allow-popups allow-popups-to-escape-sandbox allow-presentation"
            allow="accelerometer; autoplay; encrypted-media; gyroscope; picture-in-picture; fullscreen"
            [title]="name() || ('LINK_PAGE' | translate)"
            [src]="address | safe"
          ></iframe>
          <div class="actions">
            @if (decoration() && editsHere(page.state)) {
              <button type="button" class="button" (click)="changeLink()">
                <kit-icon name="link" />{{ 'SUB_ROOM_LINK' | translate }}
              </button>
            }
            <button type="button" class="button" [attr.aria-pressed]="size()" (click)="toggleSize()">
              <kit-icon [name]="size() ? 'window' : 'fullScreen'" />
              {{ (size() ? 'LINK_SMALL' : 'LINK_LARGE') | translate }}
            </button>
          </div>
        } @else if (stored() !== undefined) {
          <kit-empty icon="link" [heading]="'LINK_NONE' | translate" />
        }
      </div>
    </kit-modal>
  `,
  styles: `
    iframe {
      width: 100%;
      height: calc(80dvh - 10rem);
      border: 0;
      border-radius: var(--radius);
      background: #fff;
    }

    .large iframe {
      height: calc(100dvh - 13rem);
    }
  `,
})
export class ExternalLinkModal implements OnDestroy {
  /** As it is stored, for everybody; undefined until somebody hands one over. */
  protected readonly stored = signal<string | undefined>(undefined);
  /** Some pages want to know who looks at them. */
  protected readonly link = computed(() =>
    safeUrl(this.stored()?.replaceAll('{uid}', this.page.state.instagramUser?.uid ?? '')),
  );
  protected readonly name = signal('');
  /** It fills the window, until the user wants it small again. */
  protected readonly size = signal(false);
  /** What of the room has been clicked, where that is one of its own decorations. */
  protected readonly decoration = signal('');
  /**
   * A template reaches only the members of its class, so the imported function is held here as
   * one.
   */
  protected readonly editsHere = editsHere;
  protected readonly page = inject(Page);
  /**
   * Field initialisers run from top to bottom, so this has to stand below page, which it reads.
   * What register returns is kept for ngOnDestroy.
   */
  private readonly end = this.page.open.register('externalLinkModalClick', ({ param }) => this.change(param));

  ngOnDestroy(): void {
    this.end();
  }

  protected toggleSize(): void {
    this.size.update((isLarge) => !isLarge);
  }

  protected async changeLink(): Promise<void> {
    // The address goes in as stored, with {uid} still in it, and not as link() gives it with the
    // current user's uid. An answer of undefined leaves the page as it is.
    const link = await askLink({ id: this.decoration(), link: this.stored() }, this.page);
    if (link !== undefined) this.stored.set(link);
  }

  /** The room's own film comes back. */
  protected close(): void {
    // Undefined rather than '': with '' the template would show the LINK_NONE notice while the
    // dialog closes.
    this.stored.set(undefined);
    const { state } = this.page;
    const { x = 0, y = 0 } = state.instagramUser?.position ?? {};
    // The stream is emptied before youtubeReload is opened, because YoutubeComponent falls back to
    // the room's video only where it finds no stream. The target becomes the user's own position,
    // or 0, 0 where none is known.
    Object.assign(state, { target: { x: Number(x), y: Number(y) }, stream: '' });
    void this.page.open.open('youtubeReload');
  }

  /** Takes the page that was handed over. */
  private change({ link, name = '', id }: Partial<Screens['externalLinkModal']['param']> = {}): void {
    // Only an id found among the room's objects counts as a decoration. With any other, or with
    // none, decoration becomes '' and the template offers no button to change the link.
    const isDecoration = this.page.state.room?.roomObjects?.some(({ objectId }) => objectId === id);
    this.decoration.set((isDecoration && id) || '');
    this.stored.set(link ?? '');
    this.name.set(name);
  }
}
