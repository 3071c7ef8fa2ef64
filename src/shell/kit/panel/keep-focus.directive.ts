import { afterEveryRender, Directive, ElementRef, inject } from '@angular/core';

/**
 * Who works with the keys stays in a panel whose buttons lead from step to step: with the pressed one gone or off, the
 * browser would begin again at the top of the page.
 */
@Directive({ selector: '[keepFocus]', host: { '(focusin)': 'last = $event.target' } })
export class KeepFocusDirective {
  protected last: EventTarget | null = null;
  private readonly panel = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    afterEveryRender({ read: () => this.look() });
  }

  private look(): void {
    const { last } = this;
    if (!(last instanceof Element) || (last.isConnected && !last.matches(':disabled'))) return;
    this.last = null;
    if ([document.body, last].includes(document.activeElement!)) this.panel.focus({ preventScroll: true });
  }
}
