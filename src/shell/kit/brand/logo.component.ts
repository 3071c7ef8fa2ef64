import { booleanAttribute, Component, input } from '@angular/core';
import { PRODUCT } from './brand';

/** The mark: an m of two doorways, one of them lit, under the accent of the name. */
@Component({
  selector: 'kit-logo',
  template: `
    <svg viewBox="4.5 3 23 25" aria-hidden="true">
      <path class="light" d="M17.6 26.2V17a2.9 2.9 0 0 1 5.8 0v9.2z" />
      <path class="line" d="M7 25.5V17a4.5 4.5 0 0 1 9 0v8.5M16 17a4.5 4.5 0 0 1 9 0v8.5" />
      <path class="accent" d="M15.2 8.6 18 5.4" />
    </svg>
    @if (!markOnly()) {
      <span>{{ product }}</span>
    }
  `,
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      gap: 0.4em;
      font-size: 1.375rem;
      font-weight: 700;
      letter-spacing: -0.02em;
      line-height: 1;
    }

    svg {
      width: 1.45em;
    }

    path {
      fill: none;
      stroke-linecap: round;
    }

    @media (max-width: 34rem) {
      :host(.shrinks) span {
        display: none;
      }
    }

    .light {
      fill: var(--manga);
    }

    .line {
      stroke: currentcolor;
      stroke-width: 3.4;
    }

    .accent {
      stroke: var(--manga);
      stroke-width: 3;
    }
  `,
})
export class LogoComponent {
  readonly markOnly = input(false, { transform: booleanAttribute });
  protected readonly product = PRODUCT;
}
