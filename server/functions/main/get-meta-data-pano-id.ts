import { streetViews } from '../../standins/street-views';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

/** So far from the viewer stands what leads on. */
const AWAY = 4;

/** How a street view lies, and which others one sees from it. Angles are counted from the north, clockwise. */
defineFunction('getMetaDataPanoId', ({ panoId }) => {
  const view = streetViews.find(({ id }) => id === panoId);
  if (!view) throw new HttpFault(404, 'There is no such street view.');
  const ways = [
    { idx: view.next, r: 0 },
    { idx: view.before, r: Math.PI },
  ];
  const transitions = ways.flatMap(({ idx, r }) =>
    idx ? { idx, r, x: AWAY * Math.sin(r), y: AWAY * Math.cos(r), z: 0 } : [],
  );
  return { transitions, tilt: 0, heading: 0, roll: 0 };
});
