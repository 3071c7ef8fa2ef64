/** A site's name at the beginning of an address, `praca.com.br/loja`, where the name of a file could stand too. */
const SITE = /^(?:[^\s/\\:?#@.]+\.)+(?:[a-z]{2,}|\d+\.\d+\.\d+\.\d+)(?::\d+)?(?=[/?#]|$)/i;
const FILE =
  /\.(?:avif|fbx|gif|glb|gltf|hdr|html?|ico|jpe?g|js|json|ktx2?|m3u8|m4[av]|mov|mp[34]|og[agv]|pdf|png|svg|txt|wav|web[mp]|zip)$/i;

/**
 * The address when a page may open or embed it: http, https or a path of this site. Anything else (`javascript:`,
 * `data:`, other schemes, no text) gives undefined. People leave out how an address begins, and records keep it so.
 */
export function safeUrl(address: unknown): string | undefined {
  if (typeof address !== 'string') return undefined;
  // Browsers drop these characters before they read the scheme.
  // eslint-disable-next-line no-control-regex
  const text = address.replace(/[\u0000-\u001f\u007f]/g, '').trim();
  if (text === '') return undefined;
  if (/^[\\/]{2}/.test(text)) return text.startsWith('//') ? safeUrl(`https:${text}`) : undefined;
  const [site] = SITE.exec(text) ?? [];
  if (site && !FILE.test(site)) return `https://${text}`;
  if (!/^[a-z][a-z0-9+.-]*:/i.test(text)) return text;
  return /^https?:\/\/[^/\\]/i.test(text) ? text : undefined;
}

/** The address as a picture in a style sheet. */
export function cssUrl(address: unknown): string {
  const url = safeUrl(address);
  return url ? `url(${JSON.stringify(url)})` : 'none';
}
