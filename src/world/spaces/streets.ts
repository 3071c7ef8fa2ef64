import { call } from '../../backend/call';
import { openStreetSession, streetPicture, type MapTiles } from '../../backend/street-views';
import { pictureIn, picturesOf, turnOf, type PanoramaSpace, type SpaceTransition } from '../../model/room';
import { sameSpace, type SpaceId } from '../../model/same-space';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { textsIn } from '../../model/texts/texts-in';
import { enterPicture } from './enter';

const DEGREE = Math.PI / 180;
/** Street views are taken on the road; what surrounds it stands further off than the walls of a room. */
const RADIUS = 20;

/** From the north on, clockwise. */
const WORDS = {
  on: { pt: 'Seguir para o', en: 'Go on', es: 'Seguir hacia el' },
  points: {
    pt: ['norte', 'nordeste', 'leste', 'sudeste', 'sul', 'sudoeste', 'oeste', 'noroeste'],
    en: ['north', 'northeast', 'east', 'southeast', 'south', 'southwest', 'west', 'northwest'],
    es: ['norte', 'noreste', 'este', 'sudeste', 'sur', 'suroeste', 'oeste', 'noroeste'],
  },
};

/** One for the page: the service counts them. */
let session: Promise<string> | undefined;

/** What a room of streets knows of a view before anybody has been there. */
function viewOn(tiles: MapTiles, sessionId: string, panoId: SpaceId): PanoramaSpace {
  return { id: panoId, pbig: streetPicture(tiles, sessionId, String(panoId)), ra: RADIUS };
}

/** Streets run on behind one's back, too: a way that has a name is found there. */
function named(lg: string, way: SpaceTransition): SpaceTransition {
  const eighths = Math.round((Math.atan2(Number(way.x), Number(way.y)) / Math.PI) * 4);
  const { on, points } = textsIn(lg, WORDS);
  return { ...way, name: way.name || `${on} ${points[(eighths + 8) % 8]}` };
}

/**
 * In a room of streets every street view is a space: whoever is at the same one meets there. The views join the
 * room on this page when somebody comes near them; nothing of them is stored.
 */
export function knowStreets(client: Client): End {
  const look = () => {
    const { room, visit } = client;
    // A room may say no more than where one begins.
    const here = pictureIn(room, visit.mySpace)?.id ?? (visit.mySpace || room.defaultSpace);
    if (here) void openWaysFrom(client, here).catch(complain);
  };
  const heard = client.visit.on('space', look);
  look();
  return () => client.visit.off(heard);
}

export async function goToStreet(client: Client, panoId: string): Promise<void> {
  const { room } = client;
  try {
    await openWaysFrom(client, panoId);
    if (client.room === room) enterPicture(client, panoId);
  } catch (error) {
    complain(error);
    client.notices.toast('sceneryMissing');
  }
}

/** Asks how a view lies and where one can go from there, and brings those views into the room too. */
async function openWaysFrom({ page, room, visit }: Client, panoId: SpaceId): Promise<void> {
  const tiles = page.config.mapTiles;
  if (!tiles) throw new Error('This platform has no service for street views.');
  const known = picturesOf(room).find(({ id }) => sameSpace(id, panoId));
  if (known?.picture.transitions) return;
  session ??= openStreetSession(tiles);
  session.catch(() => (session = undefined));
  const [sessionId, { transitions, heading, tilt, roll }] = await Promise.all([
    session,
    call('getMetaDataPanoId', { panoId: String(panoId) }),
  ]);
  const view: PanoramaSpace = {
    ...viewOn(tiles, sessionId, panoId),
    ...known?.picture,
    r: undefined,
    rotate: { ...turnOf({ r: -heading * DEGREE, rx: tilt * DEGREE }), z: roll * DEGREE },
    transitions: transitions.map((way) => named(page.lg, way)),
  };
  const pictures = picturesOf(room).map(({ id, picture }) => (sameSpace(id, panoId) ? view : picture));
  if (!known) pictures.push(view);
  const isNew = ({ idx }: { idx: SpaceId }) =>
    !pictures.some(({ id }) => id !== undefined && sameSpace(id, idx));
  room.backgroundPhoto = [
    ...pictures,
    ...transitions.filter(isNew).map(({ idx }) => viewOn(tiles, sessionId, idx)),
  ];
  visit.emit('photosChanged');
}

const complain = (error: unknown) => console.warn('The street view is not there.', error);
