import { Directive, type DoCheck, ElementRef, inject, type OnDestroy, type OnInit } from '@angular/core';
import { closeSheet, sheetEvents, showSheet } from '../../kit/modal/sheet';

type Shown = (how: { source: Element | null }) => void;

/**
 * Leaves the user at what they do, one press of Tab away, but comes above an open dialog, under which nothing can be
 * pressed.
 */
@Directive({ selector: 'dialog[aboveDialogs]', host: { tabindex: '-1', popover: 'manual' } })
export class AboveDialogsDirective implements DoCheck, OnDestroy, OnInit {
  private readonly card = inject<ElementRef<HTMLDialogElement>>(ElementRef).nativeElement;

  ngOnInit(): void {
    sheetEvents(this.card, () => undefined);
    queueMicrotask(() => {
      if (this.card.isConnected && !this.card.open) this.show();
    });
  }

  private show(): void {
    // Else it would take the focus.
    this.card.inert = true;
    // Keys lead from the `source` to it.
    (this.card.showPopover as Shown).call(this.card, { source: document.activeElement });
    this.card.inert = false;
  }

  ngDoCheck(): void {
    if (this.card.matches(':modal') || !this.card.isConnected || !document.querySelector('dialog:modal'))
      return;
    if (this.card.matches(':popover-open')) this.card.hidePopover();
    showSheet(this.card);
    // Whoever is typing presses none of its buttons.
    this.card.focus();
  }

  ngOnDestroy(): void {
    closeSheet(this.card);
  }
}
