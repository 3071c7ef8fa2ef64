import { Component, DestroyRef, ElementRef, inject, output } from '@angular/core';
import { TranslateModule } from '../texts/translate.module';

/** Stands at the end of what is shown of a list, and asks for more as soon as one comes near it. */
@Component({
  selector: 'more-below',
  imports: [TranslateModule],
  template: `
    <button type="button" class="button wide" (click)="near.emit()">{{ 'OFFICE_MORE' | translate }}</button>
  `,
})
export class MoreBelowComponent {
  readonly near = output();

  constructor() {
    const seen = new IntersectionObserver(([entry]) => entry?.isIntersecting && this.near.emit(), {
      rootMargin: '400px',
    });
    seen.observe(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement);
    inject(DestroyRef).onDestroy(() => seen.disconnect());
  }
}
