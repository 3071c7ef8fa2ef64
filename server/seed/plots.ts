/*
 * Turns a fixed list of plots into two documents each: a point on the world map and the room that
 * belongs to it. Both are stored under one id, which also decides what `yardOn` and `houseOn` add
 * to the bare plot. The room is put together first, since the icon on the map depends on how it
 * turned out.
 */
import { GeoPoint } from '../contracts';
import { BOUGHT_PLOT, type MapPoint } from '../../src/model/map-point';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { plotOnMap } from '../../src/model/room';
import { plotPicture } from '../../src/model/room/plot-grounds';
import type { Book } from './book';
import { houseOn } from './homes';
import { tokens } from './things';
import { yardOn } from './yards';

interface Lot {
  name: string;
  at: [latitude: number, longitude: number];
  price: number;
  /**
   * Left out for a plot that nobody owns: it is then written with an empty owner and `built:
   * false`.
   */
  owner?: string;
  filter?: MapPoint['filter'];
}

/** Plots round the plaza on the world map, on the blocks that its picture leaves free: some lived in, some for sale. */
const plots: Lot[] = [
  { name: 'Casa da Bia', at: [-22.9169, -43.18147], owner: 'beatriz', price: 120, filter: 'tourism' },
  { name: 'Casa de Lucía', at: [-22.9183, -43.18293], owner: 'lucia', price: 140 },
  { name: 'Ladeira da Mangueira, 12', at: [-22.91777, -43.18049], price: 100 },
  { name: 'Largo do Bonde, 3', at: [-22.91925, -43.1811], price: 90 },
  { name: 'Esquina do Sabiá', at: [-22.91595, -43.1833], owner: 'beatriz', price: 160 },
  { name: 'Mirante do Bonde', at: [-22.91743, -43.18391], owner: 'tomas', price: 150, filter: 'tourism' },
  { name: 'Quintal do Caio', at: [-22.9153, -43.18255], owner: 'caio', price: 130, filter: 'event' },
  { name: 'Beira da lagoa, 7', at: [-22.91863, -43.17958], price: 220 },
  { name: 'Rua das Pitangas, 40', at: [-22.91657, -43.18482], price: 80 },
  { name: 'Ateliê do Kenji', at: [-22.91622, -43.18073], owner: 'kenji', price: 110, filter: 'event' },
  { name: 'Beco do Violão, 5', at: [-22.91973, -43.18357], price: 95 },
  { name: 'Rua das Pitangas, 2', at: [-22.9199, -43.18185], price: 85 },
];

export function writePlots(book: Book): void {
  plots.forEach(({ name, at: [latitude, longitude], owner = '', price, filter }, position) => {
    // Ids count up from the place in the list: the first plot gets 1709330000000, the third
    // 1709330000002. Adding one anywhere but at the end shifts the ids after it, and with them the
    // yards and houses found by id.
    const id = String(1709330000000 + position);
    // 8 letters and 13 digits, filled up with 23 ones to a length of 44.
    const nft = `PlotDemo${id}`.padEnd(44, '1');
    // Later parts win: what a house sets replaces the same field of the yard, and both replace
    // those of the empty plot.
    const room = {
      ...plotOnMap(name, nft, { lat: latitude, lng: longitude }),
      id,
      ...yardOn(id),
      ...houseOn(id),
    };
    const plot: MapPoint = {
      id,
      room: id,
      nft,
      location: new GeoPoint(latitude, longitude),
      icon: room.background2d ? BOUGHT_PLOT : plotPicture(id),
      price,
      token: tokens.terrain,
      city: 'Rio de Janeiro',
      neightbour: 'Santa Teresa',
      name,
      block: 1,
      owner,
      ...(filter && { filter }),
      built: owner !== '',
    };
    book.document(`maps/${DEFAULT_WORLD}/locations/${id}`, plot);
    book.document(`rooms/${id}`, room);
  });
}
