/*
 * Writes a street of its own, with its goods, people and things, and links it to the plaza in both
 * directions. The room record and the items share one id, and two `put` functions decide where
 * things land: one bound to the plaza for the arch, the other to the street for the rest. Dalva's
 * stock goes through the market's `putOnSale` under the same id that her click opens.
 */
import { defaultParticleParam } from '../../src/model/actions/kinds/particles';
import type { RoomRecord } from '../../src/model/room';
import type { Book } from './book';
import { action, putInto, saying, standing, type Put } from './items';
import { putOnSale, type Ware } from './market';
import { characterSpot } from './places';
import { recipes } from './recipes';
import { mat, npcItem, wayTo } from './room-items';
import { place3D, rooms } from './rooms';
import { modelOf, pictureOf } from './things';

/** A street where it is always night, behind the arch of lights at the foot of the plaza. */
const MARKET = '1644803653193';
/**
 * Already a path, unlike the sound names that `heard` and `soundsAt` pass through `soundOf`; that
 * is why the radio spells out its actions.
 */
const MUSIC = '/assets/sounds/market.mp3';

/** What Dalva sells there, and nobody else. */
const wares: Ware[] = [
  ['1709290000030', 'Milho na brasa', 'corn', 3, 40, 'Com sal, limão e dedos queimados.'],
  ['1709290000031', 'Pão da noite', 'croissant', 2, 40, 'Sai do forno quando a praça fecha.'],
  [recipes.paperLight, 'Luz de papel', 'paper-light', 12, 15, 'Acende sozinha quando alguém chega.'],
];

export function writeNightMarket(book: Book): void {
  book.document(`rooms/${MARKET}`, street());
  // Puts the stock under `npcs/dalva`; the owner, Helena, is also the user of the street's record.
  putOnSale(book, 'dalva', 'helena', wares);
  arch(putInto(book, rooms.plaza));
  // From here on things go into the street; only the arch above went to the plaza.
  const put = putInto(book, MARKET);
  people(put);
  grill(put);
  radio(put);
  risingLight(put);
  put({
    ...mat({ x: 0, y: 11.3, z: 0, yaw: 0 }),
    ...wayTo('Praça da Fonte', rooms.plaza, 'plaza', 1.5, 2.1),
  });
}

function arch(put: Put): void {
  put({
    ...standing({ x: -0.3, y: -18, z: 0, yaw: Math.PI }, 3.4, 0.4, 3.3),
    ...wayTo('Feira da Noite', MARKET, 'market', 12, 3.6),
    model: modelOf('lantern-arch'),
  });
}

function people(put: Put): void {
  // `triggers` comes after the spread and replaces any that `npcItem` sets as a whole, so the
  // click and the spoken words are both given here.
  put({
    ...npcItem('dalva', characterSpot('market', 'grill')),
    triggers: {
      onClick: [action('vendorTalk', { npcId: 'dalva' })],
      onClose: [
        saying(
          {
            pt: 'Milho quentinho!\nQuem não pega, volta.',
            es: '¡Maíz calentito!\nQuien no lleva, vuelve.',
            en: 'Hot corn!\nYou’ll be back for it anyway.',
          },
          2.6,
          6,
        ),
      ],
    },
  });
  put(
    npcItem('jacinto', characterSpot('market', 'lights'), {
      pt: 'Olha a árvore\nantes de ir embora.',
      es: 'Mira el árbol\nantes de irte.',
      en: 'See the tree\nbefore you go.',
    }),
  );
}

function grill(put: Put): void {
  // Brazier and fire share this spot, so moving it moves both. The fire is lifted to 0.5, a little
  // below the brazier's height of 0.6.
  const spot = { x: 2.6, y: 6.5, z: 0, yaw: 0 };
  const shared = { thumbnail: pictureOf('corn'), static: true };
  put({
    ...shared,
    ...standing(spot, 0.85, 0.85, 0.6),
    name: 'Brasa da Dalva',
    model: modelOf('brazier'),
    collision: true,
  });
  put({
    ...shared,
    ...standing({ ...spot, z: 0.5 }, 0.4),
    name: 'Fogo',
    kind: 'particle',
    param: { url: [] },
    triggers: { onClose: [action('particles', { ...defaultParticleParam(), dx: 15, dy: 15 })] },
  });
}

/** Heard in the whole street. */
function radio(put: Put): void {
  // Click and approach play the same file; only the second carries a range, 14 each way.
  put({
    ...standing({ x: -3.4, y: 6.6, z: 0, yaw: 2 }, 0.62, 0.38, 0.95),
    name: 'Rádio da ladeira',
    model: modelOf('radio'),
    thumbnail: pictureOf('headphones'),
    collision: true,
    triggers: {
      onClick: [action('audioShow', { url: MUSIC })],
      onClose: [action('audioShow', { url: MUSIC, dx: 14, dy: 14 })],
    },
  });
}

/** Leaves the tree, climbs over the roofs, and is back when the next one looks. */
function risingLight(put: Put): void {
  // Used for both the lantern's place and its key frames, so that the flight starts where the item
  // stands.
  const from = { x: 1.9, y: -8.6 };
  // Offsets are counted from `from`, and `sway` moves y by half as much as x: 0.6 gives dx 2.5 and
  // dy -8.3. The turn grows with time, so at 9 `rz` is 2.25.
  const at = (time: number, dz: number, size: number, sway = 0) => ({
    time,
    dx: from.x + sway,
    dy: from.y + sway / 2,
    dz,
    rx: 0,
    ry: 0,
    rz: time / 4,
    sx: size,
    sy: size,
    sz: size,
    animation: '',
    ease: 'linear',
  });
  // Times must rise from frame to frame. The first frame has the item's own height of 1, and size
  // 0.05 at both ends keeps the lantern tiny when it appears and when it has gone, so the jump
  // back to the start hardly shows.
  const keyFrames = [
    at(0, 1, 0.05),
    at(1.5, 1.6, 1),
    at(9, 7, 1, 0.6),
    at(17, 14, 0.9, -0.3),
    at(19, 16, 0.05),
  ];
  put({
    ...standing({ ...from, z: 1, yaw: 0 }, 0.4, 0.4, 0.5),
    name: 'Lanterna de papel',
    model: modelOf('paper-lantern'),
    thumbnail: pictureOf('paper-light'),
    triggers: { onClose: [action('walkAnimation', { keyFrames, follow: false, dx: 30, dy: 30 })] },
  });
}

/**
 * The place file's fields come first, so what is written below wins. `id` has to be the id in the
 * document's path.
 */
function street(): RoomRecord {
  return {
    ...place3D('market'),
    id: MARKET,
    roomName: 'Feira da Noite',
    name: 'feira-da-noite',
    company: 'praca',
    user: 'helena',
    admin: ['helena', 'mateo'],
    father: rooms.plaza,
    description:
      'A praça dorme, a ladeira acende. Milho na brasa, luzes de papel e uma árvore que espera por você.',
    keyWords: 'feira, noite, lanternas, música',
    kind: 'retail',
    textures: {},
  };
}
