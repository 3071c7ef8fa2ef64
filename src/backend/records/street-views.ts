import { loadConfig } from '../config';
import { streetPicture, streetSession } from '../street-views';
import type { SharedState } from './context';

/** Street views come from the outside service that the settings name, in a session of the page's own. */
type Session = Pick<SharedState, 'mapSession'>;

interface Position {
  lat: number;
  lng: number;
}

/** How far from a place its street view may have been taken, in metres. */
const RADIUS = 500;

async function ask<T>(path: string, body: object, query: Record<string, string> = {}): Promise<Partial<T>> {
  const { mapTiles } = await loadConfig();
  if (!mapTiles) throw new Error('This platform has no service for street views.');
  const parameters = new URLSearchParams({ ...query, key: mapTiles.key });
  const answer = await fetch(`${mapTiles.address}/v1/${path}?${parameters}`, {
    method: 'POST',
    headers: { Accept: 'application/json', 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
  if (!answer.ok) throw new Error(`The service for street views answered ${answer.status}.`);
  return JSON.parse((await answer.text()) || '{}') as Partial<T>;
}

/** Opens the session. Without one there are no street views, and nothing else happens. */
export async function openStreetViews(state: Session): Promise<void> {
  const answer = await ask<{ session: string }>('createSession', streetSession).catch(() => undefined);
  if (answer) state.mapSession = answer.session;
}

/** What was photographed near a place, the nearest first. */
export async function streetViewsNear({ mapSession }: Session, at: Position): Promise<string[]> {
  const question = { locations: [at], radius: RADIUS };
  const query = { session: mapSession ?? '' };
  return (await ask<{ panoIds: string[] }>('streetview/panoIds', question, query)).panoIds ?? [];
}

/** Where on earth a place or street is that somebody names; undefined when nobody knows it. */
export async function findPlace(address: string): Promise<Position | undefined> {
  return (await ask<{ results: { location: Position }[] }>('geocode', { address })).results?.[0]?.location;
}

/** The address of what one sees all around at a street view. */
export async function streetPictureOf({ mapSession }: Session, panoId: string): Promise<string> {
  const { mapTiles } = await loadConfig();
  return streetPicture(mapTiles ?? { address: '', key: '' }, mapSession ?? '', panoId);
}
