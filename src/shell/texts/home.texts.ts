import { PRODUCT } from '../kit/brand/brand';
import { addTexts } from './dictionary';

/** The front door. */
export default addTexts({
  HOME_TITLE: { pt: 'A praça está aberta', es: 'La plaza está abierta', en: 'The plaza is open' },
  HOME_LEAD: {
    pt: `O ${PRODUCT} é feito de lugares para encontrar gente. Você anda por eles com um avatar, conversa com quem está perto e faz coisas junto. Direto no navegador, mesmo sem conta.`,
    es: `${PRODUCT} está hecho de lugares para encontrarse. Los recorres con un avatar, hablas con quien está cerca y haces cosas con los demás. Directo en el navegador, incluso sin cuenta.`,
    en: `${PRODUCT} is made of places to meet people. You walk around as an avatar, talk to whoever’s nearby and make things together. Right in your browser, even without an account.`,
  },
  HOME_ENTER: { pt: 'Entrar na praça', es: 'Entrar a la plaza', en: 'Walk in' },
  HOME_DOORS: {
    pt: 'Três portas para começar',
    es: 'Tres puertas para empezar',
    en: 'Three doors to start with',
  },
  HOME_plaza_NAME: { pt: 'Praça da Fonte', es: 'Plaza de la Fuente', en: 'Fountain Square' },
  HOME_lounge_NAME: { pt: 'Horizonte', es: 'Horizonte', en: 'Horizonte' },
  HOME_workshop_NAME: { pt: 'Feito à mão', es: 'Hecho a mano', en: 'Made by hand' },
  HOME_plaza: {
    pt: 'Uma fonte, um café e bancos à sombra. É por aqui que todo mundo chega.',
    es: 'Una fuente, un café y bancos a la sombra. Por aquí llega todo el mundo.',
    en: 'A fountain, a café and benches in the shade. This is where everyone arrives.',
  },
  HOME_lounge: {
    pt: 'Um palco pequeno com sofás em volta. Sente e ouça, ou suba e toque.',
    es: 'Un escenario pequeño rodeado de sofás. Siéntate a escuchar, o sube y toca.',
    en: 'A small stage with sofas around it. Sit and listen, or get up and play.',
  },
  HOME_workshop: {
    pt: 'Madeira, ferramentas e uma mesa grande. Daqui se sai com alguma coisa feita.',
    es: 'Madera, herramientas y una mesa grande. De aquí se sale con algo hecho.',
    en: 'Wood, tools and one big table. Nobody leaves without having made something.',
  },
  HOME_OWN: { pt: 'E um lugar só seu', es: 'Y un lugar solo tuyo', en: 'And a place of your own' },
  HOME_OWN_TEXT: {
    pt: 'Escolha um terreno, mobilie e chame os amigos.',
    es: 'Elige un terreno, amuéblalo e invita a tus amigos.',
    en: 'Pick a plot, furnish it and have friends over.',
  },
  HOME_OWN_MAP: { pt: 'Ver os terrenos', es: 'Ver los terrenos', en: 'See the plots' },
  HOME_THINGS: { pt: 'Pegue, troque, faça', es: 'Recoge, intercambia, crea', en: 'Pick up, swap, make' },
  HOME_THINGS_TEXT: {
    pt: 'O que você encontra pelo caminho cabe na sua bolsa. Use, troque com os outros ou leve para a oficina e transforme em outra coisa.',
    es: 'Lo que encuentras por el camino cabe en tu bolso. Úsalo, intercámbialo con otros o llévalo al taller y conviértelo en otra cosa.',
    en: 'Whatever you find along the way fits in your bag. Use it, swap it with others, or take it to the workshop and turn it into something else.',
  },
});
