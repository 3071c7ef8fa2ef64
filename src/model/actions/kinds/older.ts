/*
 * Describes seven actions: buying, working, looking into another room, going to a meeting, meeting
 * on the spot, running the room's sound and video, and wearing an avatar. Their `menus` are all
 * empty; each carries a `tiles` number instead, and no two of them share one. Most pick one
 * required thing from a list and keep further stored values without a caption of their own.
 */
import { say } from '../fields/field';
import { maybeText, pick, silent, text } from '../fields/fields';
import { record } from '../record';

// What things in rooms of tiles have always done. The shell carries it out, in every room.

const name = text(say('Nome', 'Nombre', 'Name'));

/**
 * Shares the name 'NPC' with `npcTalk`, so that name alone does not tell the two kinds apart. The
 * vendor may also be stored under the older name `nid`.
 */
export const vendorTalk = record({
  caption: say('Comprar de um personagem', 'Comprar a un personaje', 'Buy from a character'),
  names: ['Vendedor', 'NPC'],
  line: say('Abre a loja de um vendedor.', 'Abre la tienda de un vendedor.', 'Opens a vendor’s shop.'),
  icon: 'npc',
  menus: {},
  tiles: 1,
  fields: {
    npcId: pick(say('Vendedor', 'Vendedor', 'Vendor'), 'vendors', { older: ['nid'], required: true }),
    company: maybeText,
  },
});

/**
 * `skill`, `timeInSeconds` and `baseQuantity` pass through exactly as stored, whatever their type,
 * undefined included. Code that calculates with them has to check them first.
 */
export const recipe = record({
  caption: say('Trabalhar aqui', 'Trabajar aquí', 'Work here'),
  names: ['Receita', 'Receta'],
  line: say(
    'Quem clica faz ou colhe algo.',
    'Quien hace clic fabrica o cosecha algo.',
    'People make or gather something.',
  ),
  icon: 'add',
  menus: {},
  tiles: 2,
  fields: {
    recipe: pick(say('Receita', 'Receta', 'Recipe'), 'work', { required: true }),
    kind: maybeText,
    skill: silent((value) => value),
    timeInSeconds: silent((value) => value),
    baseQuantity: silent((value) => value),
  },
});

/**
 * `room` here is the room to look into, picked from 'innerRooms', not the source room that other
 * kinds keep under the same name.
 */
export const roomItem = record({
  caption: say('Olhar outra sala', 'Mirar otra sala', 'Look into another room'),
  names: ['Item_Manipulavel'],
  line: say(
    'Mostra uma sala pequena, como uma mesa com bilhetes.',
    'Muestra una sala pequeña, como una mesa con notas.',
    'Shows a small room, such as a desk with notes.',
  ),
  icon: 'panorama',
  menus: {},
  tiles: 3,
  fields: {
    room: pick(say('Sala', 'Sala', 'Room'), 'innerRooms', { required: true }),
    name,
    key: maybeText,
  },
});

/**
 * Stored as `reload`, yet it leads to a meeting; the `reload` flag of `openLink` and `embed` is
 * something else. Its `room` comes from 'meetings'.
 */
export const reload = record({
  caption: say('Ir a uma reunião', 'Ir a una reunión', 'Go to a meeting'),
  names: ['Meeting'],
  line: say(
    'Diz quem está na sala de reunião, e leva a ela.',
    'Dice quién está en la sala de reunión, y lleva a ella.',
    'Tells who is in the meeting room, and leads there.',
  ),
  icon: 'door',
  menus: {},
  tiles: 4,
  fields: {
    room: pick(say('Sala', 'Sala', 'Room'), 'meetings', { required: true }),
    name,
    link: maybeText,
    key: maybeText,
  },
});

/**
 * Picks no room and requires nothing: `name` and `key` are all it stores.
 */
export const localConference = record({
  caption: say('Reunir-se aqui', 'Reunirse aquí', 'Meet here'),
  names: ['localConference'],
  line: say(
    'Quem clica entra na mesma conversa por vídeo.',
    'Quienes hacen clic entran en la misma videollamada.',
    'Those who click join the same video call.',
  ),
  icon: 'talk',
  menus: {},
  tiles: 5,
  fields: { name, key: maybeText },
});

/**
 * Has no fields to fill in. `open` is set here as it is in `particles`, where stored settings go
 * beyond the form.
 */
export const defineRoomVideo = record({
  caption: say('Som e vídeo da sala', 'Sonido y video de la sala', 'The room’s sound and video'),
  names: ['Administrar'],
  line: say(
    'Abre os controles para quem cuida da sala.',
    'Abre los controles para quien cuida la sala.',
    'Opens the controls for those who look after the room.',
  ),
  icon: 'video',
  menus: {},
  tiles: 6,
  fields: {},
  open: true,
});

/**
 * The avatar is chosen by `id`, the one required field; `url` and `model` are kept beside it as
 * optional text.
 */
export const selectAvatar = record({
  caption: say('Vestir este avatar', 'Ponerse este avatar', 'Wear this avatar'),
  line: say(
    'Oferece o avatar que a coisa mostra.',
    'Ofrece el avatar que muestra la cosa.',
    'Offers the avatar that the thing shows.',
  ),
  icon: 'avatar',
  names: ['Avatar'],
  menus: {},
  tiles: 8,
  fields: {
    id: pick(say('Avatar', 'Avatar', 'Avatar'), 'avatars', { required: true }),
    url: maybeText,
    model: maybeText,
  },
  open: true,
});
