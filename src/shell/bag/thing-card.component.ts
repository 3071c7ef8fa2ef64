/*
 * Shows the chosen thing and turns the list of verbs it is given into buttons and a menu. The
 * order of that list decides: the first verbs become buttons, the first of them the main one, and
 * the rest go into the menu. Clicks from both places end in the same run, which lets one verb work
 * at a time.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import type { ItemDocument } from '../../model/item';
import { safeUrl } from '../../model/safe-url';
import { IconComponent } from '../kit/icon/icon.component';
import { MenuComponent, type MenuAction } from '../kit/menu/menu.component';
import { TranslateModule } from '../texts/translate.module';
import { TranslationService } from '../texts/translation.service';
import { piecesOf } from './contents';
import type { Verb } from './verbs';

/** Verbs that have a button of their own; the others are in the menu. */
const BUTTONS = 2;

/** The chosen thing: what it is, and what can be done with it. */
@Component({
  selector: 'thing-card',
  imports: [IconComponent, MenuComponent, TranslateModule],
  template: `
    @let it = thing();
    <div class="what" aria-live="polite">
      @if (address(it.thumbnail); as source) {
        <img [src]="source" alt="" />
      }
      <div class="words">
        <b>{{ it.name }}</b>
        @if (description()) {
          <p>{{ description() }}</p>
        }
        <small>
          @if (it.equipped) {
            {{ 'BAG_WORN' | translate }}
          } @else {
            {{ pieces() }} {{ 'BAG_PIECES' | translate }}
          }
        </small>
      </div>
    </div>
    <div class="verbs">
      @for (verb of buttons(); track verb.id; let first = $first) {
        <button
          type="button"
          class="button"
          [class.main]="first"
          [attr.aria-busy]="busy() === verb.id || null"
          (click)="run(verb)"
        >
          <kit-icon [name]="verb.icon" />{{ verb.text | translate }}
        </button>
      }
      @if (more().length) {
        <kit-menu [actions]="more()" (chosen)="runById($event)" />
      }
    </div>
  `,
  styleUrls: ['../kit/lists/thing-card.css', './thing-card.component.css'],
})
export class ThingCardComponent {
  readonly thing = input.required<ItemDocument>();
  readonly description = input<string>();
  readonly verbs = input.required<readonly Verb[]>();
  /**
   * A template reaches only members of its class, so the function is handed through here.
   */
  protected readonly address = safeUrl;
  /**
   * The id of the verb at work, or an empty string when none is. The template marks that button as
   * busy.
   */
  protected readonly busy = signal('');
  private readonly texts = inject(TranslationService);
  protected readonly pieces = computed(() => piecesOf(this.thing()));
  /**
   * Of five verbs, two become buttons and three go into the menu; with two or fewer the menu is
   * left out.
   */
  protected readonly buttons = computed(() => this.verbs().slice(0, BUTTONS));
  /**
   * Menu entries carry no run of their own, only the id by which runById finds the verb again.
   */
  protected readonly more = computed((): MenuAction[] =>
    this.verbs()
      .slice(BUTTONS)
      .map(({ id, text, icon, danger }) => ({ id, label: this.texts.instant(text), icon, danger })),
  );

  /**
   * The id comes from an entry made from these same verbs, so the search is taken to succeed.
   */
  protected runById(wanted: string): void {
    void this.run(this.verbs().find(({ id }) => id === wanted)!);
  }

  protected async run(verb: Verb): Promise<void> {
    // A second click, on this verb or another, is dropped while one is still running.
    if (this.busy()) return;
    this.busy.set(verb.id);
    try {
      await verb.run();
    } finally {
      // Set back even when the verb fails; otherwise the card would ignore every later click.
      this.busy.set('');
    }
  }
}
