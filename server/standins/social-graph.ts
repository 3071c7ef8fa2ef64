/*
 * Answers requests under one versioned path from two fixed pages and their media, which are built
 * when the module loads. The token is checked first, then the path is split into an id and a part.
 * With a part the answer is a list under data; without one it is the page or medium itself, or a
 * 404.
 */
import type { RequestHandler } from '../contracts';
import { HttpFault, answer, sendJson } from '../web/http';

const VERSION = '/v10.0/';
/**
 * Must equal the access token that social.js grants, or each request ends with 401.
 */
const TOKEN = 'local-social';

const pages = [
  { id: '501', name: 'Feito à mão', instagram_business_account: { id: '901' } },
  { id: '502', name: 'Horizonte', instagram_business_account: { id: '902' } },
];

const pictures = ['plaza', 'door-plaza', 'door-lounge', 'door-workshop'];
/** Three for each account. */
const media = pages.flatMap(({ instagram_business_account: { id } }, page) =>
  [0, 1, 2].map((i) => ({
    id: `${id}${i}`,
    account: id,
    ig_id: `${id}${i}`,
    comments_count: 3 + i * 4 + page,
    like_count: 21 + i * 13 + page * 5,
    media_url: `/assets/site/${pictures[(i + page) % pictures.length]}.webp`,
    timestamp: new Date(Date.UTC(2026, 10, 20 - i * 6)).toISOString(),
  })),
);

/** Plays the social network's data: a user's pages, the account behind a page, its media. */
export const serveSocialGraph: RequestHandler = (request, response, url) => {
  if (!url.pathname.startsWith(VERSION)) return false;
  return answer(request, response, async () => {
    if (url.searchParams.get('access_token') !== TOKEN) throw new HttpFault(401, 'The token is not valid.');
    const [id, part] = url.pathname.slice(VERSION.length).split('/');
    const found = part
      ? { data: listOf(id!, part) }
      : (pages.find((page) => page.id === id) ?? media.find((medium) => medium.id === id));
    if (!found) throw new HttpFault(404, 'There is no such thing.');
    sendJson(response, found);
  });
};

/**
 * 'me/accounts' lists the pages without their accounts, and '901/media' gives the ids 9010, 9011
 * and 9012. Anything else is an empty list, not a fault.
 */
function listOf(id: string, part: string): object[] {
  if (id === 'me' && part === 'accounts') return pages.map(({ id: page, name }) => ({ id: page, name }));
  return part === 'media'
    ? media.filter(({ account }) => account === id).map((medium) => ({ id: medium.id }))
    : [];
}
