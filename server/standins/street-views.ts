import { plain } from '../../src/model/texts/letters';
import type { RequestHandler } from '../contracts';
import { HttpFault, answer, parseObject, readBody, sendJson } from '../web/http';

const SESSION = 'local-session';

/** Where the pictures were taken, in the order in which one passes. */
const taken = [
  'plaza/street',
  'plaza/fountain',
  'plaza/terrace',
  'plaza/cafe',
  'workshop/shop',
  'workshop/benches',
  'lounge/middle',
  'lounge/stage',
];

/** Between two views, in degrees. */
const STEP = 0.0001;
const BEGIN = { lat: -23.5505, lng: -46.6333 };

/** The views of the only street there is. It runs from south to north. */
export const streetViews = taken.map((picture, place) => ({
  id: picture.replace('/', '-'),
  picture: `/assets/rooms/${picture}-4096.webp`,
  lat: BEGIN.lat + place * STEP,
  next: taken[place + 1]?.replace('/', '-'),
  before: taken[place - 1]?.replace('/', '-'),
}));

/** What people call the places along it, without accents. */
const names: [RegExp, number][] = [
  [/praca|plaza|square|sao paulo|cafe/, 1],
  [/rua|calle|street|relogio|reloj/, 0],
  [/oficina|taller|workshop/, 4],
  [/salao|salon|lounge|palco|stage/, 6],
];

function placesCalled(address: string) {
  const words = plain(address);
  return names
    .filter(([name]) => name.test(words))
    .map(([, at]) => ({ location: { lat: streetViews[at]!.lat, lng: BEGIN.lng } }));
}

/** Wherever one asks: there is no other street. */
const nearest = (lat: number) =>
  streetViews.reduce((best, view) => (Math.abs(view.lat - lat) < Math.abs(best.lat - lat) ? view : best));

/** Plays the outside service for street views: a session, the views near a place, and their pictures. */
export const serveStreetViews: RequestHandler = (request, response, url) => {
  const [, path] = /^\/v1\/(createSession|geocode|streetview\/.+)$/.exec(url.pathname) ?? [];
  if (!path) return false;
  return answer(request, response, async () => {
    const { searchParams: asked } = url;
    if (!asked.get('key')) throw new HttpFault(403, 'The key is missing.');
    if (path === 'createSession') return sendJson(response, { session: SESSION });
    if (path === 'geocode') {
      const { address } = parseObject(await readBody(request));
      return sendJson(response, { results: placesCalled(String(address).slice(0, 200)) });
    }
    if (asked.get('session') !== SESSION) throw new HttpFault(400, 'The session is not valid.');
    if (path === 'streetview/panoIds') {
      const { locations } = parseObject(await readBody(request)) as { locations?: unknown };
      if (!Array.isArray(locations)) throw new HttpFault(400, 'The places are missing.');
      const panoIds = locations.map((place: { lat?: unknown } | null) => nearest(Number(place?.lat)).id);
      return sendJson(response, { panoIds });
    }
    const view = streetViews.find(({ id }) => id === asked.get('panoId'));
    if (!view || path !== 'streetview/tiles/0/0/0') throw new HttpFault(404, 'There is no such view.');
    response.writeHead(302, { Location: view.picture }).end();
  });
};
