/*
 * Puts Seu Zezé and the café's shop into the square. His character, with voice, welcome and
 * questions, is stored as a document of its own, while the figure one clicks on is an item in the
 * plaza that points back to it by id. The shop is an item alone, and everything it does hangs on
 * its triggers.
 */
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Book } from './book';
import { character } from './characters/script';
import { neighbourOf } from './figures';
import { action, putInto, saying, standing } from './items';
import { rooms } from './rooms';
import { modelOf, pictureOf } from './things';

/** What moves about the square by itself, and what can be ordered there. */
export function writeStreet(book: Book): void {
  const put = putInto(book, rooms.plaza);
  // The same character goes under both paths, once for everybody and once for the company. The
  // praca in the second path must agree with the company field of zeze.
  for (const place of ['npcs', 'company-npcs/praca/npcs']) book.document(`${place}/${zeze.id}`, zeze);
  put(sweeper());
  put(catalogue());
}

/**
 * Texts come in the order Portuguese, Spanish, English. Each ask takes the three versions of the
 * question, then those of the answer, and may take extras such as a video last.
 */
const zeze = character('zeze', ({ say, ask }) => ({
  company: 'praca',
  event: DEFAULT_WORLD,
  name: 'Seu Zezé',
  voice: 'onyx',
  thumbnail: neighbourOf('zeze').profile_picture,
  welcome: say(
    'Opa! Pode falar, eu paro. Varrer esta praça é que nem contar história: nunca acaba.',
    '¡Epa! Dime, que me paro. Barrer esta plaza es como contar un cuento: nunca se acaba.',
    'Hello there! Go on, I’ll stop. Sweeping this square is like telling a story: it never ends.',
  ),
  questions: [
    ask(
      [
        'O que você mais acha no chão?',
        '¿Qué es lo que más encuentras en el suelo?',
        'What do you find most?',
      ],
      [
        'Bilhete. Gente apaixonada é muito distraída. Eu deixo onde estava: vai que a pessoa volta.',
        'Notitas. La gente enamorada es muy distraída. Las dejo donde estaban, por si vuelven.',
        'Notes. People in love are terribly absent-minded. I leave them where they lie, in case somebody comes back.',
      ],
    ),
    ask(
      ['Para onde você vai agora?', '¿Adónde vas ahora?', 'Where are you off to?'],
      [
        'Para lá. Depois para cá. O segredo é não ter pressa nem vassoura ruim.',
        'Para allá. Después para acá. El secreto es no tener prisa ni una mala escoba.',
        'Over there. Then back over here. The secret is no hurry and a good broom.',
      ],
    ),
    ask(
      ['E de cima, como é?', '¿Y desde arriba, cómo es?', 'What does it look like from above?'],
      [
        'Bonito, né? Meu neto filmou. De lá eu pareço uma formiga com vassoura.',
        'Bonito, ¿no? Lo filmó mi nieto. Desde ahí parezco una hormiga con escoba.',
        'Pretty, isn’t it? My grandson filmed it. From up there I’m an ant with a broom.',
      ],
      { video: '/assets/films/places.webm' },
    ),
  ],
}));

/**
 * His looks come from neighbourOf, his id and name from the character. Taking the id from zeze
 * makes the click open the very document that writeStreet stored.
 */
function sweeper() {
  const { avatar, avatarUrl, profile_picture } = neighbourOf('zeze');
  const { id, name } = zeze;
  return {
    ...standing({ x: -6.5, y: 6.5, z: 0, yaw: 0.6 }, 1, 1, 2),
    kind: 'npc',
    name,
    thumbnail: String(avatar),
    model: String(avatarUrl),
    param: { nid: id, npcId: id, name, avatar, profile_picture, model: avatarUrl, radius: 4 },
    triggers: { onClick: [action('npcTalk', { npcId: id })] },
  };
}

/** The café's online shop, in the sacks by its door. */
function catalogue() {
  // Spoken on onClose, so after the shop has been shut, not when it is opened. Here the languages
  // go by key instead of by order.
  const words = { pt: 'Leve o Aurora para casa', es: 'Llévate el Aurora a casa', en: 'Take the Aurora home' };
  return {
    ...standing({ x: 3.2, y: -17.6, z: 0, yaw: 0.2 }, 0.7, 0.7, 0.8),
    name: 'Loja do Café Aurora',
    model: modelOf('sack'),
    thumbnail: pictureOf('beans'),
    triggers: {
      onClick: [action('container', { isShopify: true, shopifyBoardId: '101' })],
      onClose: [saying(words, 1.25, 5)],
    },
  };
}
