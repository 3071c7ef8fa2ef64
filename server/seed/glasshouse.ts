/*
 * Furnishes the room of Grace's flowers and joins it to the plaza with a mat on each side. The
 * plaza gets just its mat; the gardener, the vase with its petals and the watering go into the
 * flower room through one shared `put`. The tap depends on the sprays being put first, because it
 * hands on what that returned.
 */
import { particlePicture } from '../../src/model/actions/kinds/particle-presets';
import type { Book } from './book';
import { action, heard, particles, putInto, saying, standing, type Put } from './items';
import { characterSpot } from './places';
import { mat, npcItem, wayTo } from './room-items';
import { rooms } from './rooms';
import { modelOf, pictureOf, soundOf } from './things';

/** What stands among Grace's flowers, and the way there from her stall. */
export function writeGlasshouse(book: Book): void {
  putInto(
    book,
    rooms.plaza,
  )({
    ...mat({ x: 14, y: -8.6, z: 0, yaw: 0 }),
    ...wayTo('As flores da Grace', rooms.flowers, 'greenhouse'),
  });
  const put = putInto(book, rooms.flowers);
  // The way back is a separate item: changing the plaza's mat doesn't move this one, and removing
  // either leaves a way in one direction only.
  put({ ...mat({ x: 0, y: 6.4, z: 0, yaw: 0 }), ...wayTo('Praça da Fonte', rooms.plaza, 'plaza', 1.5, 2.1) });
  put(
    npcItem('iris', characterSpot('greenhouse', 'gardener'), {
      pt: 'Do vermelho ao azul:\ndê a volta toda!',
      es: 'Del rojo al azul:\n¡da toda la vuelta!',
      en: 'From red to blue:\nwalk all the way round!',
    }),
  );
  vase(put);
  sprinklers(put);
}

/** The vase itself is the room's captured picture. Petals drift down around it. */
function vase(put: Put): void {
  // No model is given, as the picture already shows the vase. The item adds what a picture can't:
  // something solid to walk around, birdsong and a greeting for those who come close.
  put({
    ...standing({ x: 0, y: 0, z: 0, yaw: 0 }, 0.5, 0.5, 1.6),
    name: 'As flores da Grace',
    collision: true,
    triggers: {
      onClose: [
        heard('birds', 5),
        saying(
          {
            pt: 'As flores da Grace,\ncolhidas hoje cedo',
            es: 'Las flores de Grace,\nrecién cortadas esta mañana',
            en: 'Grace’s flowers,\npicked this morning',
          },
          2.1,
          3,
        ),
      ],
    },
  });
  // At most 60 petals exist at once and 8 are added per second. They start at a height of 2.4,
  // above the vase's 1.6.
  put(
    particles('Pétalas', { x: 0, y: 0, z: 2.4, yaw: 0 }, 'snow', {
      maxParticles: 60,
      emission: { rateOverTime: 8 },
      startColor: { min: { r: 1, g: 0.45, b: 0.65 }, max: { r: 1, g: 0.8, b: 0.88 } },
      renderer: { texture: particlePicture('leaf-toon'), blending: 'normal' },
    }),
  );
}

/** Whoever opens the tap waters the far beds, for everybody. */
function sprinklers(put: Put): void {
  // Three sprays in a row at y -6.1, with x at -3.6, 0 and 3.6. `map` keeps what `put` returns for
  // each, and the tap needs that list. At 110 drops a second, living 1.8 seconds at most, about
  // 198 are in the air, just within the limit of 200.
  const sprays = [-3.6, 0, 3.6].map((x) =>
    put(
      particles('Água', { x, y: -6.1, z: 1, yaw: 0 }, 'bubbles', {
        maxParticles: 200,
        emission: { rateOverTime: 110 },
        startLifetime: { min: 1.4, max: 1.8 },
        startSpeed: { min: 3.6, max: 4.6 },
        startSize: { min: 0.16, max: 0.3 },
        startColor: { min: { r: 0.45, g: 0.75, b: 1 }, max: { r: 0.9, g: 0.97, b: 1 } },
        gravity: 5,
        renderer: { texture: particlePicture('raindrop'), blending: 'normal' },
      }),
    ),
  );
  // One click runs two actions, the water and its sound. The list covers all three sprays, so
  // another position added above is switched on by this tap too.
  put({
    ...standing({ x: -2, y: 1.3, z: 0, yaw: Math.PI }, 0.4, 0.4, 1.25),
    name: 'Torneira',
    model: modelOf('garden-tap'),
    thumbnail: pictureOf('plant'),
    collision: true,
    triggers: {
      onClick: [action('addItens', { itens: sprays }), action('audioShow', { url: soundOf('sprinkler') })],
      onOver: [action('tooltip')],
      onClose: [saying({ pt: 'Rega para mim?', es: '¿Riegas por mí?', en: 'Water them for me?' }, 1.6, 3.2)],
    },
  });
}
