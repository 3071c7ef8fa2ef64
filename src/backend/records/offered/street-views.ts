import { defer, map, type Observable } from 'rxjs';
import { streetPicture } from '../../street-views';
import type { Context, JsonAnswer } from '../context';
import { findPlace, openStreetViews, streetViewsNear } from '../street-views';

/** Street views of the world map. */
export const mapOperations = ({ backend, state }: Context) => ({
  /** Opens the session that `getPanoIds` needs. */
  getMapSession: (): Promise<void> => openStreetViews(state),
  /** The street views near a place, the nearest first. */
  getPanoIds: (lat: number, lng: number): Observable<JsonAnswer> =>
    defer(() => streetViewsNear(state, { lat, lng })).pipe(
      map((panoIds) => ({ status: 200, body: JSON.stringify({ panoIds }) })),
    ),
  findPlace,
  streetPicture: (panoId: string): string =>
    streetPicture(backend.config.mapTiles ?? { address: '', key: '' }, state.mapSession ?? '', panoId),
});
