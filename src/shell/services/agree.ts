import type { DialogOptions } from '../kit/dialogs/dialog-options';
import type { Page } from './page';

/** Asks the user a question of yes or no, or with other words on its buttons. */
export async function agrees(
  { dialogs, text }: Pick<Page, 'dialogs' | 'text'>,
  question: DialogOptions,
): Promise<boolean> {
  const answers = { confirm: text('YES'), cancel: text('NO'), close: true };
  return (await dialogs.ask({ ...answers, ...question })).confirmed;
}
