import {
  type AfterViewInit,
  booleanAttribute,
  Component,
  type ElementRef,
  inject,
  input,
  type OnDestroy,
  output,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '../../texts/translate.pipe';
import { IconComponent } from '../icon/icon.component';
import { Openers } from '../openers/openers.service';
import type { ScreenId } from '../openers/screens';
import { KeepFocusDirective } from '../panel/keep-focus.directive';
import { closeSheet, sheetEvents, showSheet } from './sheet';

/**
 * The frame of a feature's own dialog. Its `id` is the documented id of the dialog's element, by which any screen
 * opens it: `openers.open('profileModal')`.
 */
@Component({
  selector: 'kit-modal',
  imports: [IconComponent, KeepFocusDirective, TranslatePipe],
  template: `
    <dialog
      #sheet
      keepFocus
      tabindex="-1"
      class="sheet"
      [class.low]="low()"
      [id]="id()"
      [style.--sheet-width]="width()"
      [attr.aria-label]="heading() || label() || null"
    >
      @if (heading() || !locked()) {
        <div class="sheet-header">
          <h2>{{ heading() }}</h2>
          @if (!locked()) {
            <button
              type="button"
              class="button icon"
              [attr.aria-label]="'CLOSE' | translate"
              (click)="hide()"
            >
              <kit-icon name="close" />
            </button>
          }
        </div>
      }
      <ng-content />
    </dialog>
  `,
  // The id belongs to the dialog element, not to this one.
  host: { '[attr.id]': 'null' },
})
export class ModalComponent implements AfterViewInit, OnDestroy {
  readonly id = input.required<ScreenId>();
  readonly heading = input<string>();
  /** What readers call a dialog without a heading. */
  readonly label = input<string>();
  /** Neither Escape nor a click beside it closes the dialog, and it has no cross. */
  readonly locked = input(false);
  readonly width = input('27rem');
  /** Stands at the lower edge and leaves the world above it in sight. */
  readonly low = input(false, { transform: booleanAttribute });
  readonly opened = output();
  readonly closed = output();
  /** Escape or a phone's back gesture in a locked dialog: whoever shows it decides what comes of that. */
  readonly escaped = output();

  isOpen = false;
  private readonly openers = inject(Openers);
  private readonly sheet = viewChild.required<ElementRef<HTMLDialogElement>>('sheet');
  private unregister?: () => void;

  ngAfterViewInit(): void {
    sheetEvents(this.sheet().nativeElement, (way) => {
      if (!this.locked()) this.hide();
      else if (way === 'escape') this.escaped.emit();
    });
    this.unregister = this.openers.registerModal(this.id(), this.show, this.hide);
  }

  ngOnDestroy(): void {
    this.unregister?.();
    this.hide();
  }

  readonly show = (): void => {
    if (this.isOpen) return;
    this.isOpen = true;
    const sheet = this.sheet().nativeElement;
    showSheet(sheet);
    // A choice among several has something to read before it.
    sheet.querySelector<HTMLElement>('input:not([type=radio], [type=checkbox]), textarea, select')?.focus();
    this.opened.emit();
  };

  readonly hide = (): void => {
    if (!this.isOpen) return;
    this.isOpen = false;
    closeSheet(this.sheet().nativeElement);
    this.openers.endAsking(this.id());
    this.closed.emit();
  };
}
