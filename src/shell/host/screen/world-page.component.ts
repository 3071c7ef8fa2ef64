/*
 * Keeps a single iframe in this element and points it at the address it is given. The first change
 * adopts a frame already in the body or opens a new one; later changes reuse it, and `shown` holds
 * the address it has, so that only a different one navigates.
 */
import { Component, ElementRef, inject, input, type OnChanges } from '@angular/core';
import { filmUrl } from '../../../model/typed-address';
import { ALLOWED } from '../core/frame-ahead';
import { GAME_FRAME } from '../core/world-port';

type CanMove = HTMLElement & { moveBefore(node: Node, before: null): void };

/** The frame of the world page: a new one, or the one that was opened before the shell, which goes on here. */
@Component({ selector: 'world-page', template: '' })
export class WorldPageComponent implements OnChanges {
  readonly address = input.required<string>();
  readonly name = input('');
  private readonly place = inject<ElementRef<CanMove>>(ElementRef).nativeElement;
  private frame?: HTMLIFrameElement;
  private shown = '';

  ngOnChanges(): void {
    const address = this.address();
    this.frame ??= this.adopt(address) ?? this.open();
    this.frame.title = this.name();
    // Setting src again would reload the page, so a change of name alone ends here with a new
    // title.
    if (address === this.shown) return;
    this.shown = address;
    this.frame.src = filmUrl(address) ?? 'about:blank';
  }

  private adopt(address: string): HTMLIFrameElement | undefined {
    const frame = document.querySelector<HTMLIFrameElement>(`body > #${GAME_FRAME}`);
    // A frame with another address is removed, so that two never share the id.
    if (frame?.getAttribute('src') !== address) {
      frame?.remove();
      return undefined;
    }
    // It isn't loaded anew.
    this.place.moveBefore(frame, null);
    // With this, ngOnChanges finds the address already shown and leaves the adopted frame running.
    this.shown = address;
    return frame;
  }

  private open(): HTMLIFrameElement {
    const frame = document.createElement('iframe');
    frame.id = GAME_FRAME;
    frame.className = 'world-page';
    frame.allow = ALLOWED;
    this.place.append(frame);
    return frame;
  }
}
