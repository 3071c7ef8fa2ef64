/** Networks on which people have a page, and where those pages lie. */
const NETWORKS = {
  instagram: { domain: 'instagram.com', pages: 'https://www.instagram.com/' },
  linkedIn: { domain: 'linkedin.com', pages: 'https://www.linkedin.com/in/' },
} as const;
export type Network = keyof typeof NETWORKS;

/** A whole address stays as it was typed; anything else is taken for the name on that network. */
export function pageAddress(network: Network, typed: string): string {
  const { domain, pages } = NETWORKS[network];
  const text = typed.trim();
  if (!text) return '';
  return text.includes(domain) ? text : pages + encodeURIComponent(text.replace(/^@/, ''));
}

/** Eleven digits are a mobile number of this country; others stay as they were typed. */
export function phoneNumber(typed: string): string {
  const digits = typed.replace(/\D/g, '');
  return digits.length === 11 && !typed.trim().startsWith('+')
    ? `(${digits.slice(0, 2)}) ${digits.slice(2, 7)}-${digits.slice(7)}`
    : typed.trim();
}
