/*
 * Decides during rendering which parts of the features stand over the world, and fetches their
 * components on demand. The template calls seen() for each part; that call starts the load when
 * needed and stays false until the component is in the shared map.
 */
import { NgComponentOutlet } from '@angular/common';
import { Component, inject, input, type Type } from '@angular/core';
import { untilLoaded } from '../../../backend/server-back';
import type { Host } from '../core/host';
import { FEATURES, type OverWorld } from '../feature';

/** Holds what features show over the world: each is loaded when it is first to be seen. */
@Component({
  selector: 'over-world',
  imports: [NgComponentOutlet],
  template: `
    @for (part of parts; track part) {
      @if (seen(part)) {
        <ng-container *ngComponentOutlet="loaded.get(part) ?? null; inputs: { host: host() }" />
      }
    }
  `,
  styles: ':host { display: contents; }',
})
export class OverWorldComponent {
  readonly host = input.required<Host>();
  protected readonly parts = inject(FEATURES).flatMap(({ overWorld = [] }) => overWorld);
  protected readonly loaded = new Map<OverWorld, Type<unknown> | undefined>();

  protected seen(part: OverWorld): boolean {
    const host = this.host();
    // A part without a `when` has no condition of its own.
    const isSeen = (part.anywhere || !host.view.withoutWorld) && (part.when?.(host) ?? true);
    if (isSeen && !this.loaded.has(part)) void this.load(part);
    return isSeen && this.loaded.get(part) !== undefined;
  }

  private async load(part: OverWorld): Promise<void> {
    // The entry is made before the wait, so that later renderings find the key and start no second
    // load. It also stays after a failure: the part is then not tried again by this component.
    this.loaded.set(part, undefined);
    try {
      this.loaded.set(part, await untilLoaded(() => part.load()));
    } catch (error) {
      console.error('Something that belongs over the world could not be loaded.', error);
    }
  }
}
