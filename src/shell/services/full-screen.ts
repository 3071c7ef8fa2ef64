import { signal } from '@angular/core';
import { deviceStorage } from '../../backend/storage';
import { canFillScreen, deviceOf, goFullScreen, isFullScreen, lockLandscape } from './device';
import { NO_FULL_SCREEN } from './site-language';

/**
 * On phones and tablets the browser's bars take much of the picture. Only the user's own click can put them away, so
 * they are asked for one: on entry, and when they come back and the bars are there again.
 */
export class FullScreenOffer {
  /** The question waits for an answer. */
  readonly asks = signal(false);

  /** Asks from now on, until the returned function is called. */
  begin(): () => void {
    const { ios, android } = deviceOf(navigator.userAgent);
    if ((!ios && !android) || location.pathname.includes('social')) return () => undefined;
    // Where the browser refuses, the world fits the upright phone too.
    if (ios) void lockLandscape();
    const look = () => {
      const wants = canFillScreen() && !deviceStorage.getItem(NO_FULL_SCREEN);
      this.asks.set(wants && !isFullScreen());
    };
    const events = ['visibilitychange', 'fullscreenchange'];
    for (const event of events) document.addEventListener(event, look);
    look();
    return () => {
      for (const event of events) document.removeEventListener(event, look);
      this.asks.set(false);
    };
  }

  async answer(fills: boolean): Promise<void> {
    this.asks.set(false);
    if (fills) await goFullScreen();
    else deviceStorage.setItem(NO_FULL_SCREEN, 'true');
  }
}
