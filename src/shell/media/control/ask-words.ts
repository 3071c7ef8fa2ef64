import type { DialogOptions } from '../../kit/dialogs/dialog-options';
import { linkFrom } from '../../services/link-from';
import type { Page } from '../../services/page';
import type { Listed } from './contacts';

/** The panel's part of the page. */
export type Panel = Pick<Page, 'backend' | 'dialogs' | 'go' | 'open' | 'state' | 'text'>;
export type Person = Pick<Listed, 'uid' | 'full_name'>;

const PANEL = 'roomMediaControlModal';

interface Words {
  label: string;
  kind?: 'area';
  /** What is written, as it is to be used. */
  read?: (written: string) => string | undefined;
}

/** The panel makes way for a question. Gives what was written, and nothing at all when the user leaves. */
export async function askWords(
  { dialogs, open, text }: Pick<Panel, 'dialogs' | 'open' | 'text'>,
  question: DialogOptions,
  { read = (written) => written, ...field }: Words = { label: text('TELL_WORDS'), kind: 'area' },
): Promise<string | undefined> {
  open.close(PANEL);
  const { confirmed, values } = await dialogs.ask({
    cancel: text('CANCEL'),
    ...question,
    inputs: [{ name: 'words', ...field }],
    work: async ({ words }) => {
      if (read(String(words)) !== undefined) return undefined;
      return text(read === linkFrom ? 'LINK_WRONG' : 'FILM_WRONG');
    },
  });
  if (!confirmed) return undefined;
  const words = String(values['words'] ?? '');
  return words.trim() && read(words);
}

export const showPanel = ({ open }: Pick<Panel, 'open'>): Promise<void> => open.open(PANEL, { object: null });
