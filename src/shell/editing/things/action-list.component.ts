/*
 * Shows a list of actions and, on demand, a menu from which another can be added. The list itself
 * is never changed here: the component reports a chosen kind or the index of a row, and its parent
 * does the rest and hands in the new state. Its own state is only whether the menu is open and
 * what is searched for. The button below the list and the Escape key go through toggle, while
 * picking an offer closes the menu directly.
 */
import {
  afterNextRender,
  Component,
  ElementRef,
  inject,
  Injector,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { actionKind, recordOf, searchMenu, type ActionMenu, type ItemAction } from '../../../model/actions';
import { plain } from '../../../model/texts/letters';
import { SearchComponent } from '../../kit/forms/search.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { ActionIconComponent } from '../actions/action-icon.component';
import '../actions/actions.texts';
import { CaptionPipe } from '../actions/caption.pipe';
import './item-dialog.texts';

/** So many kinds are seen at a glance. */
const FEW = 7;

/** What happens on one trigger, in its order, and the menu of what else could. */
@Component({
  selector: 'action-list',
  host: { '(keydown.escape)': 'leaveMenu($event)' },
  imports: [ActionIconComponent, CaptionPipe, IconComponent, SearchComponent, TranslateModule],
  template: `
    <ol>
      @for (action of actions(); track action; let index = $index) {
        <li>
          @if (offerOf(action); as offer) {
            <button type="button" class="action" (click)="edited.emit(index)">
              <action-icon [name]="offer.icon" />
              <span>
                <b>{{ offer.caption | caption }}</b>
                @if (waits()(action)) {
                  <small class="waits">{{ 'ACTION_WAITS' | translate }}</small>
                } @else {
                  <small>{{ offer.line | caption }}</small>
                }
              </span>
            </button>
          } @else {
            <span class="action">
              <b>{{ action.kind }}</b>
            </span>
          }
          <button
            type="button"
            class="button icon"
            [attr.aria-label]="'ITEM_ACTION_REMOVE' | translate"
            (click)="removed.emit(index)"
          >
            <kit-icon name="remove" />
          </button>
        </li>
      }
    </ol>
    @if (choosing()) {
      @if (menu().length > few) {
        <kit-search [(text)]="search" />
      }
      <ul class="menu">
        @for (offer of found(); track offer.kind) {
          <li>
            <button type="button" class="action" (click)="choose(offer.kind)">
              <action-icon [name]="offer.icon" />
              <span>
                <b>{{ offer.caption | caption }}</b>
                <small>{{ offer.line | caption }}</small>
              </span>
            </button>
          </li>
        } @empty {
          @if (!seeksSale()) {
            <li>{{ 'ITEM_DO_NOTHING_FOUND' | translate }}</li>
          }
        }
        @if (seeksSale()) {
          <li>{{ 'ITEM_SELL_HOW' | translate }}</li>
        }
      </ul>
    }
    <button #opener type="button" class="text-button" [attr.aria-expanded]="choosing()" (click)="toggle()">
      {{ (choosing() ? 'CANCEL' : actions().length ? 'ITEM_THEN' : 'ITEM_DO') | translate }}
    </button>
  `,
  styleUrl: './action-list.component.css',
})
export class ActionListComponent {
  readonly actions = input.required<readonly ItemAction[]>();
  readonly menu = input.required<ActionMenu>();
  /** Something was typed in its form that isn't stored. */
  readonly waits = input<(action: ItemAction) => boolean>(() => false);
  /**
   * Gives only the kind; the parent builds the action from it.
   */
  readonly added = output<string>();
  readonly edited = output<number>();
  /**
   * An index into the actions as they stand at the click. Once row 1 of three is removed, the
   * former row 2 is row 1, so an index must not be kept for later.
   */
  readonly removed = output<number>();
  protected readonly choosing = signal(false);
  protected readonly search = signal('');
  /**
   * For the template, which can't see the constant. A menu of 7 has no search field, one of 8 has.
   * The whole menu is counted, not what was found, so the field doesn't vanish while somebody
   * types in it.
   */
  protected readonly few = FEW;
  /**
   * May be required because the button stands outside every condition in the template.
   */
  private readonly opener = viewChild.required<ElementRef<HTMLElement>>('opener');
  private readonly texts = inject(TranslationService);
  /**
   * toggle runs on a click, outside an injection context, where afterNextRender needs to be given
   * an injector.
   */
  private readonly injector = inject(Injector);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected offerOf({ kind }: ItemAction) {
    // A kind that isn't known gives no offer. The template then shows its bare name, which can't
    // be edited but can still be removed.
    const known = actionKind(kind);
    return known && recordOf(known);
  }

  protected found(): ActionMenu {
    return searchMenu(this.menu(), this.search(), this.texts.inUse);
  }

  /** Selling is nothing that a thing does by itself: whoever looks for it here is told where it is done. */
  protected seeksSale(): boolean {
    const wanted = plain(this.search());
    // These words are compared as they stand; only the search goes through plain.
    const words = this.texts.instant('ITEM_SELL_WORDS').split(' ');
    // Counts from the third letter on, which also rules out the empty search that every word would
    // start with. The word must begin with the search and not the reverse: "sel" finds "sell", but
    // "selling" doesn't.
    return wanted.length > 2 && words.some((word) => word.startsWith(wanted));
  }

  protected toggle(): void {
    // Emptied on opening as well as on closing. choose leaves the old search behind, and the next
    // opening clears it here.
    this.search.set('');
    this.choosing.update((before) => !before);
    // The menu stands before the button: the keys go on in it.
    const first = () => this.element.querySelector<HTMLElement>('.menu button');
    // The menu is not in the page until the next rendering, so the focus has to wait for it. The
    // selector passes over the search field, which stands outside the menu, and an empty menu has
    // no button to focus.
    if (this.choosing())
      afterNextRender(() => first()?.focus({ preventScroll: true }), { injector: this.injector });
  }

  /** Escape belongs to the menu, not to the editor around it. */
  protected leaveMenu(event: Event): void {
    // With the menu closed, Escape is left to whatever is around the list.
    if (!this.choosing()) return;
    // Marks the key as dealt with. The event still bubbles, so those further out have to look at
    // defaultPrevented.
    event.preventDefault();
    this.toggle();
    // The focused offer disappears with the menu; the button stays, and the keyboard goes on from
    // there.
    this.opener().nativeElement.focus({ preventScroll: true });
  }

  protected choose(kind: string): void {
    this.choosing.set(false);
    this.added.emit(kind);
  }
}
