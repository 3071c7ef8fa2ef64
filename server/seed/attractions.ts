/*
 * Furnishes the plaza, the café, the lounge and the board room with things that act when clicked
 * or approached. `writeAttractions` binds a `Put` to each room and hands it to one function per
 * scene, so most scenes don't know which room they fill. Each scene builds plain item records: a
 * place and size first, then name, looks and triggers. In `onClose` actions, `dx` and `dy` set the
 * reach, which the same action under `onClick` leaves out. `lantern` is exported for use
 * elsewhere, and the café and the stage share it.
 */
import { PARTICLE_PRESETS } from '../../src/model/actions/kinds/particle-presets';
import type { ItemDocument } from '../../src/model/item';
import type { Spot } from '../../src/model/place-file';
import type { Book } from './book';
import { figureOf } from './figures';
import { action, putInto, saying, standing, written, type Put } from './items';
import { placeFiles } from './places';
import { rooms } from './rooms';
import { drawnOnTiles, modelOf, pictureOf } from './things';

/** It stands on a note in the café. */
export const CELLAR_PASSWORD = '1887';
const MUSIC = '/assets/sounds/cafe.mp3';

/** Things that do something: a lamp, music, water, smoke, a film and a lookout. */
export function writeAttractions(book: Book): void {
  // A fresh `Put` is made for each call, even for the three scenes that share the plaza.
  const into = (room: string) => putInto(book, room);
  pool(into(rooms.plaza));
  lookout(into(rooms.plaza));
  cafe(into(rooms.plaza));
  stage(into(rooms.lounge));
  tiles(into(rooms.board));
}

/**
 * `param` is spread last, so a caller can replace the colour, the intensity or the reach without
 * repeating the rest. `space` falls back to 0 when the spot names none.
 */
export const lantern = (spot: Spot & { space?: number }, param: object = {}): ItemDocument => ({
  ...standing(spot, 0.4, 0.4, 2),
  space: spot.space ?? 0,
  name: 'Lampião',
  model: modelOf('lantern'),
  thumbnail: pictureOf('lamp'),
  collision: true,
  triggers: { onClose: [action('spotLight', { color: '#ffd98a', intensity: 1.5, dx: 5, dy: 5, ...param })] },
});

/** A little pool, and who lives in it. */
function pool(put: Put): void {
  // Basin, water and duck are all placed from this one point, so moving the pool means changing
  // only this.
  const middle = { x: 14.4, y: 15.8, z: 0, yaw: 0 };
  put({
    ...standing(middle, 3.5, 3.5, 0.46),
    name: 'Laguinho',
    model: modelOf('basin'),
    thumbnail: pictureOf('plant'),
    collision: true,
  });
  // The surface lies at 0.34, a little below the basin's height of 0.46. Its 2.8 by 2.8 is
  // repeated in the `water` action and has to stay the same in both, or the effect and the item no
  // longer cover each other.
  put({
    ...standing({ ...middle, z: 0.34 }, 2.8, 2.8, 0.02),
    name: 'Água',
    thumbnail: pictureOf('plant'),
    triggers: {
      onClose: [
        action('water', {
          waterColor: '#1b7f95',
          distortionScale: 2.4,
          dx: 15,
          dy: 15,
          width: 2.8,
          height: 2.8,
        }),
      ],
    },
  });
  // Twelve steps of 30 degrees need thirteen frames: the last repeats the position of the first,
  // so the circle closes without a jump.
  const steps = 12;
  const keyFrames = Array.from({ length: steps + 1 }, (_, step) => {
    // At step 3 the angle is a quarter turn: `dx` is 14.4, `dy` 15.8 + 0.72 = 16.52, and `time`
    // 3.3. The radius of 0.72 keeps the duck well within the water, which reaches 1.4 from the
    // middle. `rz` falls steadily from -π to -3π and is not wrapped, since a wrapped value would
    // spin the duck backwards between two frames.
    const angle = (step / steps) * 2 * Math.PI;
    return {
      time: step * 1.1,
      dx: middle.x + Math.cos(angle) * 0.72,
      dy: middle.y + Math.sin(angle) * 0.72,
      dz: 0.29,
      rx: 0,
      ry: 0,
      rz: -(angle + Math.PI),
      sx: 1,
      sy: 1,
      sz: 1,
      animation: '',
      ease: 'linear',
    };
  });
  // The resting place equals frame 0: 0.72 to the side of the middle, at height 0.29, and turned
  // by half a circle. Otherwise the duck would jump when the animation starts.
  put({
    ...standing({ x: middle.x + 0.72, y: middle.y, z: 0.29, yaw: Math.PI }, 0.3),
    name: 'Pato Donato',
    model: modelOf('duck'),
    thumbnail: pictureOf('ball'),
    triggers: { onClose: [action('walkAnimation', { keyFrames, follow: false, dx: 9, dy: 9 })] },
  });
}

/** A terrace of planks with a ramp: no ladder needed. */
function lookout(put: Put): void {
  const spot = { x: -13, y: 17.2, z: 0, yaw: Math.PI / 2 };
  put({
    ...standing(spot, 3.2, 2.4, 1.6),
    name: 'Mirante',
    model: modelOf('deck'),
    thumbnail: pictureOf('wood'),
    triggers: { onClose: [action('walkArea', { dx: 8, dy: 8 })] },
  });
  const { panoramas } = placeFiles('plaza');
  // Without a panorama called `terrace` the first one is taken. The list must hold at least one:
  // the `!` only quiets the type checker, and reading `view.psma` would throw on an empty list.
  const view = panoramas.find(({ id }) => id === 'terrace') ?? panoramas[0]!;
  // Only x and y are replaced, so the crate keeps the terrace's height and yaw.
  put({
    ...standing({ ...spot, x: -6, y: 15.2 }, 0.55, 0.45, 0.9),
    name: 'A praça numa bola',
    model: modelOf('crate'),
    thumbnail: pictureOf('camera'),
    triggers: {
      onClose: [
        action('panoramaShow', {
          url: view.psma,
          fullUrl: view.pmed,
          space: view.id,
          room: rooms.tour,
          dx: 4,
          dy: 4,
        }),
      ],
    },
  });
}

/** Music, a lamp, and a note that somebody has left lying about. */
function cafe(put: Put): void {
  // All spots of the café lie in space 1. `lantern` reads that from the spot, while the other
  // items here state `space: 1` themselves.
  const inside = (x: number, y: number, yaw: number) => ({ x, y, z: 0, yaw, space: 1 });
  // Placed before the radio because the radio's click action needs the finished item that `put`
  // returns. The spot's height of 0 is raised to 2.3 to hang it overhead.
  const mirrorball = put({
    ...standing({ ...inside(7.2, -23.4, 0), z: 2.3 }, 0.7),
    objectId: '1709400000020',
    space: 1,
    name: 'Globo de espelhos',
    thumbnail: pictureOf('mirrorball'),
  });
  put({
    ...standing(inside(4.1, -22.2, -Math.PI / 2), 0.62, 0.38, 0.95),
    space: 1,
    name: 'Rádio do Nino',
    model: modelOf('radio'),
    thumbnail: pictureOf('headphones'),
    collision: true,
    triggers: {
      onClick: [
        action('audioShow', { url: MUSIC }),
        // Where the song takes off, so does the ceiling.
        action('addItens', { itens: [mirrorball], startParam: 5000 }),
      ],
      onClose: [
        action('audioShow', { url: MUSIC, dx: 4, dy: 4 }),
        saying(
          {
            pt: 'Bossa de novo?\nClique e recomece.',
            es: '¿Otra vez bossa?\nHaz clic.',
            en: 'Bossa again?\nClick to restart.',
          },
          1.5,
          2,
        ),
      ],
    },
  });
  put(lantern(inside(11.2, -21.4, 0)));
  // The text is built from `CELLAR_PASSWORD`, so the note keeps agreeing with whatever else uses
  // that constant.
  put({
    ...standing({ ...inside(4.1, -25.2, Math.PI / 2), z: 0 }, 0.4, 0.3, 0.5),
    space: 1,
    name: 'Bilhete do Nino',
    model: modelOf('postcard'),
    thumbnail: pictureOf('note'),
    scale: { x: 2, y: 2, z: 2 },
    triggers: {
      onClick: [written(`A adega abre com o ano da fonte: ${CELLAR_PASSWORD}.\nNão conta pro Tomás!`)],
      onOver: [action('tooltip')],
    },
  });
}

function stage(put: Put): void {
  // The preset has to exist under the id `smoke`, or the seed stops here with an error.
  const smoke = PARTICLE_PRESETS.find(({ id }) => id === 'smoke')!.param();
  // The preset comes first and the fields after it win. The spread is shallow: `startColor` and
  // `emission` replace the preset's objects as a whole, and nothing inside those is merged.
  put({
    ...standing({ x: 2.9, y: -6.9, z: 0.4, yaw: Math.PI }, 0.34, 0.46, 0.3),
    name: 'Máquina de fumaça',
    model: modelOf('smoke-machine'),
    thumbnail: pictureOf('cube'),
    triggers: {
      onClose: [
        action('particles', {
          ...smoke,
          maxParticles: 110,
          startColor: { min: { r: 0.75, g: 0.75, b: 0.82 }, max: { r: 0.95, g: 0.93, b: 1 } },
          emission: { rateOverTime: 24 },
          dx: 9,
          dy: 9,
        }),
      ],
    },
  });
  // One warm and one cool lamp, on either side at the machine's height of 0.4. Their colour and
  // wider reach of 8 override what `lantern` sets.
  for (const [x, color] of [
    [-3.4, '#ff8a5c'],
    [3.6, '#7fb4ff'],
  ] as const)
    put(lantern({ x, y: -5.4, z: 0.4, yaw: 0 }, { color, dx: 8, dy: 8 }));
  put({
    ...standing({ x: 5.6, y: 6.9, z: 0, yaw: 0 }, 1.5, 0.2, 2),
    name: 'Guarda-roupa do teatro',
    model: modelOf('board'),
    thumbnail: pictureOf('hat'),
    triggers: {
      onClick: [action('avatarChange', { kind: 'model', model: figureOf('kenji').avatarUrl })],
      onClose: [
        saying(
          {
            pt: 'Quer ser o Kenji\npor um minuto?',
            es: '¿Quieres ser Kenji\nun minuto?',
            en: 'Be Kenji\nfor a minute?',
          },
          2.5,
          3,
        ),
      ],
    },
  });
}

/** The same on tiles. */
function tiles(put: Put): void {
  // Unlike `standing`, this takes no yaw: the rotation stays at zero. `drawnOnTiles` is spread
  // after it and supplies the picture.
  const onTile = (x: number, y: number, size: number): ItemDocument => ({
    position: { x, y, z: 0 },
    rotation: { x: 0, y: 0, z: 0 },
    scale: { x: 1, y: 1, z: 1 },
    dimension: { x: size, y: size, z: size },
    space: 0,
  });
  // Written out instead of calling `lantern`, which brings a 3D model and a `standing` placement
  // along. Light colour and intensity are the same, with a reach of 4 instead of 5.
  put({
    ...onTile(30, 24, 1),
    ...drawnOnTiles('lantern'),
    name: 'Lampião',
    triggers: { onClose: [action('spotLight', { color: '#ffd98a', intensity: 1.5, dx: 4, dy: 4 })] },
  });
  put({
    ...onTile(12, 29, 1),
    ...drawnOnTiles('radio'),
    name: 'Rádio do Nino',
    triggers: {
      onClick: [action('audioShow', { url: MUSIC })],
      onClose: [action('audioShow', { url: MUSIC, dx: 4, dy: 4 })],
    },
  });
}
