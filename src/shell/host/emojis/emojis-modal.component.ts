/*
 * Offers the emojis as a grid of buttons in a popover and patches the id of the chosen one into
 * the user's own presence as `a`. The panel has to be rendered before it can be opened, so `show`
 * and `hide` are registered under 'emojisModal' once the view is ready and withdrawn when the
 * component goes. A choice and the window losing focus both close the panel through the same
 * `hide`.
 */
import { type AfterViewInit, Component, ElementRef, inject, type OnDestroy, viewChild } from '@angular/core';
import { Openers } from '../../kit/openers/openers.service';
import { TranslateModule } from '../../texts/translate.module';
import { CurrentWorld } from '../core/current-world';
import { overBar } from '../toolbar/over-bar';
import { EMOJIS } from './emojis';

/** The user picks what the others see over the own figure until it moves on. */
@Component({
  selector: 'emojis-modal',
  imports: [TranslateModule],
  template: `
    <div
      #panel
      id="emojisModal"
      popover
      tabindex="-1"
      autofocus
      class="panel"
      data-quick
      role="group"
      [attr.aria-label]="'BAR_EMOJI' | translate"
    >
      @for (emoji of emojis; track emoji.id) {
        <button type="button" [title]="emoji.name | translate" (click)="selectEmoji(emoji.id)">
          <img [src]="'/assets/game-ui/emojis/' + emoji.id + '.png'" [alt]="emoji.name | translate" />
        </button>
      }
    </div>
  `,
  styles: `
    [popover]:popover-open {
      --wide: min(25rem, 100vw - 1.5rem);

      display: grid;
      grid-template-columns: repeat(8, 1fr);
      position: fixed;
      inset: auto auto calc(6rem + var(--below, 0px) + env(safe-area-inset-bottom)) var(--middle, 50%);
      width: var(--wide);
      margin: 0;
      padding: var(--gap-2);
      transform: translateX(-50%);
    }

    [popover]:focus {
      outline: none;
    }

    button {
      padding: 0.4375rem;
      border: 0;
      border-radius: var(--radius);
      background: none;
      cursor: pointer;
    }

    button:hover,
    button:focus-visible {
      background: var(--surface-2);
    }

    img {
      width: 100%;
      transition: transform var(--quick);
    }

    button:hover img {
      transform: scale(1.15);
    }
  `,
  host: { '(window:blur)': 'hide()' },
})
export class EmojiModalComponent implements AfterViewInit, OnDestroy {
  protected readonly emojis = EMOJIS;
  private readonly openers = inject(Openers);
  private readonly current = inject(CurrentWorld);
  private readonly panel = viewChild.required<ElementRef<HTMLElement>>('panel');
  /**
   * Stays undefined until the view is ready, hence the optional call on destroy.
   */
  private unregister?: () => void;

  ngAfterViewInit(): void {
    const panel = this.panel().nativeElement;
    const show = () => {
      overBar(panel);
      panel.showPopover();
    };
    // `hide` is handed over bare, which works because it is an arrow function and keeps its
    // `this`.
    this.unregister = this.openers.registerModal('emojisModal', show, this.hide);
  }

  ngOnDestroy(): void {
    this.unregister?.();
  }

  /**
   * Emoji 0 is patched like the others, as `{ a: 0 }`. Without a host or a presence nothing is
   * sent, yet the panel closes all the same.
   */
  protected selectEmoji(id: number): void {
    this.current.host?.presence?.patch({ a: id });
    this.hide();
  }

  /**
   * Hiding a popover that is already closed does nothing, so the blur of the window needs no check
   * for it.
   */
  protected readonly hide = () => this.panel().nativeElement.hidePopover();
}
