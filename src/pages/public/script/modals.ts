import { deviceStorage } from '../../../backend/storage';

const by = (id: string) => document.getElementById(id);
const show = (id: string) => {
  const sheet = by(id) as HTMLDialogElement | null;
  if (sheet && !sheet.open) sheet.showModal();
};

/** Crosses, clicks beside a dialog, and buttons that open one. */
export function startDialogs(): void {
  for (const sheet of document.querySelectorAll('dialog')) {
    sheet.querySelector('.close')?.addEventListener('click', () => sheet.close());
    sheet.addEventListener('click', ({ target }) => target === sheet && sheet.close());
  }
  for (const button of document.querySelectorAll<HTMLElement>('[data-opens]'))
    button.addEventListener('click', () => show(button.dataset['opens']!));
}

const EXIT_SHOWN = 'modal.exitModal';

/** Asks once in a browser, when the pointer is on its way out. */
export function startExitModal(): void {
  if (!by('exitModal')) return;
  document.addEventListener('mouseout', ({ relatedTarget }) => {
    if (relatedTarget || deviceStorage.getItem(EXIT_SHOWN)) return;
    show('exitModal');
    deviceStorage.setItem(EXIT_SHOWN, '1');
  });
}

const DAY = 86_400;
const ACCEPTED = 'cb_isCookieAccepted';

/** Once a day, and not over the banner: one thing at a time. */
export function startNewsletterModal(): void {
  if (!by('newsletter') || document.cookie.includes('OpenPage=true')) return;
  if (by('cb-cookie-banner') && deviceStorage.getItem(ACCEPTED) !== 'yes') return;
  document.cookie = `OpenPage=true; max-age=${DAY}`;
  show('newsletter');
}

export function startCookieBanner(): void {
  const banner = by('cb-cookie-banner');
  if (!banner) return;
  const cb_hideCookieBanner = () => {
    deviceStorage.setItem(ACCEPTED, 'yes');
    banner.style.display = 'none';
  };
  Object.assign(window, { cb_hideCookieBanner });
  banner.querySelector('button')!.addEventListener('click', cb_hideCookieBanner);
  // It must hide neither the page's end nor the buttons that stand there.
  const makeRoom = () => document.documentElement.style.setProperty('--banner', `${banner.offsetHeight}px`);
  new ResizeObserver(makeRoom).observe(banner);
  if (deviceStorage.getItem(ACCEPTED) === null) deviceStorage.setItem(ACCEPTED, 'no');
  if (deviceStorage.getItem(ACCEPTED) === 'no') banner.style.display = 'block';
}
