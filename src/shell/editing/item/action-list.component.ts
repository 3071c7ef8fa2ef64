/*
 * Lists the actions of one trigger and opens a menu for adding another. It changes nothing itself:
 * it emits the place of an action to edit or remove, or the kind of one to add, and shows the
 * outcome once new `actions` are handed in. Its only own state is whether the menu is open.
 */
import { Component, input, output, signal } from '@angular/core';
import { actionKind, recordOf, type ActionMenu, type ItemAction } from '../../../model/actions';
import { IconComponent } from '../../kit/icon/icon.component';
import { TranslateModule } from '../../texts/translate.module';
import { ActionIconComponent } from '../actions/action-icon.component';
import { CaptionPipe } from '../actions/caption.pipe';

/** What happens on one trigger, in its order, and the menu of what else could. */
@Component({
  selector: 'action-list',
  imports: [ActionIconComponent, CaptionPipe, IconComponent, TranslateModule],
  template: `
    <ol>
      @for (action of actions(); track action; let index = $index) {
        <li>
          @if (offerOf(action); as offer) {
            <button type="button" class="action" (click)="edited.emit(index)">
              <action-icon [name]="offer.icon" />
              <span>
                <b>{{ offer.caption | caption }}</b>
                <small>{{ offer.line | caption }}</small>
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
      <ul class="menu">
        @for (offer of menu(); track offer.kind) {
          <li>
            <button type="button" class="action" (click)="choose(offer.kind)">
              <action-icon [name]="offer.icon" />
              <span>
                <b>{{ offer.caption | caption }}</b>
                <small>{{ offer.line | caption }}</small>
              </span>
            </button>
          </li>
        }
      </ul>
    }
    <button
      type="button"
      class="text-button"
      [attr.aria-expanded]="choosing()"
      (click)="choosing.set(!choosing())"
    >
      {{ (choosing() ? 'CANCEL' : actions().length ? 'ITEM_THEN' : 'ITEM_DO') | translate }}
    </button>
  `,
  styleUrl: './action-list.component.css',
})
export class ActionListComponent {
  /**
   * The order counts: `edited` and `removed` name an action by its index here, so the receiver
   * must apply them to the same list.
   */
  readonly actions = input.required<readonly ItemAction[]>();
  readonly menu = input.required<ActionMenu>();
  readonly added = output<string>();
  readonly edited = output<number>();
  readonly removed = output<number>();
  /**
   * Also decides the lower button's words: CANCEL while the menu is open, otherwise ITEM_THEN
   * after existing actions and ITEM_DO for an empty list.
   */
  protected readonly choosing = signal(false);

  /**
   * Undefined for a kind that `actionKind` doesn't know. The template then shows the bare kind
   * without a button to edit it, but it can still be removed.
   */
  protected offerOf({ kind }: ItemAction) {
    const known = actionKind(kind);
    return known && recordOf(known);
  }

  /**
   * The menu closes with the choice, so adding a further action means opening it again.
   */
  protected choose(kind: string): void {
    this.choosing.set(false);
    this.added.emit(kind);
  }
}
