import type { DialogOptions } from '../../kit/dialogs/dialog-options';
import type { Page } from '../../services/page';
import type { Listed } from './contacts';

/** The panel's part of the page. */
export type Panel = Pick<Page, 'backend' | 'dialogs' | 'go' | 'open' | 'state' | 'text'>;
export type Person = Pick<Listed, 'uid' | 'full_name'>;

const PANEL = 'roomMediaControlModal';

/** The panel makes way for a question. Gives what was written, or nothing. */
export async function askWords(
  { dialogs, open, text }: Pick<Panel, 'dialogs' | 'open' | 'text'>,
  question: DialogOptions,
  field: { label: string; kind?: 'area' | 'url' } = { label: text('TELL_WORDS'), kind: 'area' },
): Promise<string> {
  open.close(PANEL);
  const { confirmed, values } = await dialogs.ask({
    cancel: text('CANCEL'),
    ...question,
    inputs: [{ name: 'words', ...field }],
  });
  const words = String(values['words'] ?? '');
  return confirmed && words.trim() ? words : '';
}

export const showPanel = ({ open }: Pick<Panel, 'open'>): Promise<void> => open.open(PANEL, { object: null });
