import { Component, DestroyRef, ElementRef, inject, output } from '@angular/core';
import { TranslatePipe } from '../../texts/translate.pipe';
import '../kit.texts';

/** Stands at the end of what is shown of a list, and asks for more as soon as one comes near it. */
@Component({
  selector: 'more-below',
  imports: [TranslatePipe],
  template: `
    <button type="button" class="button wide" (click)="near.emit()">{{ 'KIT_MORE' | translate }}</button>
  `,
})
export class MoreBelowComponent {
  readonly near = output();

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    const look = ([entry]: IntersectionObserverEntry[]) => {
      if (!entry?.isIntersecting) return;
      this.near.emit();
      // On a tall screen the end may still be near: looking anew tells.
      seen.unobserve(nativeElement);
      seen.observe(nativeElement);
    };
    const seen = new IntersectionObserver(look, { rootMargin: '400px' });
    seen.observe(nativeElement);
    inject(DestroyRef).onDestroy(() => seen.disconnect());
  }
}
