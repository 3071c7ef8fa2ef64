import type { TextKey } from '../texts/keys';
import type { Page } from './page';

/** Tells a guest what is kept in accounts, and leads there. */
export async function offerAccount(
  { dialogs, open, text }: Pick<Page, 'dialogs' | 'open' | 'text'>,
  why: TextKey = 'EVENT_COMPONENT_17',
): Promise<void> {
  const { confirmed } = await dialogs.ask({
    title: text('EVENT_COMPONENT_16'),
    text: text(why),
    confirm: text('LOGIN_SIGNUP'),
    close: true,
  });
  if (confirmed) await open.open('registerSocialModal');
}
