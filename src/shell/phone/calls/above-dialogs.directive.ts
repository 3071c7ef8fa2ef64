import { Directive, type DoCheck, ElementRef, inject, type OnDestroy, type OnInit } from '@angular/core';
import { GAME_FRAME } from '../../host/core/world-port';
import { closeSheet, sheetEvents, showSheet } from '../../kit/modal/sheet';

type Shown = (how: { source: Element | null }) => void;

/**
 * Leaves the user at what they do, one press of Tab away, but comes above an open dialog, under which nothing can be
 * pressed.
 */
@Directive({ selector: 'dialog[aboveDialogs]', host: { tabindex: '-1', popover: 'manual' } })
export class AboveDialogsDirective implements DoCheck, OnDestroy, OnInit {
  private readonly card = inject<ElementRef<HTMLDialogElement>>(ElementRef).nativeElement;

  private readonly world = document.querySelector<HTMLIFrameElement>(`#${GAME_FRAME}`)?.contentDocument;

  ngOnInit(): void {
    this.world?.addEventListener('keydown', this.comeOver, true);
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

  /** The world has buttons of its own for whatever stands near: the card comes before them. */
  private readonly comeOver = (event: KeyboardEvent) => {
    if (event.key !== 'Tab' || event.shiftKey) return;
    event.preventDefault();
    this.card.querySelector<HTMLElement>('button, input')?.focus();
  };

  ngDoCheck(): void {
    if (this.card.matches(':modal') || !this.card.isConnected || !document.querySelector('dialog:modal'))
      return;
    if (this.card.matches(':popover-open')) this.card.hidePopover();
    showSheet(this.card);
    // Whoever is typing presses none of its buttons.
    this.card.focus();
  }

  ngOnDestroy(): void {
    this.world?.removeEventListener('keydown', this.comeOver, true);
    closeSheet(this.card);
  }
}
