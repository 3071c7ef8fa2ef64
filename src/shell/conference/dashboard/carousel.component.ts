/*
 * Shows projected items in a strip that scrolls sideways, with an arrow at each end. The scroll
 * position of the element is the one truth: the arrows only scroll, and look() then measures where
 * the strip stands and sets the two signals that disable them. Wiping and keyboard focus scroll
 * the same element, so they need no code of their own.
 */
import { afterEveryRender, Component, type ElementRef, input, signal, viewChild } from '@angular/core';
import { IconComponent } from '../../kit/icon/icon.component';
import { TranslateModule } from '../../texts/translate.module';
import '../conference.texts';

/**
 * A strip of things, as many of them in sight as the page is wide for. One goes along it with the arrows, by wiping, or
 * from thing to thing with the keyboard.
 */
@Component({
  selector: 'activity-carousel',
  imports: [IconComponent, TranslateModule],
  template: `
    <div [class]="family() + 'Carousel'" data-items="1,2,3,4" data-slide="1">
      <ul #strip [class]="'strip ' + family() + 'Carousel-inner'" (scroll)="look()">
        <ng-content />
      </ul>
      <button
        type="button"
        [class]="'button icon left ' + arrows() + 'leftLst'"
        [class.over]="atStart()"
        [disabled]="atStart()"
        [attr.aria-label]="'AGENDA_BACKWARD' | translate"
        data-quick
        (click)="move(-1)"
      >
        <kit-icon name="left" />
      </button>
      <button
        type="button"
        [class]="'button icon right ' + arrows() + 'rightLst'"
        [class.over]="atEnd()"
        [disabled]="atEnd()"
        [attr.aria-label]="'AGENDA_FORWARD' | translate"
        data-quick
        (click)="move(1)"
      >
        <kit-icon name="right" />
      </button>
    </div>
  `,
  styleUrl: './carousel.component.css',
  host: { '(window:resize)': 'look()' },
})
export class CarouselComponent {
  /**
   * Makes up the class names: Proxima gives ProximaCarousel and ProximaleftLst, while Multi gives
   * MultiCarousel but a plain leftLst.
   */
  readonly family = input.required<'Multi' | 'Proxima' | 'Palestra'>();
  protected readonly atStart = signal(true);
  protected readonly atEnd = signal(false);
  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');

  constructor() {
    // Items that arrive or go change the width without any scroll event, so the strip is measured
    // after renders too. Setting a signal to the value it has notifies nobody, so this settles
    // instead of rendering for ever.
    afterEveryRender({ read: () => this.look() });
  }

  protected arrows(): string {
    const family = this.family();
    return family === 'Multi' ? '' : family;
  }

  /** By one thing; near an end it goes all the way. */
  protected move(steps: number): void {
    const { nativeElement: strip } = this.strip();
    strip.scrollBy({ left: steps * this.step, behavior: 'smooth' });
  }

  protected look(): void {
    const { scrollLeft, scrollWidth, clientWidth } = this.strip().nativeElement;
    // Half an item of tolerance at both ends. With items 300 wide, 900 in sight and 1500 in all,
    // the strip scrolls from 0 to 600: up to 150 counts as the start, from 450 as the end. If
    // everything fits, both hold and both arrows are disabled.
    const near = this.step / 2;
    this.atStart.set(scrollLeft <= near);
    this.atEnd.set(scrollLeft >= scrollWidth - clientWidth - near);
  }

  private get step(): number {
    // The first item stands for them all, so they are taken to be equally wide. An empty strip
    // gives 0.
    return this.strip().nativeElement.firstElementChild?.clientWidth ?? 0;
  }
}
