import { platform } from '../../../model/platform';
import { PRODUCT } from '../../kit/brand/brand';
import type { Host } from '../core/host';
import type { Page } from '../../services/page';

/** Where help for the present room is asked for: on the phone that it names, or the platform's; else by mail. */
function helpOf({ room }: Pick<Host['state'], 'room'>): string {
  const { phone = platform.supportPhone, text } = room?.help ?? {};
  const said = text ? `${text}.` : `Eu estou com problemas e preciso de ajuda no ${PRODUCT}.`;
  return phone
    ? `https://api.whatsapp.com/send?${new URLSearchParams({ phone, text: said })}`
    : `mailto:${platform.supportMail}?body=${encodeURIComponent(said)}`;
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
  if (!confirmed) return;
  const address = helpOf(state);
  // A window of its own would stay behind, empty.
  if (address.startsWith('mailto:')) location.assign(address);
  else go.link(address, 'window');
}
