import type { PanoramaSpace } from '../../model/room';
import { safeUrl } from '../../model/safe-url';

/** What is shown at once, and what takes its place when it has come. */
export interface Sizes {
  small?: string;
  full?: string;
}

/** Phones and televisions never fetch the largest picture while there is another. */
export function sizesFor(
  { psma, pmed, pbig }: Pick<PanoramaSpace, 'psma' | 'pmed' | 'pbig'>,
  isSlow: boolean,
): Sizes {
  const [small, medium, big] = [safeUrl(psma), safeUrl(pmed), safeUrl(pbig)];
  const full = isSlow ? medium || small || big : big || medium || small;
  return { small: small || full, full };
}
