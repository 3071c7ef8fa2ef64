import { safeUrl } from '../../model/safe-url';
import './link-from.texts';

/** The address that somebody has typed, who may have left out its beginning. Empty stays empty; undefined is none. */
export function linkFrom(typed: string): string | undefined {
  const text = typed.trim();
  if (text === '') return '';
  const address = safeUrl(text);
  if (!address || /^(https?:\/\/|\/)/i.test(address)) return address;
  const whole = `https://${address}`;
  return /^[^\s/]+\.[a-z]{2,}/i.test(address) && URL.canParse(whole) ? whole : undefined;
}
