import { InjectionToken, type Provider, type Type } from '@angular/core';
import type { ScreenId } from './screens';

/** A component of the root view that is loaded when somebody first asks for one of its ids. */
export interface LazyPart {
  /** Ids of the dialogs it holds. */
  modals?: ScreenId[];
  /** Ids of its hidden buttons. */
  buttons?: ScreenId[];
  /**
   * The button by which the dialogs read what was handed over: opening one of them presses it too. Leave it out where
   * the button itself shows the dialog.
   */
  reload?: ScreenId;
  load(): Promise<Type<unknown>>;
}

export const LAZY_PARTS = new InjectionToken<LazyPart[]>('components loaded when first opened');

/** For the providers of a feature module: `providers: [lazyPart({ modals: ['profileModal'], load: … })]`. */
export const lazyPart = (part: LazyPart): Provider => ({ provide: LAZY_PARTS, useValue: part, multi: true });
