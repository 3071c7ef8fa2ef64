import type { Page } from '../services/page';

/** Says that something was not stored, and whether that is a matter of rights. */
export async function tellFailure(
  { dialogs, text }: Pick<Page, 'dialogs' | 'text'>,
  error: unknown,
): Promise<void> {
  console.warn(error);
  const refused = /permission/i.test(String((error as { code?: unknown }).code ?? error));
  await dialogs.fail(text(refused ? 'OFFICE_REFUSED' : 'OFFICE_NOT_SAVED'));
}
