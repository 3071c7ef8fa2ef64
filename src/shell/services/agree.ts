import type { Page } from './page';

/** Asks the user a question of yes or no. */
export async function agrees(
  { dialogs, text }: Pick<Page, 'dialogs' | 'text'>,
  question: { title: string; text: string; focusConfirm?: false },
): Promise<boolean> {
  const answers = { confirm: text('YES'), cancel: text('NO'), close: true };
  return (await dialogs.ask({ ...question, ...answers })).confirmed;
}
