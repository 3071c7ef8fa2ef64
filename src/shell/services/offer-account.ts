import type { Page } from './page';

/** Tells a guest that things are kept in accounts, and leads there. */
export async function offerAccount({
  dialogs,
  open,
  text,
}: Pick<Page, 'dialogs' | 'open' | 'text'>): Promise<void> {
  const { confirmed } = await dialogs.ask({
    title: text('EVENT_COMPONENT_16'),
    text: text('EVENT_COMPONENT_17'),
    confirm: text('LOGIN_SIGNUP'),
    close: true,
  });
  if (confirmed) await open.open('registerSocialModal');
}
