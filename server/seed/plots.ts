import { GeoPoint } from '../contracts';
import type { MapPoint } from '../../src/model/map-point';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { plotOnMap } from '../../src/model/room';
import type { Book } from './book';
import { pictureOf, tokens } from './things';

/** Plots round the plaza on the world map: some lived in, some for sale. */
const plots: [name: string, latitude: number, longitude: number, owner: string, price: number][] = [
  ['Casa da Bia', -22.9168, -43.1815, 'beatriz', 120],
  ['Casa de Lucía', -22.9181, -43.1829, 'lucia', 140],
  ['Ladeira da Mangueira, 12', -22.9173, -43.1806, '', 100],
  ['Largo do Bonde, 3', -22.9189, -43.1817, '', 90],
  ['Esquina do Sabiá', -22.9162, -43.1831, '', 160],
];

export function writePlots(book: Book): void {
  plots.forEach(([name, latitude, longitude, owner, price], position) => {
    const id = String(1709330000000 + position);
    const nft = `PlotDemo${id}`.padEnd(44, '1');
    const plot: MapPoint = {
      id,
      room: id,
      nft,
      location: new GeoPoint(latitude, longitude),
      icon: pictureOf(owner ? 'house' : 'plant'),
      price,
      token: tokens.terrain,
      city: 'Rio de Janeiro',
      neightbour: 'Santa Teresa',
      name,
      block: 1,
      owner,
      built: owner !== '',
    };
    const room = { ...plotOnMap(name, nft, { lat: latitude, lng: longitude }), id };
    book.document(`maps/${DEFAULT_WORLD}/locations/${id}`, plot);
    book.document(`rooms/${id}`, room);
  });
}
