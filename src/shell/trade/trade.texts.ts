/*
 * Supplies the wording for vendors and for trading between people, each text in Portuguese,
 * Spanish and English. Loading the module is what registers them, through addTexts, which is why
 * the components import it without naming anything from it. The templates and classes then ask for
 * a text by its key. Some keys are picked by a condition or kept in a list, as TRADE_COSTS and
 * TRADE_BRINGS are by the sign of a price, and TRADE_GIFT, TRADE_ASK and TRADE_ADD are in the
 * trade dialog. Several texts are only parts of a sentence, so their leading spaces, capitals and
 * full stops have to suit what stands beside them.
 */
import { addTexts } from '../texts/dictionary';

/** Vendors, and trading between two people. */
export const texts = addTexts({
  VENDOR_SALE: { pt: 'À venda', es: 'En venta', en: 'For sale' },
  VENDOR_SELL: { pt: 'Vender', es: 'Vender', en: 'Sell' },
  VENDOR_EMPTY: { pt: 'Tudo vendido', es: 'Todo vendido', en: 'All sold out' },
  VENDOR_EMPTY_TEXT: {
    pt: 'Volte outra hora: sempre chega coisa nova.',
    es: 'Vuelve más tarde: siempre llega algo nuevo.',
    en: 'Come back later. There’s always something new.',
  },
  VENDOR_EMPTY_OWN: {
    pt: 'Ponha à venda algo da sua bolsa.',
    es: 'Pon en venta algo de tu bolso.',
    en: 'Put something from your bag on sale.',
  },
  VENDOR_NOTHING: {
    pt: 'Nada na sua bolsa se vende aqui',
    es: 'Nada de tu bolso se vende aquí',
    en: 'Nothing in your bag sells here',
  },
  VENDOR_NOTHING_TEXT: {
    pt: 'O que você colhe, encontra ou fabrica pode vir parar nesta banca.',
    es: 'Lo que cosechas, encuentras o fabricas puede acabar en este puesto.',
    en: 'What you grow, find or make can end up on this stall.',
  },
  VENDOR_HOW_MANY: { pt: 'Quantidade', es: 'Cantidad', en: 'How many' },
  VENDOR_LEFT: { pt: 'Restam', es: 'Quedan', en: 'In stock' },
  VENDOR_EACH: { pt: 'Preço de cada', es: 'Precio de cada uno', en: 'Price of each' },
  VENDOR_GIVE: { pt: 'Dar de graça', es: 'Regalar', en: 'Give it away' },
  VENDOR_BUY: { pt: 'Comprar por', es: 'Comprar por', en: 'Buy for' },
  VENDOR_FREE: { pt: 'Levar de graça', es: 'Llevar gratis', en: 'Take it for free' },
  VENDOR_MONEY: { pt: 'Você tem', es: 'Tienes', en: 'You have' },
  VENDOR_TOP_UP: { pt: 'Comprar Zintels', es: 'Comprar Zintels', en: 'Buy Zintels' },
  VENDOR_SHORT: { pt: 'Você só tem', es: 'Solo tienes', en: 'You only have' },
  VENDOR_PUT: { pt: 'Pôr à venda', es: 'Poner en venta', en: 'Put on sale' },
  VENDOR_BACK: { pt: 'Tirar de venda', es: 'Quitar de la venta', en: 'Take off sale' },
  VENDOR_EARNED: { pt: 'Esta banca já rendeu', es: 'Este puesto ya ganó', en: 'This stall has earned' },
  VENDOR_BOUGHT: { pt: 'Já está na sua bolsa.', es: 'Ya está en tu bolso.', en: 'It’s in your bag.' },
  VENDOR_FREE_TAG: { pt: 'grátis', es: 'gratis', en: 'free' },

  TRADE_COMMON: {
    pt: '(feito à mão; o nome é de quem fez)',
    es: '(hecho a mano; el nombre lo puso su autor)',
    en: '(handmade; its maker named it)',
  },
  TRADE_WITH: { pt: 'Trocar com', es: 'Intercambiar con', en: 'Trade with' },
  TRADE_MINE: { pt: 'Você oferece', es: 'Ofreces', en: 'You offer' },
  TRADE_PICK: {
    pt: 'Escolha o que você quer dar. Clique de novo para pôr mais um.',
    es: 'Elige qué quieres dar. Haz clic otra vez para añadir otro.',
    en: 'Choose what to give. Click again to add another.',
  },
  TRADE_CLEAR: { pt: 'Recomeçar', es: 'Empezar de nuevo', en: 'Start over' },
  TRADE_FOR: { pt: 'Em troca de', es: 'A cambio de', en: 'In return for' },
  TRADE_GIFT: { pt: 'Nada: é presente', es: 'Nada: es un regalo', en: 'Nothing: it’s a gift' },
  TRADE_ASK: { pt: 'Você recebe', es: 'Recibes', en: 'You get' },
  TRADE_ADD: { pt: 'Você paga', es: 'Pagas', en: 'You pay' },
  TRADE_SEND: { pt: 'Fazer a oferta', es: 'Hacer la oferta', en: 'Make the offer' },
  TRADE_SENT: {
    pt: 'Oferta feita. Tudo fica com você até a resposta.',
    es: 'Oferta hecha. Todo sigue contigo hasta la respuesta.',
    en: 'Offer made. Everything stays with you until they answer.',
  },
  TRADE_THEIRS: { pt: 'Ofertas para você', es: 'Ofertas para ti', en: 'Offers for you' },
  TRADE_WAITING: { pt: 'À espera da resposta', es: 'Esperando respuesta', en: 'Waiting for an answer' },
  TRADE_ACCEPT: { pt: 'Aceitar', es: 'Aceptar', en: 'Accept' },
  TRADE_DECLINE: { pt: 'Recusar', es: 'Rechazar', en: 'Decline' },
  TRADE_WITHDRAW: { pt: 'Retirar', es: 'Retirar', en: 'Withdraw' },
  TRADE_FREE: { pt: 'de presente', es: 'de regalo', en: 'as a gift' },
  /** Before an amount. */
  TRADE_COSTS: { pt: 'por', es: 'por', en: 'for' },
  TRADE_BRINGS: { pt: 'com mais', es: 'con', en: 'together with' },
  TRADE_DONE: { pt: 'Negócio fechado.', es: 'Trato hecho.', en: 'It’s a deal.' },
  TRADE_EMPTY: { pt: 'Sua bolsa está vazia', es: 'Tu bolso está vacío', en: 'Your bag is empty' },
  TRADE_EMPTY_TEXT: {
    pt: 'Ainda dá para mandar Zintels.',
    es: 'Aún puedes enviar Zintels.',
    en: 'You can still send Zintels.',
  },
  /** After the other's name. */
  TRADE_OFFERED: {
    pt: ' tem uma oferta para você.',
    es: ' tiene una oferta para ti.',
    en: ' has an offer for you.',
  },
  TRADE_ACCEPTED: { pt: ' aceitou a sua oferta.', es: ' aceptó tu oferta.', en: ' accepted your offer.' },
  TRADE_DECLINED: { pt: ' recusou a sua oferta.', es: ' rechazó tu oferta.', en: ' declined your offer.' },
  TRADE_WITHDRAWN: { pt: ' retirou a oferta.', es: ' retiró la oferta.', en: ' withdrew the offer.' },
  TRADE_SEE: { pt: 'Ver a oferta', es: 'Ver la oferta', en: 'See the offer' },
  TRADE_LATER: { pt: 'Depois', es: 'Después', en: 'Later' },
});

/**
 * Adds the type of these texts to the shared FeatureTexts interface under the name trade. Because
 * it is taken with typeof, a text added to or removed from the object above changes the type by
 * itself, and nothing has to be listed twice. The declaration has no effect at run time; the texts
 * themselves get in through the addTexts call. It extends the existing module rather than
 * declaring a new one because this file has imports and exports of its own. The property name must
 * stay unique within the interface, since merging two declarations of one property with different
 * types doesn't compile.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    trade: typeof texts;
  }
}
