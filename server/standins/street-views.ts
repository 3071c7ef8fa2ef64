import type { RequestHandler } from '../contracts';
import { HttpFault, answer, parseObject, readBody, sendJson } from '../web/http';

const SESSION = 'local-session';

/** Where the pictures were taken, in the order in which one passes. */
const taken = [
  'plaza/cafe',
  'plaza/fountain',
  'plaza/terrace',
  'workshop/shop',
  'workshop/benches',
  'lounge/middle',
  'lounge/stage',
];

/** The views of the only street there is. It runs from south to north, wherever one asks for it. */
export const streetViews = taken.map((picture, place) => ({
  id: picture.replace('/', '-'),
  picture: `/assets/rooms/${picture}-2048.jpg`,
  next: taken[place + 1]?.replace('/', '-'),
  before: taken[place - 1]?.replace('/', '-'),
}));

/** Plays the outside service for street views: a session, the views near a place, and their pictures. */
export const serveStreetViews: RequestHandler = (request, response, url) => {
  const [, path] = /^\/v1\/(createSession|streetview\/.+)$/.exec(url.pathname) ?? [];
  if (!path) return false;
  return answer(request, response, async () => {
    const { searchParams: asked } = url;
    if (!asked.get('key')) throw new HttpFault(403, 'The key is missing.');
    if (path === 'createSession') return sendJson(response, { session: SESSION });
    if (asked.get('session') !== SESSION) throw new HttpFault(400, 'The session is not valid.');
    if (path === 'streetview/panoIds') {
      const { locations } = parseObject(await readBody(request)) as { locations?: unknown[] };
      return sendJson(response, { panoIds: (locations ?? []).map(() => streetViews[0]!.id) });
    }
    const view = streetViews.find(({ id }) => id === asked.get('panoId'));
    if (!view || path !== 'streetview/tiles/0/0/0') throw new HttpFault(404, 'There is no such view.');
    response.writeHead(302, { Location: view.picture }).end();
  });
};
