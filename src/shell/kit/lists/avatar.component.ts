/*
 * Shows a picture while `safeUrl` gives an address for it and it hasn't failed to load, and
 * otherwise letters taken from the name. A load error sets `broken`, which empties `shown` and so
 * switches the template to the letters.
 */
import { Component, computed, input, linkedSignal } from '@angular/core';
import { safeUrl } from '../../../model/safe-url';
import { initialOf } from '../../../model/texts/letters';

/**
 * Somebody's picture, round; the first letters of the name where there is none or it can't be loaded. The name
 * stands beside it as a rule: alone, give the picture an `alt`.
 */
@Component({
  selector: 'kit-avatar',
  template: `
    @if (shown(); as address) {
      <img [src]="address" [alt]="alt()" (error)="broken.set(true)" />
    } @else {
      <span [attr.role]="alt() ? 'img' : null" [attr.aria-label]="alt() || null">
        <span aria-hidden="true">{{ letters() }}</span>
      </span>
    }
  `,
  styles: `
    :host {
      flex: none;
      display: inline-block;
      width: var(--size, 2.5rem);
      height: var(--size, 2.5rem);
      border-radius: 50%;
      background: var(--surface-2);
      color: var(--text);
      overflow: hidden;
    }

    img,
    span {
      display: grid;
      place-items: center;
      width: 100%;
      height: 100%;
      object-fit: cover;
      font-size: calc(var(--size, 2.5rem) * 0.38);
      font-weight: 600;
      line-height: 1;
    }
  `,
  host: { '[style.--size]': 'size()' },
})
export class AvatarComponent {
  readonly src = input<unknown>();
  readonly name = input<string | null>();
  readonly alt = input('');
  readonly size = input('2.5rem');
  /**
   * Goes back to false when `src` changes, so that a new picture gets its own try; a plain signal
   * would keep the letters after one failure.
   */
  protected readonly broken = linkedSignal({ source: this.src, computation: () => false });
  protected readonly shown = computed(() => (this.broken() ? undefined : safeUrl(this.src())));
  protected readonly letters = computed(() => {
    const words = (this.name() ?? '').trim().split(/\s+/);
    // The first and last word count: "Ana Maria Souza" leaves "Ana" and "Souza", "Ana" stays
    // alone. A missing or blank name splits into one empty word.
    const ends = words.length > 1 ? [words[0]!, words.at(-1)!] : words;
    return ends.map(initialOf).join('');
  });
}
