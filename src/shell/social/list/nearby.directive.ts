import { Directive, ElementRef, inject, Injectable, type OnDestroy, signal } from '@angular/core';

/** Further off than anybody scrolls while a picture travels. */
const NEAR = '1500px';

type Listener = (seen: IntersectionObserverEntry) => void;

/** One watch for all places: each of many would have the page looked through anew. */
@Injectable({ providedIn: 'root' })
class Lookout {
  private readonly listeners = new Map<Element, Listener>();
  private readonly observer = new IntersectionObserver(
    (changes) => changes.forEach((seen) => this.listeners.get(seen.target)?.(seen)),
    { root: document.getElementById('main'), rootMargin: NEAR },
  );

  /** Gives the way to stop. */
  watch(place: Element, listener: Listener): () => void {
    this.listeners.set(place, listener);
    this.observer.observe(place);
    return () => {
      this.listeners.delete(place);
      this.observer.unobserve(place);
    };
  }
}

/**
 * Tells whether an element of the scrolling page is near the window. What is far may be empty, and finds the height that
 * it had in `--height`: `<li nearby #place="nearby">@if (place.isNear()) { … }</li>`
 */
@Directive({ selector: '[nearby]', exportAs: 'nearby' })
export class NearbyDirective implements OnDestroy {
  readonly isNear = signal(false);
  private readonly place = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly end = inject(Lookout).watch(this.place, ({ isIntersecting, boundingClientRect }) => {
    // Whoever is there with the keyboard stays there.
    const isNear = isIntersecting || this.place.contains(document.activeElement);
    if (this.isNear() && !isNear) this.place.style.setProperty('--height', `${boundingClientRect.height}px`);
    this.isNear.set(isNear);
  });

  ngOnDestroy(): void {
    this.end();
  }
}
