/** Shown as text: opened on their own they would run in this site's name, or be loaded by its pages as code. */
const asText = /html|javascript|ecmascript/i;

/**
 * How something that anybody may have uploaded is served. Whatever it says it is, it never runs as a part of
 * this site: browsers may not guess its type, and opened as a page it lives in a sandbox without scripts.
 */
export function safeHeaders(type: string, cacheControl = 'private, max-age=3600'): Record<string, string> {
  const plain = /^[\w.+-]+\/[\w.+-]+(; ?charset=[\w-]+)?$/.test(type) ? type : 'application/octet-stream';
  const policy = "default-src 'none'; img-src data:; media-src 'self'; style-src 'unsafe-inline'";
  return {
    'Content-Type': asText.test(plain) ? 'text/plain; charset=utf-8' : plain,
    'Cache-Control': cacheControl,
    'X-Content-Type-Options': 'nosniff',
    // A browser's own reader for PDF files doesn't work in a sandbox, and runs nothing of the site without one.
    'Content-Security-Policy': plain === 'application/pdf' ? policy : `${policy}; sandbox`,
    'Cross-Origin-Resource-Policy': 'cross-origin',
    'Access-Control-Allow-Origin': '*',
  };
}
