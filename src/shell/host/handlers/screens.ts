import { safeUrl } from '../../../model/safe-url';
import type { HandOver, ScreenId } from '../../kit/openers/screens';
import { said } from '../../texts/said';
import type { Page } from '../../services/page';

/**
 * Opens a dialog of another screen. False when no screen has that dialog yet: the caller then does what can be done
 * without it.
 */
export function showScreen<Id extends ScreenId>(
  { open }: Pick<Page, 'open'>,
  id: Id,
  ...fields: HandOver<Id>
): boolean {
  if (!open.knows(id)) return false;
  void open.open(id, ...fields);
  return true;
}

/** Nobody who clicks is left without an answer. */
export async function tellUnfinished({ dialogs, text }: Pick<Page, 'dialogs' | 'text'>): Promise<void> {
  await dialogs.ask({ title: text('UNDER_CONSTRUCTION'), text: text('UNDER_CONSTRUCTION_TEXT') });
}

/** Another page, a film or a sound, inside a dialog. What is no page is ignored. */
export async function showPage(
  { dialogs }: Pick<Page, 'dialogs'>,
  address: unknown,
  title = '',
): Promise<void> {
  const src = safeUrl(address);
  if (src) await dialogs.ask({ title, frame: { src, large: true }, width: '68rem', confirm: said('Fechar') });
}
