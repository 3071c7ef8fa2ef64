import { defer, firstValueFrom, type Observable } from 'rxjs';
import { streetPicture, streetSession } from '../street-views';
import type { Context, JsonAnswer } from './context';

/** How far from a place its street view may have been taken, in metres. */
const RADIUS = 500;

/** Street views of the world map, from the outside service that the settings name. */
export function mapOperations({ backend, state, requests }: Context) {
  const ask = (path: string, body: object, query: Record<string, string> = {}): Observable<JsonAnswer> =>
    defer(() => {
      const { mapTiles } = backend.config;
      if (!mapTiles) throw new Error('This platform has no service for street views.');
      const parameters = new URLSearchParams({ ...query, key: mapTiles.key });
      return requests.post(`${mapTiles.address}/v1/${path}?${parameters}`, body);
    });

  return {
    /** Opens the session that `getPanoIds` needs. Without one there are no street views, and nothing else happens. */
    async getMapSession(): Promise<void> {
      const answer = await firstValueFrom(ask('createSession', streetSession)).catch(() => undefined);
      if (answer) state.mapSession = (JSON.parse(answer.body ?? '{}') as { session?: string }).session;
    },
    /** The street views near a place, the nearest first. */
    getPanoIds: (lat: number, lng: number) =>
      ask(
        'streetview/panoIds',
        { locations: [{ lat, lng }], radius: RADIUS },
        { session: state.mapSession ?? '' },
      ),
    /** Where on earth a place or street is that somebody names; undefined when nobody knows it. */
    async findPlace(address: string): Promise<{ lat: number; lng: number } | undefined> {
      const { body } = await firstValueFrom(ask('geocode', { address }));
      return (JSON.parse(body ?? '{}') as { results?: { location: { lat: number; lng: number } }[] })
        .results?.[0]?.location;
    },
    streetPicture: (panoId: string): string =>
      streetPicture(backend.config.mapTiles ?? { address: '', key: '' }, state.mapSession ?? '', panoId),
  };
}
