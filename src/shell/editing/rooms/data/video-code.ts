const CODE = /^[\w-]{6,20}$/;

/** The code of a film, out of its code or any of its addresses. Undefined for what is neither; empty for none. */
export function videoCode(text: string): string | undefined {
  const given = text.trim();
  if (given === '' || CODE.test(given)) return given;
  let url: URL;
  try {
    url = new URL(/^https?:/i.test(given) ? given : `https://${given}`);
  } catch {
    return undefined;
  }
  if (!/(^|\.)(youtube(-nocookie)?\.com|youtu\.be)$/.test(url.hostname)) return undefined;
  const code = url.searchParams.get('v') ?? url.pathname.split('/').filter(Boolean).pop() ?? '';
  return CODE.test(code) ? code : undefined;
}
