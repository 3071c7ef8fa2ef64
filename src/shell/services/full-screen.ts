import { NO_FULL_SCREEN } from './site-language';
import { canFillScreen, deviceOf, goFullScreen, isFullScreen, lockLandscape } from './device';
import type { Page } from './page';

/**
 * On phones and tablets the browser's bars take much of the picture. Only the user's own click can put them away, so
 * a dialog asks for one: on entry, and when the user comes back and the bars are there again.
 */
export function offerFullScreen({ dialogs, text }: Pick<Page, 'dialogs' | 'text'>): () => void {
  const { ios, android } = deviceOf(navigator.userAgent);
  if ((!ios && !android) || location.pathname.includes('social')) return () => undefined;
  if (ios) {
    // Where the browser refuses, the world fits the upright phone too.
    void lockLandscape();
  }
  if (!canFillScreen() || localStorage.getItem(NO_FULL_SCREEN)) return () => undefined;

  let asking = false;
  const ask = async () => {
    if (asking || isFullScreen() || document.hidden) return;
    asking = true;
    const { confirmed } = await dialogs.ask({
      title: text('EVENT_COMPONENT_0'),
      text: text('EVENT_COMPONENT_1'),
      confirm: text('OK'),
      cancel: text('NOT_NOW'),
      focusConfirm: false,
    });
    asking = false;
    if (confirmed) await goFullScreen();
    else decline();
  };
  const decline = () => {
    localStorage.setItem(NO_FULL_SCREEN, 'true');
    document.removeEventListener('visibilitychange', ask);
  };
  void ask();
  document.addEventListener('visibilitychange', ask);
  return () => document.removeEventListener('visibilitychange', ask);
}
