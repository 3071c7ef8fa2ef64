import { GeoPoint } from '../contracts';
import type { MapPoint } from '../../src/model/map-point';
import { DEFAULT_WORLD, platform } from '../../src/model/platform';
import type { RoomRecord } from '../../src/model/room';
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
    const room: RoomRecord = {
      id,
      roomName: name,
      name: 'empty',
      company: 'VANTORA',
      event: DEFAULT_WORLD,
      nft,
      gamepath: platform.gameServer,
      defaultPlace: { x: 1, y: 1 },
      map: { lat: latitude, lng: longitude },
      shift: { x: 0, y: 0 },
      scale: { x: 1, y: 1, z: 1 },
      nonisometric: true,
      roomLimit: 40,
      template: false,
      textures: { background: '' },
      collisions: [],
      localTalks: [],
      transparencies: [],
      roomObjects: [],
      video: '',
    };
    book.document(`maps/${DEFAULT_WORLD}/locations/${id}`, plot);
    book.document(`rooms/${id}`, room);
  });
}
