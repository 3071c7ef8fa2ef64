/*
 * Seeds a hidden room, the locked door that leads down to it and everything found inside.
 * writeCellar stores the room's own record, places the door through a put bound to the plaza, then
 * fills the room through a second put bound to the cellar. The constant CELLAR ties these
 * together: it is the document path, the record's id, the room the items go into and the door's
 * destination, so all of them must go on using the same value. Inside, order matters once, because
 * the medal has to exist before the crate that reveals it.
 */
import type { RoomRecord } from '../../src/model/room';
import { CELLAR_PASSWORD, lantern } from './attractions';
import type { Book } from './book';
import { action, heard, putInto, saying, standing, written, type Put } from './items';
import { characterSpot, placeFiles } from './places';
import { npcItem } from './room-items';
import { place3D, rooms, small } from './rooms';
import { modelOf, pictureOf } from './things';

/** A vaulted room under the square. Its door wants a password, which somebody has written down. */
const CELLAR = '1644803653177';

export function writeCellar(book: Book): void {
  book.document(`rooms/${CELLAR}`, cellar());
  // This put is bound to the plaza and is handed straight over without a name, so the put declared
  // below can only mean the cellar. Passing that one here would leave the door inside the room it
  // is supposed to open.
  wayDown(putInto(book, rooms.plaza));
  const put = putInto(book, CELLAR);
  treasures(put);
  // The keeper is placed by the id 'baltasar', the same id his character is defined under in the
  // neighbours' script, so a rename has to happen in both places. His position comes from the
  // cellar's place file under the name 'keeper', not from numbers written here.
  put(
    npcItem('baltasar', characterSpot('cellar', 'keeper'), {
      pt: 'Achou a senha?\nEntão puxa um banco.',
      es: '¿Diste con la clave?\nEntonces toma asiento.',
      en: 'Found the password?\nThen pull up a stool.',
    }),
  );
}

/**
 * The door carries the password along with the destination, taken from the same constant that
 * attractions exports, so the two cannot drift apart. Visitors land at y 3.4, which is 2.2 short
 * of the mat at y 5.6 that leads back up; move one and check the other.
 */
function wayDown(put: Put): void {
  put({
    ...standing({ x: 8, y: 15.2, z: 0, yaw: 1.2 }, 2.1, 1.5, 2.6),
    name: 'Adega',
    model: modelOf('door-blue'),
    thumbnail: pictureOf('door'),
    triggers: {
      onClick: [
        action('door', {
          kind: 'toRoom',
          roomToGo: CELLAR,
          space: 0,
          x: 0,
          y: 3.4,
          z: 0,
          nextAngle: 0,
          teleport: false,
          password: CELLAR_PASSWORD,
        }),
      ],
      onClose: [
        saying(
          {
            pt: 'Trancada.\nO Nino anota tudo em bilhetes…',
            es: 'Cerrada.\nNino lo apunta todo en papelitos…',
            en: 'Locked.\nNino writes everything on little notes…',
          },
          3.4,
          4,
        ),
      ],
    },
  });
}

/**
 * Later keys win in an object literal, so the id, names and father set here replace whatever
 * place3D or small may bring, and small in turn wins over place3D. The empty textures object
 * likewise replaces textures from either spread instead of merging with them.
 */
function cellar(): RoomRecord {
  return {
    ...place3D('cellar'),
    ...small,
    id: CELLAR,
    roomName: 'Adega da praça',
    name: 'adega',
    company: 'praca',
    user: 'tomas',
    admin: ['helena', 'tomas'],
    father: rooms.plaza,
    description: 'Vinte barris, cinco velas e um silêncio de 1887.',
    keyWords: 'adega, vinho, segredo',
    textures: {},
  };
}

/** A crate slides aside, and there is something behind it. */
function treasures(put: Put): void {
  // The way back up lands on the plaza's default place, read from its place file while the seed
  // runs. The numbers are copied into the mat's action, so a later change to that file reaches the
  // mat only when the seed is written again. The place calls its angle yaw and the action calls it
  // nextAngle.
  const { x, y, z, yaw } = placeFiles('plaza').defaultPlace;
  put({
    ...standing({ x: 0, y: 5.6, z: 0, yaw: 0 }, 1.5, 0.8, 0.03),
    name: 'Subir para a praça',
    model: modelOf('mat'),
    thumbnail: pictureOf('door'),
    triggers: {
      onClick: [
        action('door', {
          kind: 'toRoom',
          roomToGo: rooms.plaza,
          space: 0,
          x,
          y,
          z,
          nextAngle: yaw,
          teleport: false,
          direct: true,
        }),
      ],
    },
  });
  put(lantern({ x: 1.7, y: 6.6, z: 0, yaw: 0 }, { dx: 3, dy: 3 }));
  // The medal is put before the crate because the crate's click needs the value that put returns
  // here. It lies at the same x as the crate and 0.6 behind it in y (-3.5 against -2.9), which is
  // what lets the crate hide it.
  const medal = put({
    ...standing({ x: -1.2, y: -3.5, z: 0, yaw: Math.PI }, 0.6),
    name: 'Medalha de quem procura',
    thumbnail: pictureOf('medal'),
    triggers: {
      onClick: [written('Quem afasta caixas acha medalhas.\nEsta é de quem chegou até aqui.')],
    },
  });
  // Kept in a constant because the crate's starting place and the end of its slide are both worked
  // out from it. The keyframe gets x = -1.2 + 2.6 = 1.4 and y = -2.9, so the crate shifts sideways
  // by 2.6 and keeps its y.
  const crate = { x: -1.2, y: -2.9, z: 0, yaw: 0 };
  // Fills in the rest of the keyframe: no rotation and a scale of 1 on each axis, so the crate
  // only slides. It is spread last there, which is harmless as long as it holds no time, dx, dy or
  // dz that would overwrite the ones before it.
  const still = { rx: 0, ry: 0, rz: 0, sx: 1, sy: 1, sz: 1, animation: '', ease: 'easeInOut' };
  // One click starts two actions: the slide, with a time of 1.6, and the adding of the medal, with
  // a delay of 1.2. The delay is the shorter of the two, so when the slide is made faster or
  // slower the delay should be weighed again with it.
  put({
    ...standing(crate, 0.8, 0.6, 0.5),
    name: 'Caixa pesada',
    model: modelOf('crate'),
    thumbnail: pictureOf('basket'),
    triggers: {
      onClick: [
        action('walkAnimation', {
          keyFrames: [{ time: 1.6, dx: crate.x + 2.6, dy: crate.y, dz: 0, ...still }],
          follow: false,
        }),
        action('addItens', { itens: [medal], delay: 1.2 }),
      ],
      onClose: [saying({ pt: 'Empurra que vai.', es: 'Empuja, que cede.', en: 'Give it a push.' }, 1.1, 1.6)],
    },
  });
  put({
    ...standing({ x: 1.2, y: -0.6, z: 2.05, yaw: 0 }, 1.3, 0.2, 0.05),
    name: 'Tábua pendurada',
    model: modelOf('plank'),
    thumbnail: pictureOf('wood'),
    static: false,
    reach: 2,
  });
  // The rope's x of 0.55 is the plank's 1.2 less 0.65, half of the plank's first size of 1.3, and
  // both share y -0.6, so the two have to be moved together. The gravity action takes no
  // parameters and names no plank; the plank carries static: false on its own entry.
  put({
    ...standing({ x: 0.55, y: -0.6, z: 1.3, yaw: 0 }, 0.2, 0.2, 2.1),
    name: 'Corda da tábua',
    model: modelOf('rope'),
    thumbnail: pictureOf('hammer'),
    triggers: {
      onClick: [action('gravity')],
      onClose: [
        saying({ pt: 'Solta a tábua?', es: '¿Sueltas la tabla?', en: 'Drop the plank?' }, -0.2, 1.8),
        heard('drips', 5),
      ],
    },
  });
}
