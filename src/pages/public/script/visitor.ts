import { deviceStorage } from '../../../backend/storage';
import { PLAZA_ADDRESS } from '../../../model/platform';

/** The shell leaves the logged-in user's record and the chosen language for its other pages. */
export function greetVisitor(): void {
  if (isLoggedIn())
    for (const way of document.querySelectorAll<HTMLAnchorElement>('[data-enter]'))
      Object.assign(way, { href: PLAZA_ADDRESS, textContent: way.dataset['enter'] });
  for (const link of document.querySelectorAll<HTMLElement>('[data-language]'))
    link.addEventListener('click', () => deviceStorage.setItem('lang', link.dataset['language']!));
}

function isLoggedIn(): boolean {
  try {
    const user = JSON.parse(deviceStorage.getItem('instagramUser') ?? 'null') as { uid?: string } | null;
    // Guests' ids are numbers. Who else knows that comes with all that the worlds need.
    return Boolean(user?.uid) && Number.isNaN(Number(user?.uid));
  } catch {
    return false;
  }
}
