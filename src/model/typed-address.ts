import { safeUrl } from './safe-url';

/**
 * The address that somebody has typed, who may have left out its beginning, or pasted the tag that embeds it. Empty
 * stays empty; undefined is none.
 */
export function linkFrom(typed: string): string | undefined {
  const text = (/<iframe[^>]*\ssrc=["']([^"']*)/i.exec(typed)?.[1] ?? typed).trim();
  if (text === '') return '';
  const address = safeUrl(text);
  if (!address || address.startsWith('/')) return address;
  return /^https?:/i.test(address) && URL.canParse(address) ? address : undefined;
}

/** The same for a film, which may be given by the page where one watches it, or by its code alone. */
export function filmFrom(typed: string): string | undefined {
  const text = typed.trim();
  // Words are no code.
  if (/^(?=.+[^a-z])[\w-]{11}$/.test(text)) return playerOf(text);
  const link = linkFrom(text);
  return link && filmUrl(link);
}

/**
 * The address of a film, or of any page, as a frame can show it: the pages where one watches films refuse that, and
 * their players don't. Undefined where there is nothing to show.
 */
export function filmUrl(address: unknown): string | undefined {
  const safe = safeUrl(address);
  if (!safe || !isVideoSite(safe) || new URL(safe).pathname.startsWith('/embed/')) return safe;
  const code = videoCode(safe);
  return code && playerOf(code);
}

/** The code of a film, out of its code or any of its addresses. Undefined for what is neither; empty for none. */
export function videoCode(text: string): string | undefined {
  const given = text.trim();
  if (given === '' || CODE.test(given)) return given;
  const address = safeUrl(given);
  if (!address || !isVideoSite(address)) return undefined;
  const { pathname, searchParams } = new URL(address);
  const code = searchParams.get('v') ?? pathname.split('/').filter(Boolean).pop() ?? '';
  return CODE.test(code) ? code : undefined;
}

const CODE = /^[\w-]{11}$/;
const playerOf = (code: string) => `https://www.youtube.com/embed/${code}`;

const isVideoSite = (address: string) =>
  URL.canParse(address) && /(^|\.)(youtube(-nocookie)?\.com|youtu\.be)$/.test(new URL(address).hostname);
