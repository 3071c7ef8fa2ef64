import { ErrorHandler, inject, Injectable, Injector } from '@angular/core';
import { CallRefused } from '../../backend/call';
import { isBrokenOff } from '../../backend/until-reached';
import { Toasts } from '../kit/toasts/toasts.service';
import { TranslationService } from '../texts/translation.service';
import type { Page } from './page';
import { refusalText } from './refusals.texts';

/** One lost connection makes many wishes fail at once. */
const AT_ONCE = 5000;
const told = new Map<string, number>();

/** Says in a short note that something the user did was not done, and why. */
export function tellUndone(error: unknown, { toasts, text }: Pick<Page, 'toasts' | 'text'>): void {
  const why = refusalText(error, { text });
  const now = performance.now();
  if (now - (told.get(why) ?? -Infinity) < AT_ONCE) return;
  told.set(why, now);
  toasts.show(why, 'warning');
}

/** Whether the server has refused something, or couldn't be asked: all else is a fault of the page's own. */
export function isUndone(error: unknown): boolean {
  const { name, code } = (error ?? {}) as Partial<Record<string, unknown>>;
  return (
    error instanceof CallRefused ||
    name === 'FirebaseError' ||
    code === 'PERMISSION_DENIED' ||
    isBrokenOff(error)
  );
}

/** An error that came out of a promise. */
interface Rejected {
  rejection: unknown;
  promise: { __zone_symbol__state: unknown };
}
/** How a promise says that it has failed and nobody waits for it. */
const NOBODY = 0;

/** What no screen has caught: whoever pressed a button hears that nothing came of it. */
@Injectable()
export class UnheardFaults extends ErrorHandler {
  private readonly injector = inject(Injector);

  /** What passes through the backend's client comes here a moment before the screen that waits for it. */
  override handleError(error: unknown): void {
    const { promise, rejection = error } = (error ?? {}) as Partial<Rejected>;
    if (!promise) return this.report(rejection);
    setTimeout(() => {
      if (promise.__zone_symbol__state === NOBODY) this.report(rejection);
    });
  }

  private report(cause: unknown): void {
    super.handleError(cause);
    if (!isUndone(cause)) return;
    const texts = this.injector.get(TranslationService);
    tellUndone(cause, { toasts: this.injector.get(Toasts), text: (key) => texts.instant(key) ?? '' });
  }
}
