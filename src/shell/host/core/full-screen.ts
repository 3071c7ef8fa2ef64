import { canFillScreen, deviceOf, goFullScreen, isFullScreen, lockLandscape } from './device';
import type { Host } from './host';

/**
 * On phones and tablets the browser's bars take much of the picture. Only the user's own click can put them away, so
 * a dialog asks for one: on entry, and when the user comes back and the bars are there again.
 */
export function offerFullScreen({
  dialogs,
  text,
  state,
}: Pick<Host, 'dialogs' | 'text' | 'state'>): () => void {
  const { ios, android } = deviceOf(navigator.userAgent);
  state.android = android;
  if ((!ios && !android) || location.pathname.includes('social')) return () => undefined;
  if (ios) {
    void lockLandscape().then((fits) => {
      if (!fits)
        void dialogs.ask({
          title: 'Orientação incorreta',
          text: 'Esse app fica muito melhor com a tela de lado. Sugerimos que você entre novamente com o celular na horizonta.',
        });
    });
  }
  if (!canFillScreen()) return () => undefined;

  let asking = false;
  const ask = async () => {
    if (asking || isFullScreen() || document.hidden) return;
    asking = true;
    await dialogs.ask({
      title: text('EVENT_COMPONENT_0'),
      text: text('EVENT_COMPONENT_1'),
      confirm: 'OK',
      focusConfirm: false,
    });
    asking = false;
    await goFullScreen();
  };
  void ask();
  document.addEventListener('visibilitychange', ask);
  return () => document.removeEventListener('visibilitychange', ask);
}
