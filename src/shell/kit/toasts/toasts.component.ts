/*
 * Shows the notes of the shared `Toasts` list in one popover and removes a note when it is
 * pressed. The list is changed in place, so each change detection compares its length with the one
 * seen last. A difference makes the popover leave and enter the top layer again, and a note added
 * while a modal dialog is in use is also spoken from within that dialog.
 */
import { Component, type DoCheck, ElementRef, inject } from '@angular/core';
import { inOrder } from '../../../model/texts/in-order';
import { IconComponent } from '../icon/icon.component';
import { dialogInUse, sayAloud } from './say-aloud';
import { Toasts } from './toasts.service';

/** Stands once in the root view. A popover, so that toasts show above open dialogs too. */
@Component({
  selector: 'kit-toasts',
  imports: [IconComponent],
  template: `
    @for (toast of toasts.list; track toast) {
      <button type="button" class="panel" (click)="toasts.remove(toast)">
        @if (toast.icon) {
          <kit-icon [name]="toast.icon" />
        }
        {{ inOrder(toast.text) }}
      </button>
    }
  `,
  styles: `
    /* Readers only tell what is added to a list that stands there already: it is never taken out, only empty. */
    :host {
      display: block;
      position: fixed;
      inset: auto var(--gap-4) var(--gap-4) auto;
      width: min(24rem, calc(100vw - 2rem));
      padding: 0;
      border: 0;
      background: none;
      overflow: visible;
    }

    /* The lower edge of a world holds its controls, and its side a panel. */
    :host-context([data-place='world']) {
      inset: var(--gap-3) var(--panel-width, 0) auto 0;
      width: min(24rem, 100vw - var(--panel-width, 0px) - 2rem);
      margin: 0 auto;
    }

    /* In a narrower one they would cover the next task. */
    @media (max-width: 66rem) {
      :host-context([data-place='world']) {
        top: calc(var(--task-end, 0px) + var(--gap-3));
      }
    }

    button {
      display: flex;
      align-items: center;
      gap: var(--gap-3);
      width: 100%;
      margin-top: var(--gap-2);
      padding: var(--gap-3) var(--gap-4);
      box-shadow: var(--shadow);
      color: var(--text);
      font: inherit;
      text-align: left;
      cursor: pointer;
      animation: toast-in var(--calm);
    }

    @keyframes toast-in {
      from {
        opacity: 0;
        transform: translateY(1rem);
      }
    }
  `,
  host: { popover: 'manual', role: 'status' },
})
export class ToastsComponent implements DoCheck {
  protected readonly toasts = inject(Toasts);
  /**
   * Templates reach only members of their class, so the imported function needs a field.
   */
  protected readonly inOrder = inOrder;
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /**
   * The length at the last check that found a change; above zero it also means that the popover is
   * open.
   */
  private shown = 0;

  /**
   * From 1 to 2 notes it hides, shows and perhaps speaks; from 1 to 0 it only hides; from 0 to 1
   * there is nothing to hide first.
   */
  ngDoCheck(): void {
    const count = this.toasts.list.length;
    if (count === this.shown) return;
    // Showing it anew puts it on top of dialogs that were opened since.
    if (this.shown) this.host.hidePopover();
    // An empty list stays out of the top layer until the next note.
    if (count) this.host.showPopover();
    // Else the list itself is read.
    if (count > this.shown && dialogInUse()) sayAloud(this.toasts.list.at(-1)!.text);
    // Set last, since the steps above need the former count to tell more from fewer.
    this.shown = count;
  }
}
