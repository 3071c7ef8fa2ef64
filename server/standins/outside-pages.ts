/*
 * Plays messaging, sharing and film services, so that links from public pages lead to something
 * local. The exported addresses tell pages where to go, and the handler answers GET requests there
 * with what was asked for. Other requests get false, which leaves them to somebody else.
 */
import type { RequestHandler } from '../contracts';
import { escapeHtml, sendPage } from '../web/plain-page';

/**
 * The patterns below spell this path out themselves, so a change here has to be made there too.
 */
const FOLDER = '/standins/outside';

/** The services to which the public pages lead, played here: they show what they were asked for. */
export const outsidePages = {
  salesPhone: '5511900000000',
  messages: { web: `${FOLDER}/messages`, api: `${FOLDER}/messages` },
  share: { facebook: `${FOLDER}/facebook`, twitter: `${FOLDER}/twitter`, linkedin: `${FOLDER}/linkedin` },
  films: { player: `${FOLDER}/player`, main: '1001', industry: '1002', playlist: '1001' },
  tourFilm: { player: `${FOLDER}/player`, id: 'tour', share: 'praca' },
};

/** What somebody would post on a network: its text, and the page that it leads to. */
const SHARE =
  /^\/standins\/outside\/(facebook|twitter|linkedin)\/(sharer\.php|intent\/tweet|sharing\/share-offsite\/)$/;

export const serveOutsidePages: RequestHandler = (request, response, url) => {
  if (request.method === 'GET' && SHARE.test(url.pathname)) {
    // The page may come as 'u' or as 'url', depending on the network. A missing one counts as
    // empty, so joining leaves the one that is there.
    const [text, page] = [['text'], ['u', 'url']].map((names) =>
      escapeHtml(names.map((name) => url.searchParams.get(name) ?? '').join('')),
    );
    sendPage(response, 'Compartilhar', `<p>${text}</p><p class="quiet">${page}</p>`);
    return true;
  }
  // For messages/send only service is set; for player/video/1001 only film, as '1001'. Without a
  // match both are undefined.
  const [, service, film] =
    /^\/standins\/outside\/(?:(messages)\/send|player\/(?:video|embed)\/([\w-]+))$/.exec(url.pathname) ?? [];
  if (request.method !== 'GET' || !(service || film)) return false;
  if (service) {
    // Line breaks are replaced after escaping; the other way round, the tags would show up as
    // text.
    const said = escapeHtml(url.searchParams.get('text') ?? '').replaceAll('\n', '<br>');
    const phone = escapeHtml(url.searchParams.get('phone') ?? '');
    sendPage(response, 'Mensagem', `<p class="quiet">Para +${phone}</p><p>${said}</p>`);
    return true;
  }
  // The id only has to be there: the same film plays for any. The policy lets pages of this site,
  // and no others, frame it.
  response
    .writeHead(200, {
      'Content-Type': 'text/html; charset=utf-8',
      'Content-Security-Policy':
        "default-src 'none'; media-src 'self'; style-src 'unsafe-inline'; frame-ancestors 'self'",
    })
    .end(
      `<!doctype html><html lang="pt-BR"><title>Filme</title><style>html,body,video{width:100%;height:100%;margin:0;display:block;object-fit:cover;background:#0b1533}</style><video autoplay muted loop playsinline src="/assets/films/stroll.webm"></video></html>`,
    );
  return true;
};
