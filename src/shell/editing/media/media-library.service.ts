import { inject, Injectable, signal } from '@angular/core';
import type { Media, MediaList } from '../../../model/room';
import { Openers } from '../../kit/openers/openers.service';

/** What somebody has chosen, and the pack that it stands in, if it isn't the room's own. */
export interface ChosenMedia {
  entry: Media;
  /** People look around in the library: it may be another one than they were sent to. */
  list: MediaList;
  pack?: string;
}

/**
 * The library as others ask for it: `await library.choose('images')` opens it, lets the user upload, search, make or
 * pick something, and gives that, or undefined when the user shuts it.
 */
@Injectable({ providedIn: 'root' })
export class MediaLibrary {
  /** Somebody waits for a choice. */
  readonly isAsked = signal(false);
  private readonly openers = inject(Openers);
  private answer?: (chosen?: ChosenMedia) => void;

  choose(list: MediaList): Promise<ChosenMedia | undefined> {
    this.settle();
    const chosen = new Promise<ChosenMedia | undefined>((resolve) => (this.answer = resolve));
    this.isAsked.set(true);
    void this.openers.open('editCardMediaModal', { tabToEdit: list });
    return chosen;
  }

  settle(chosen?: ChosenMedia): void {
    this.isAsked.set(false);
    this.answer?.(chosen);
    this.answer = undefined;
  }
}
