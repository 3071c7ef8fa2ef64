import type { IncomingMessage } from 'node:http';
import type { RequestHandler } from '../contracts';
import { HttpFault, answer, sendJson } from '../web/http';
import { escapeHtml, sendPage } from '../web/plain-page';
import type { Mail, Outbox } from './outbox';

/**
 * The mails hold links that open accounts. Only who sits at this machine may read them: not through a proxy,
 * and not through a name that somebody else made to point here.
 */
function atThisMachine(request: IncomingMessage): boolean {
  const { remoteAddress = '' } = request.socket;
  const near = remoteAddress === '::1' || /^(::ffff:)?127\./.test(remoteAddress);
  const forwarded = request.headers['x-forwarded-for'] ?? request.headers.forwarded;
  return near && !forwarded && /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/.test(request.headers.host ?? '');
}

export function serveOutbox(outbox: Outbox): RequestHandler {
  return (request, response, url) => {
    if (url.pathname !== '/outbox' && url.pathname !== '/outbox.json') return false;
    return answer(request, response, async () => {
      if (!atThisMachine(request))
        throw new HttpFault(403, 'The outbox can be read on the server machine only.');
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
