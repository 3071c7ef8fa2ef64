/*
 * Holds the words for plots, keys, doors and given things in Portuguese, Spanish and English.
 * Adding them to the dictionary is a side effect of loading the module, which is why the
 * components and functions that show these texts import it without taking anything from it. The
 * declaration at the end makes the same keys known to the type checker, so that both sides grow
 * from one object.
 */
import { addTexts } from '../../../texts/dictionary';

/**
 * The keys are used from code, as in `text('PLOT_BUILT')`, and from templates, as in `'PLOT_NEW' |
 * translate`, so renaming one means going through both. Some are shared: `PLOT_NAME` labels the
 * field in the form for a new plot and also in the dialog that builds a room, so a change of
 * wording shows in both places.
 */
export const texts = addTexts({
  PLOT_KEY: { pt: 'Fazer uma chave', es: 'Hacer una llave', en: 'Make a key' },
  PLOT_KEY_TEXT: {
    pt: 'Para amigos que recebem as pessoas com você. Quem administra sua empresa também muda as coisas.',
    es: 'Para amigos que reciben a la gente contigo. Quien administra tu empresa también cambia las cosas.',
    en: 'For friends who host people with you. Whoever runs your company with you can change things too.',
  },
  PLOT_BUILD: { pt: 'Construir uma sala aqui', es: 'Construir una sala aquí', en: 'Build a room here' },
  PLOT_BUILD_TEXT: {
    pt: 'Uma sala só sua, dentro desta',
    es: 'Una sala solo tuya, dentro de esta',
    en: 'A room of your own, inside this one',
  },
  PLOT_TITLE: {
    pt: 'Guardar o título na bolsa',
    es: 'Guardar el título en el bolso',
    en: 'Put the title in my bag',
  },
  PLOT_TITLE_TEXT: {
    pt: 'Leva você a esta sala de qualquer lugar',
    es: 'Te trae a esta sala desde cualquier lugar',
    en: 'Takes you to this room from anywhere',
  },
  PLOT_BUILT: { pt: 'A sala é sua', es: 'La sala es tuya', en: 'The room is yours' },
  PLOT_DOOR: {
    pt: 'Agora falta a porta, por onde os outros entram.',
    es: 'Ahora falta la puerta, por donde entran los demás.',
    en: 'Now it needs a door, for others to come in.',
  },
  PLOT_DOOR_PUT: { pt: 'Pôr a porta', es: 'Poner la puerta', en: 'Put up the door' },
  PLOT_GO_IN: { pt: 'Entrar já', es: 'Entrar ya', en: 'Go in now' },
  PLOT_OPEN: { pt: 'Aberta a visitas', es: 'Abierta a visitas', en: 'Open to visitors' },
  PLOT_OPEN_TEXT: {
    pt: 'Qualquer pessoa pode entrar pelo mapa. Até lá, só quem tem o link.',
    es: 'Cualquiera puede entrar desde el mapa. Hasta entonces, solo quien tenga el enlace.',
    en: 'Anybody can come in from the map. Until then, only those with the link.',
  },
  PLOT_GIVE: { pt: 'Dar minhas coisas daqui', es: 'Dar mis cosas de aquí', en: 'Give away my things here' },
  PLOT_GIVE_TEXT: {
    pt: 'Elas ficam no lugar e mudam de dono',
    es: 'Se quedan en su sitio y cambian de dueño',
    en: 'They stay where they are and change owners',
  },
  PLOT_GIVE_WHAT: { pt: 'O quê?', es: '¿Qué?', en: 'What?' },
  PLOT_GIVE_TO: { pt: 'Para quem?', es: '¿A quién?', en: 'To whom?' },
  PLOT_GIVE_NOTHING: {
    pt: 'Nada do que está nesta sala é seu.',
    es: 'Nada de lo que hay en esta sala es tuyo.',
    en: 'Nothing in this room is yours.',
  },
  PLOT_AROUND: { pt: 'Terrenos deste mundo', es: 'Terrenos de este mundo', en: 'Plots of this world' },
  PLOT_MINE: { pt: 'Seu', es: 'Tuyo', en: 'Yours' },
  PLOT_NONE: { pt: 'Ainda não há terrenos.', es: 'Aún no hay terrenos.', en: 'There are no plots yet.' },
  PLOT_NEW: { pt: 'Novo terreno no mapa', es: 'Nuevo terreno en el mapa', en: 'New plot on the map' },
  PLOT_NAME: { pt: 'Nome ou endereço', es: 'Nombre o dirección', en: 'Name or address' },
  PLOT_NAME_ASK: { pt: 'Nome do Terreno', es: 'Nombre del terreno', en: 'Name of the plot' },
  PLOT_LATITUDE: { pt: 'Latitude', es: 'Latitud', en: 'Latitude' },
  PLOT_LONGITUDE: { pt: 'Longitude', es: 'Longitud', en: 'Longitude' },
  PLOT_PRICE: { pt: 'Preço', es: 'Precio', en: 'Price' },
  PLOT_NEIGHBOUR: { pt: 'Bairro', es: 'Barrio', en: 'Neighbourhood' },
  PLOT_CITY: { pt: 'Cidade', es: 'Ciudad', en: 'City' },
  PLOT_LAY_OUT: { pt: 'Pôr à venda', es: 'Poner en venta', en: 'Put up for sale' },
  TITLE_MADE: {
    pt: 'O título desta sala está em sua mochila.',
    es: 'El título de esta sala está en tu bolso.',
    en: 'The title of this room is in your bag.',
  },
});

/**
 * Merges into the interface that is declared elsewhere. Since it takes `typeof texts`, a new entry
 * above is known here without another line. The property name has to differ from those of other
 * features: two declarations of the same property with different types don't compile.
 */
declare module '../../../texts/keys' {
  interface FeatureTexts {
    roomPlots: typeof texts;
  }
}
