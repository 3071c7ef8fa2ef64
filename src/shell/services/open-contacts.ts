import { isGuest } from '../../model/ids';
import type { Page } from './page';

/** Who has an account sees their profile here, everybody else is offered one. */
export async function openContacts({ open, state }: Pick<Page, 'open' | 'state'>): Promise<void> {
  const { uid } = state.instagramUser ?? {};
  await open.open(!uid || isGuest(uid) ? 'registerSocialModal' : 'profileModal');
}
