/*
 * Describes three actions that lead to an address: opening it as a link, showing it inside the
 * world, or opening it as a game. Each keeps the address under `link`, and the first two also
 * carry a `reload` flag.
 */
import { say } from '../fields/field';
import { address, maybeFlag } from '../fields/fields';
import { record } from '../record';

export const openLink = record({
  caption: say('Abrir um link', 'Abrir un enlace', 'Open a link'),
  names: ['Popup Link'],
  line: say(
    'Abre um site, depois de perguntar.',
    'Abre un sitio, tras preguntar.',
    'Opens a website, after asking.',
  ),
  icon: 'link',
  menus: { onClick: 1, onClose: 1 },
  fields: {
    link: address(say('Endereço', 'Dirección', 'Address')),
    /** Opened in the page itself. */
    reload: maybeFlag,
  },
});

/**
 * Stores the same two fields as `openLink`; here the address field also asks for a preview.
 */
export const embed = record({
  caption: say('Mostrar uma página', 'Mostrar una página', 'Show a page'),
  names: ['Embedar url'],
  line: say(
    'Mostra um site ou filme dentro do mundo.',
    'Muestra un sitio o un video dentro del mundo.',
    'Shows a website or a video inside the world.',
  ),
  icon: 'embed',
  menus: { onClick: 8, onClose: 7 },
  fields: {
    link: address(say('Endereço', 'Dirección', 'Address'), { preview: true }),
    reload: maybeFlag,
  },
});

/**
 * Has no `reload` flag, and its empty `menus` names no trigger, unlike the two actions above.
 */
export const insideGame = record({
  caption: say('Abrir um jogo', 'Abrir un juego', 'Open a game'),
  line: say(
    'Abre um jogo ou site sem sair do mundo.',
    'Abre un juego o un sitio sin salir del mundo.',
    'Opens a game or a website without leaving the world.',
  ),
  icon: 'embed',
  menus: {},
  /** `{uid}` in it stands for whoever opens it. */
  fields: { link: address(say('Endereço', 'Dirección', 'Address')) },
});
