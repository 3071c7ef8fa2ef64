/*
 * Draws a link to a room as a door and opens it once, when enough of it has scrolled into view.
 * The constructor starts watching the host element, the first sufficient sighting adds the class
 * `open` and ends the watch, and destroying the component ends it in case that never came.
 */
import { Component, ElementRef, inject, input, type OnDestroy } from '@angular/core';
import { RouterLink } from '@angular/router';
import { DEFAULT_WORLD } from '../../model/platform';

/** A door of the plaza that opens when it comes into view, and leads into the room behind it. */
@Component({
  selector: 'site-door',
  imports: [RouterLink],
  template: `
    <a [routerLink]="['/gameevent', world]" [queryParams]="{ room: room() }" [style.--door]="colour()">
      <span class="frame">
        <img [src]="picture()" alt="" loading="lazy" />
        <span class="leaf left"></span>
        <span class="leaf right"></span>
      </span>
      <h3>{{ name() }}</h3>
      <p>{{ text() }}</p>
    </a>
  `,
  styleUrl: './door.component.css',
})
export class DoorComponent implements OnDestroy {
  readonly picture = input.required<string>();
  readonly colour = input.required<string>();
  readonly room = input.required<string>();
  readonly name = input<string>();
  readonly text = input<string>();
  protected readonly world = DEFAULT_WORLD;
  private readonly sight: IntersectionObserver;

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    this.sight = new IntersectionObserver(
      ([seen]) => {
        // The observer also reports once right after observing starts, even for a door that is out
        // of view, which must stay shut.
        if (!seen?.isIntersecting) return;
        host.classList.add('open');
        // The door stays open when it is scrolled away again.
        this.sight.disconnect();
      },
      { threshold: 0.45 },
    );
    this.sight.observe(host);
  }

  ngOnDestroy(): void {
    this.sight.disconnect();
  }
}
