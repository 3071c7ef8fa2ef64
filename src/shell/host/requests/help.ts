import { platform } from '../../../model/platform';
import { PRODUCT } from '../../kit/brand/brand';
import type { Host } from '../core/host';
import type { Page } from '../../services/page';

/** Where help for the present room is asked for; undefined where nobody gives any. */
export function helpOf({ room }: Pick<Host['state'], 'room'>): { phone: string; text: string } | undefined {
  const { phone = platform.supportPhone, text } = room?.help ?? {};
  if (!phone) return undefined;
  return { phone, text: text ? `${text}.` : `Eu estou com problemas e preciso de ajuda no ${PRODUCT}.` };
}

export async function help({
  dialogs,
  go,
  state,
  text,
}: Pick<Page, 'dialogs' | 'go' | 'state' | 'text'>): Promise<void> {
  const { confirmed } = await dialogs.ask({
    title: text('BAR_HELP'),
    text: text(matchMedia('(pointer: coarse)').matches ? 'HELP_TEXT_TOUCH' : 'HELP_TEXT'),
    confirm: text('HELP_TEAM'),
    close: true,
  });
  if (confirmed) go.link(`https://api.whatsapp.com/send?${new URLSearchParams(helpOf(state))}`, 'window');
}
