import type { TextKey } from '../texts/keys';
import type { Page } from './page';

/** In local storage once a guest has heard of accounts without having asked for anything. */
export const ACCOUNT_OFFERED = 'accountOffered';

/** Tells a guest what is kept in accounts, and leads there. */
export async function offerAccount(
  { dialogs, open, text }: Pick<Page, 'dialogs' | 'open' | 'text'>,
  why: TextKey = 'EVENT_COMPONENT_17',
  title: TextKey = 'EVENT_COMPONENT_16',
): Promise<void> {
  const { confirmed } = await dialogs.ask({
    title: text(title),
    text: text(why),
    confirm: text('LOGIN_SIGNUP'),
    cancel: text('NOT_NOW'),
    close: true,
  });
  // Most guests are new here.
  if (confirmed) await open.open('registerSocialModal', { loginTab: 'register' });
}
