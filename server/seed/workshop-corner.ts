/*
 * Furnishes a corner of the workshop with things that answer to grabbing, clicks or the pointer.
 * Each piece goes through the local `put`, which builds the item, writes it under the room and
 * returns its id; the helpers for tables and lever are handed that same `put`. Ids tie the pieces
 * on the tables together, so the order of these calls matters.
 */
import type { ItemDocument } from '../../src/model/item';
import type { Spot } from '../../src/model/place-file';
import type { Book } from './book';
import { action, item, standing } from './items';
import { placeFiles } from './places';
import { rooms } from './rooms';
import { modelOf, pictureOf } from './things';

/** The corner of the workshop where things want to be touched: carried, worn, pulled, climbed. */
export function writeWorkshopCorner(book: Book): void {
  const put = (
    name: string,
    spot: Spot,
    size: readonly [number, number, number],
    fields: ItemDocument,
  ): string => {
    // `fields` comes last and so wins over all before it: the cup turns `static` off and brings
    // its own thumbnail, and the lever replaces the rotation.
    const thing = { ...standing(spot, ...size), name, thumbnail: pictureOf('wood'), static: true, ...fields };
    const document = item(book, { room: rooms.workshop, ...thing });
    book.document(`roomObjects/${rooms.workshop}/itens/${document.objectId}`, document);
    return document.objectId!;
  };
  const click = { url: '/assets/sounds/door.mp3' };

  // The centres are 1.4 apart and each top is 0.84 wide, which leaves a gap of 0.56. Cup and
  // hammer lie on this table, cap and tray on the next.
  table(put, { x: 6.4, y: -3.4, z: 0, yaw: 0 });
  table(put, { x: 7.8, y: -3.4, z: 0, yaw: 0 });
  // Cup and tray name each other. The cup is written first, so the tray's id has to exist before
  // the tray does.
  const trayId = book.nextId();
  // The cup starts about 1.35 from the tray, well beyond the 0.45 in `end`. Its sound hangs on the
  // `movable` action's own `onSuccess`, not on the grab.
  const cup = put('Taza azul', { x: 6.3, y: -3.3, z: TABLE, yaw: 0 }, [0.12, 0.12, 0.12], {
    model: modelOf('cup'),
    thumbnail: pictureOf('coffee'),
    static: false,
    triggers: {
      onGrab: [
        {
          ...action('movable', { itens: [trayId], end: { distance: 0.45 } }),
          triggers: { onSuccess: [action('audioShowActionSecond', click)] },
        },
      ],
      onOver: [action('tooltip')],
    },
  });
  const hammer = put('Martillo', { x: 6.6, y: -3.55, z: TABLE + 0.14, yaw: 0.6 }, [0.1, 0.1, 0.4], {
    model: modelOf('hammer'),
    thumbnail: pictureOf('hammer'),
    static: false,
    triggers: {
      onGrab: [action('equipable', { location: 'hand', grip: HELD_BY_ITS_HANDLE })],
      onHandClick: [action('audioShow', click)],
    },
  });
  const cap = put('Gorra roja', { x: 7.95, y: -3.6, z: TABLE, yaw: 0 }, [0.3, 0.3, 0.15], {
    model: modelOf('cap'),
    thumbnail: pictureOf('cap'),
    static: false,
    triggers: { onGrab: [action('equipable', { location: 'head' })] },
  });
  // Comes after the three others because `moveback` lists the ids that their `put` calls returned.
  put('Bandeja (clic: ordenar)', { x: 7.65, y: -3.25, z: TABLE, yaw: 0 }, [0.42, 0.42, 0.04], {
    objectId: trayId,
    model: modelOf('tray'),
    triggers: { onClick: [action('moveback', { itens: [cup, hammer, cap] })], onOver: [action('tooltip')] },
  });

  lever(put, { x: 6.6, y: -1.1, z: 0, yaw: 0 }, click);
  // Stands at y 2.02, just outside the loft's edge at 3.2 - 2.2 / 2 = 2.1.
  put('Escalera', { x: 7.1, y: 2.02, z: 0, yaw: 0 }, [0.5, 0.1, 2], {
    model: modelOf('ladder'),
    triggers: { onGrab: [action('static')] },
  });
  put('Altillo', { x: 7.1, y: 3.2, z: 0, yaw: 0 }, [3, 2.2, 1.5], {
    model: modelOf('loft'),
    triggers: { onClose: [action('walkArea', { dx: 30, dy: 30 })] },
  });
  // Nobody could stand upright under it.
  for (const x of [6.45, 7.75])
    for (const y of [2.75, 3.7])
      put('Cajas del altillo', { x, y, z: 0, yaw: 0 }, [0.8, 0.6, 0.5], {
        model: modelOf('crate'),
        scale: { x: 1.55, y: 1.55, z: 1.55 },
        collision: true,
      });

  const pole = { x: 8.2, y: -0.6, z: 0, yaw: 0 };
  put('Asta', pole, [0.4, 0.4, 2.7], { model: modelOf('pole'), collision: true });
  // Shares the pole's spot but for the height: 3 lies above the pole's 2.7.
  put('Bandera del taller', { ...pole, z: 3 }, [1, 1, 1], {
    thumbnail: placeFiles('workshop').thumbnail,
    triggers: { onClose: [action('cloth', { dx: 12, dy: 12, pinch: 1 })] },
  });
}

/**
 * Equals the height given in `table`; change both together, or things float above the top or sink
 * into it.
 */
const TABLE = 0.75;
/** Its head ahead of the hand, and a little up. */
const HELD_BY_ITS_HANDLE = { x: 0, y: 0.07, z: -0.03, rx: -1.15, ry: 0, rz: 0, size: 1 };

type Put = (
  name: string,
  spot: Spot,
  size: readonly [number, number, number],
  fields: ItemDocument,
) => string;

const table = (put: Put, spot: Spot) =>
  put('Mesita', spot, [0.84, 0.84, 0.75], { model: modelOf('side-table'), collision: true });

/** Pulled to its other side it clacks. */
function lever(put: Put, spot: Spot, click: { url: string }): void {
  put('Caja de la palanca', spot, [0.5, 0.3, 0.88], { model: modelOf('lever-box'), collision: true });
  // Starts at `minRot` and succeeds at `maxRot`, so it has to travel the whole 1.4. Its foot at
  // 0.84 is a little below the box's top at 0.88, which hides the joint.
  put('Palanca', { ...spot, z: 0.84 }, [0.12, 0.12, 0.56], {
    model: modelOf('lever'),
    rotation: { x: 0, y: -0.7, z: 0 },
    triggers: {
      onGrab: [
        {
          ...action('movable', { staticRotate: 'Y', minRot: -0.7, maxRot: 0.7, end: { ryEnd: 0.7 } }),
          triggers: { onSuccess: [action('audioShowActionSecond', click)] },
        },
      ],
    },
  });
}
