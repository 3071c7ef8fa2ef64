import { GeoPoint, getDocs, orderBy, query, startAfter, endBefore } from 'firebase/firestore';
import type { MapPoint } from '../../model/map-point';
import { documents } from '../../catalogue';
import { collectionRef } from '../references';
import { watchFound } from '../step';
import type { Context } from './context';
interface Position {
  lat: number;
  lng: number;
}

/** The plots of a world's map. */
export function roomOperations({ backend }: Context) {
  /**
   * Within a hundredth of a degree of latitude. The store orders places by latitude and then by longitude, so the
   * longitude narrows nothing but the edges: whoever draws them leaves out what is far away.
   */
  const plotsNear = (event: string, { lat, lng }: Position) =>
    query(
      collectionRef(backend, documents.mapPoints(event)),
      orderBy('location'),
      startAfter(new GeoPoint(lat - 0.01, lng + 0.01)),
      endBefore(new GeoPoint(lat + 0.01, lng - 0.01)),
    );

  return {
    /** The plots round about a place. */
    getMapPoints: (event: string, at: Position) => getDocs(plotsNear(event, at)),
    /** Tells the same plots as they are, now and whenever one of them changes. */
    watchMapPoints: (
      event: string,
      at: Position,
      told: (plots: MapPoint[]) => void,
      failed: (error: Error) => void,
    ) =>
      watchFound(
        backend,
        documents.mapPoints(event),
        plotsNear(event, at),
        ({ docs }) => told(docs.flatMap((plot) => plot.data() ?? [])),
        failed,
      ),
  };
}
