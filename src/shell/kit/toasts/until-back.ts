import { isServerThere, serverBack } from '../../../backend/server-back';
import type { TranslationService } from '../../texts/translation.service';
import '../kit.texts';
import type { Toasts } from './toasts.service';

/** Waits for the server, and says so to whoever has pressed something meanwhile. */
export async function untilBack(
  toasts: Pick<Toasts, 'hold'>,
  texts: Pick<TranslationService, 'instant'>,
): Promise<void> {
  if (await isServerThere()) return;
  const endNote = toasts.hold(texts.instant('KIT_OFFLINE'), 'warning');
  await serverBack();
  endNote();
}
