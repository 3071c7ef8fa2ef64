import { Directive, ElementRef, inject, type OnDestroy, signal } from '@angular/core';

/** Further off than anybody scrolls while a picture travels. */
const NEAR = '3000px';

/**
 * Tells whether an element of the scrolling page is near the window. What is far keeps its place and may be empty:
 * `<li nearby #place="nearby">@if (place.isNear()) { … }</li>`
 */
@Directive({ selector: '[nearby]', exportAs: 'nearby' })
export class NearbyDirective implements OnDestroy {
  readonly isNear = signal(false);
  private readonly watch: IntersectionObserver;

  constructor() {
    const { nativeElement: place } = inject<ElementRef<HTMLElement>>(ElementRef);
    this.watch = new IntersectionObserver(
      (seen) => {
        // Whoever is there with the keyboard stays there.
        this.isNear.set(seen.at(-1)!.isIntersecting || place.contains(document.activeElement));
      },
      { root: document.getElementById('main'), rootMargin: NEAR },
    );
    this.watch.observe(place);
  }

  ngOnDestroy(): void {
    this.watch.disconnect();
  }
}
