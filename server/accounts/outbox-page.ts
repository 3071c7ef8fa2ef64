import { randomBytes } from 'node:crypto';
import type { RequestHandler } from '../contracts';
import { isSameSecret } from '../same-secret';
import type { Store } from '../store';
import { HttpFault, answer, sendJson } from '../web/http';
import { escapeHtml, sendPage } from '../web/plain-page';
import type { Mail, Outbox } from './outbox';

/** The key to the outbox, made once for each data folder. */
export function keyOf(store: Store): string {
  const secrets = store.table<Uint8Array>('secrets');
  const known = secrets.get('outbox');
  const key = known ?? randomBytes(12);
  if (!known) secrets.putSync('outbox', key);
  return Buffer.from(key).toString('base64url');
}

/**
 * The mails hold links that open accounts: only who has the key reads them. That a request comes from this machine
 * proves nothing, since a proxy's requests do too.
 */
export function serveOutbox(outbox: Outbox, key: string): RequestHandler {
  return (request, response, url) => {
    if (url.pathname !== '/outbox' && url.pathname !== '/outbox.json') return false;
    return answer(request, response, async () => {
      if (!isSameSecret(url.searchParams.get('key') ?? '', key))
        throw new HttpFault(403, 'The outbox opens with the key that the server prints at its start.');
      const mails = outbox.list();
      if (url.pathname.endsWith('.json')) return sendJson(response, mails);
      sendPage(response, 'Mensagens enviadas', mails.map(show).join('') || '<p>Nenhuma mensagem ainda.</p>');
    });
  };
}

function show({ to, subject, text, link, sent }: Mail): string {
  const address = link && escapeHtml(link);
  return (
    `<article><h2>${escapeHtml(subject)}</h2><p class="quiet">${escapeHtml(to)}, ${new Date(sent).toLocaleString('pt-BR')}</p>` +
    `<p>${escapeHtml(text)}</p>${address ? `<a href="${address}">${address}</a>` : ''}</article>`
  );
}
