/*
 * Runs a transfer behind a waiting dialog and turns its outcome into a value: a failure of the
 * work comes back as text instead of a rejection.
 */
import { fileAddress } from '../../catalogue';
import type { TextKey } from '../texts/keys';
import { connectedBackend } from './backend';
import type { Page } from './page';
import { reasonOf, refusalText } from './refusals.texts';

/** Shows that something changes hands until it has. Gives the text that says why when it did not. */
export async function whileMoving(
  { dialogs, text }: Pick<Page, 'dialogs' | 'text'>,
  told: Record<'title' | 'text' | 'failed', TextKey>,
  work: () => Promise<unknown>,
): Promise<string | undefined> {
  const waiting = dialogs.show({
    title: text(told.title),
    text: text(told.text),
    picture: { src: fileAddress(connectedBackend().config, 'gameImages/transfer.gif') },
    confirm: null,
    locked: true,
  });
  try {
    await work();
    return undefined;
  } catch (error) {
    console.warn('Nothing changed hands.', error);
    // An error without a known reason gets the caller's own wording.
    return reasonOf(error) ? refusalText(error, { text }) : text(told.failed);
  } finally {
    // Closes the locked dialog after success and failure alike.
    waiting.end();
  }
}
