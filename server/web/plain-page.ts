import type { ServerResponse } from 'node:http';

export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);

const style = `
  body { font: 16px/1.5 system-ui, sans-serif; color: #1d2433; background: #eef1f7; margin: 0; padding: 5vh 16px }
  main { max-width: 34rem; margin: auto; background: #fff; border-radius: 16px; padding: 24px 28px; box-shadow: 0 8px 30px #1d243318 }
  h1 { font-size: 1.4rem; margin: 0 0 12px } h2 { font-size: 1.05rem; margin: 0 }
  label { display: block; margin: 14px 0 4px } a { color: #3451c6; overflow-wrap: anywhere }
  input { font: inherit; width: 100%; box-sizing: border-box; padding: 10px 12px; border: 1px solid #9aa4b8; border-radius: 10px }
  button { font: inherit; font-weight: 600; margin-top: 18px; padding: 10px 20px; border: 0; border-radius: 10px; background: #3451c6; color: #fff }
  .fault { color: #b3261e } .quiet { color: #5a6478; font-size: .9rem } article { border-top: 1px solid #dde2ec; padding: 14px 0 }`;

/** A small page that the server writes itself, without scripts. `content` is markup: escape what goes in. */
export function sendPage(response: ServerResponse, title: string, content: string, status = 200): void {
  response
    .writeHead(status, {
      'Content-Type': 'text/html; charset=utf-8',
      'Cache-Control': 'no-store',
      // The address may hold a secret code.
      'Referrer-Policy': 'no-referrer',
      'Content-Security-Policy':
        "default-src 'none'; style-src 'unsafe-inline'; form-action 'self'; base-uri 'none'; frame-ancestors 'none'",
    })
    .end(
      `<!doctype html><html lang="pt-BR"><meta charset="utf-8"><meta name="viewport" content="width=device-width">` +
        `<title>${escapeHtml(title)}</title><style>${style}</style><main><h1>${escapeHtml(title)}</h1>${content}</main></html>`,
    );
}
