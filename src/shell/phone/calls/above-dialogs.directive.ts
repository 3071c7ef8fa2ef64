import { Directive, type DoCheck, ElementRef, inject, type OnDestroy, type OnInit } from '@angular/core';
import { closeSheet, sheetEvents, showSheet } from '../../kit/modal/sheet';

/** Leaves the user at what they do, but comes above an open dialog, under which nothing can be pressed. */
@Directive({ selector: 'dialog[aboveDialogs]', host: { tabindex: '-1' } })
export class AboveDialogsDirective implements DoCheck, OnDestroy, OnInit {
  private readonly card = inject<ElementRef<HTMLDialogElement>>(ElementRef).nativeElement;

  ngOnInit(): void {
    sheetEvents(this.card, () => undefined);
    // `show()` would take the focus.
    this.card.open = true;
  }

  ngDoCheck(): void {
    if (this.card.matches(':modal') || !this.card.isConnected || !document.querySelector('dialog:modal'))
      return;
    this.card.open = false;
    showSheet(this.card);
    // Whoever is typing presses none of its buttons.
    this.card.focus();
  }

  ngOnDestroy(): void {
    closeSheet(this.card);
  }
}
