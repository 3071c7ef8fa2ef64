import { GeoPoint, getDocs, orderBy, query, startAfter, endBefore } from 'firebase/firestore';
import type { MapPoint } from '../../model/map-point';
import { documents } from '../../catalogue';
import { asRead } from '../as-read';
import type { Backend } from '../connect';
import { collectionRef } from '../references';
import { watchFound, type Documents } from '../step';

export interface Position {
  lat: number;
  lng: number;
}

/**
 * The plots of a world's map within a hundredth of a degree of latitude. The store orders places by latitude and then by
 * longitude, so the longitude narrows nothing but the edges: whoever draws them leaves out what is far away.
 */
export const plotsNear = (connection: Pick<Backend, 'documents'>, event: string, { lat, lng }: Position) =>
  query(
    collectionRef(connection, documents.mapPoints(event)),
    orderBy('location'),
    startAfter(new GeoPoint(lat - 0.01, lng + 0.01)),
    endBefore(new GeoPoint(lat + 0.01, lng - 0.01)),
  );

/** The plots round about a place. */
export async function readPlots(
  connection: Pick<Backend, 'documents'>,
  event: string,
  at: Position,
): Promise<MapPoint[]> {
  return (await getDocs(plotsNear(connection, event, at))).docs.map((plot) => asRead(plot.data()));
}

/** Tells the same plots as they are, now and whenever one of them changes. */
export const watchPlots = (
  connection: Documents,
  event: string,
  at: Position,
  told: (plots: MapPoint[]) => void,
  failed: (error: Error) => void,
): (() => void) =>
  watchFound(
    connection,
    documents.mapPoints(event),
    plotsNear(connection, event, at),
    ({ docs }) => told(docs.flatMap((plot) => plot.data() ?? [])),
    failed,
  );
