import type { PublicPagesSettings } from '../../backend/config';

export type Network = 'facebook' | 'twitter' | 'whatsapp' | 'linkedin';

const SIZE = 570;

/** What is said of the page, and to whoever answers for it. */
export interface ShareWords {
  tweet: string;
  greeting: string;
}

/** Where a network asks what somebody would like to say of the page. Address and words come ready for an address. */
export function shareAddress(
  network: Network,
  { share, messages, salesPhone }: Pick<PublicPagesSettings, 'share' | 'messages' | 'salesPhone'>,
  page: string,
  { tweet, greeting }: ShareWords,
): string {
  switch (network) {
    case 'facebook':
      return `${share.facebook}/sharer.php?u=${page}`;
    case 'twitter':
      return `${share.twitter}/intent/tweet?url=${page}&text=${tweet}`;
    case 'whatsapp':
      return `${messages.api}/send?phone=${salesPhone}&text=${greeting}${page}`;
    case 'linkedin':
      return `${share.linkedin}/sharing/share-offsite/?url=${page}`;
  }
}

/** One window in the middle of the screen, for all networks. */
export function openShare(address: string): void {
  const [left, top] = [(screen.width - SIZE) / 2, (screen.height - SIZE) / 2];
  window.open(
    address,
    'NewWindow',
    `menubar=no,toolbar=no,status=no,width=${SIZE},height=${SIZE},top=${top},left=${left}`,
  );
}
