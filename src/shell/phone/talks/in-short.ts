import type { ChatMessage } from '../../../model/chat';
import type { TranslationService } from '../../texts/translation.service';

/** Files and voice notes travel as their address. */
const STORED = /\/o\/[^/?]*(chatFiles|waves)%2F/;

/** What a message says, in one line. */
export function inShort(
  { text, type }: Pick<ChatMessage, 'text' | 'type'>,
  texts: Pick<TranslationService, 'instant'>,
): string {
  const [, folder] = STORED.exec(text) ?? [];
  if (type === 'wav' || folder === 'waves') return texts.instant('PHONE_VOICE');
  if (type !== 'file' && !folder) return text;
  return texts.instant(isPicture(text) ? 'PHONE_PICTURE' : 'PHONE_FILE');
}

export const isPicture = (address: string): boolean => /\.(jpe?g|png|webp|gif|avif)(\?|$)/i.test(address);
