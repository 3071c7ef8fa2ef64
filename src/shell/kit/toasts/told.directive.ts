import { Directive, effect, input } from '@angular/core';
import { sayAloud } from './say-aloud';

/**
 * Says to readers what comes up by itself: `<p [told]="words">{{ words }}</p>`. A place with `role="status"` that comes
 * together with its words isn't read: they only tell what changes in one that they know.
 */
@Directive({ selector: '[told]' })
export class ToldDirective {
  readonly told = input.required<string>();

  constructor() {
    effect(() => sayAloud(this.told()));
  }
}
