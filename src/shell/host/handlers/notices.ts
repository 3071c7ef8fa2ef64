import type { FromWorldMessage } from '../../../bridge/messages';
import type { OpenDialog } from '../../kit/dialogs/open-dialog';
import { handle } from '../core/dispatcher';
import type { Host } from '../core/host';

const open = new Map<number, OpenDialog>();

handle('showNotice', showNotice);
handle('closeNotice', ({ id }) => open.get(id)?.end());

/** The world page's own dialogs stand among the shell's: inside the page the shell's controls would lie over them. */
export async function showNotice(
  { id, notice: { title, text, image, video, button, second, passing } }: FromWorldMessage<'showNotice'>,
  { dialogs, world }: Pick<Host, 'dialogs' | 'world'>,
): Promise<void> {
  const dialog = dialogs.show({
    title,
    text,
    confirm: button ?? 'OK',
    ...(second && { second, close: true }),
    ...(image && { picture: { src: image } }),
    ...(video && { film: video }),
    ...((image || video) && { width: '56rem' }),
  });
  open.set(id, dialog);
  // Who walks on has seen enough. The dialog keeps its keys from the world, so they are looked for here.
  const walkOn = ({ key }: KeyboardEvent) => passing && key.startsWith('Arrow') && dialog.end();
  window.addEventListener('keydown', walkOn, { capture: true });
  const { by } = await dialog.answer;
  window.removeEventListener('keydown', walkOn, { capture: true });
  open.delete(id);
  world.send('noticeClosed', { id, ...((by === 'confirm' || by === 'second') && { by }) });
}
