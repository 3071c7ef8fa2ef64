/**
 * The address when a page may open or embed it: http, https or a path of this site. Anything else (`javascript:`,
 * `data:`, other schemes, no text) gives undefined.
 */
export function safeUrl(address: unknown): string | undefined {
  if (typeof address !== 'string') return undefined;
  // Browsers drop these characters before they read the scheme.
  // eslint-disable-next-line no-control-regex
  const text = address.replace(/[\u0000-\u001f\u007f]/g, '').trim();
  if (text === '') return undefined;
  if (/^[\\/]{2}/.test(text)) return text.startsWith('//') ? safeUrl(`https:${text}`) : undefined;
  if (!/^[a-z][a-z0-9+.-]*:/i.test(text)) return text;
  return /^https?:\/\/[^/\\]/i.test(text) ? text : undefined;
}

/** The address as a picture in a style sheet. */
export function cssUrl(address: unknown): string {
  const url = safeUrl(address);
  return url ? `url(${JSON.stringify(url)})` : 'none';
}
