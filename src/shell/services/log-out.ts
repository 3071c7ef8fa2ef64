import type { Dialogs } from '../kit/dialogs/dialogs.service';
import type { TextKey } from '../texts/keys';
import '../texts/site.texts';

/** Logging out ends the session in every tab: nobody does it by a slip. */
export async function wantsToLogOut(
  dialogs: Pick<Dialogs, 'ask'>,
  text: (key: TextKey) => string | undefined,
): Promise<boolean> {
  const { confirmed } = await dialogs.ask({
    title: text('LOG_OUT_ASK'),
    text: text('LOG_OUT_TEXT'),
    confirm: text('LOG_OUT'),
    cancel: text('CANCEL'),
    close: true,
  });
  return confirmed;
}
