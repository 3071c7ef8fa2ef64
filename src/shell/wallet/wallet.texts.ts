/*
 * Hands `addTexts` the words for the wallet, the user's places, the card form and the purchase of
 * a plot, in Portuguese, Spanish and English. The components that show them import this module for
 * its effect alone, so the call has to stay at the top level. Some sentences state facts that live
 * elsewhere: 10 plots to a block, 20 floors to a building, and in `CARD_SAFE` where the card's
 * details go. They are plain text and change with nothing, so whoever alters such a rule has to
 * alter all three languages as well.
 */
import { addTexts } from '../texts/dictionary';

/** The wallet, its history, and the card with which it is filled. */
export const texts = addTexts({
  WALLET_GUEST: {
    pt: 'Crie uma conta para ter uma carteira.',
    es: 'Crea una cuenta para tener una billetera.',
    en: 'Create an account to have a wallet.',
  },
  WALLET_PLOTS: { pt: 'Terrenos à venda', es: 'Terrenos en venta', en: 'Plots for sale' },
  PLACES_NONE: {
    pt: 'Você ainda não tem um lugar seu',
    es: 'Todavía no tienes un lugar tuyo',
    en: 'You don’t have a place of your own yet',
  },
  PLACES_NONE_TEXT: {
    pt: 'Escolha um terreno, mobilie e chame os amigos.',
    es: 'Elige un terreno, amuéblalo e invita a tus amigos.',
    en: 'Pick a plot, furnish it and have friends over.',
  },
  PLACES_HERE: { pt: 'Você está aqui', es: 'Estás aquí', en: 'You are here' },

  CARD_AMOUNT: { pt: 'Quantos Zintels?', es: '¿Cuántos Zintels?', en: 'How many Zintels?' },
  CARD_HOLDER: { pt: 'Nome no cartão', es: 'Nombre en la tarjeta', en: 'Name on the card' },
  CARD_NUMBER: { pt: 'Número', es: 'Número', en: 'Number' },
  CARD_EXPIRY: { pt: 'Validade', es: 'Vencimiento', en: 'Expiry' },
  CARD_EXPIRY_FORM: { pt: 'MM/AAAA', es: 'MM/AAAA', en: 'MM/YYYY' },
  CARD_CODE: { pt: 'Código', es: 'Código', en: 'Code' },
  CARD_BRAND: { pt: 'Bandeira', es: 'Marca', en: 'Card type' },
  CARD_SAFE: {
    pt: 'Os dados vão direto para quem cobra o cartão. Nós não os vemos nem guardamos.',
    es: 'Los datos van directo a quien cobra la tarjeta. No los vemos ni los guardamos.',
    en: 'Your details go straight to the payment provider. We never see or keep them.',
  },
  CARD_PAY: { pt: 'Pagar', es: 'Pagar', en: 'Pay' },
  CARD_TRIAL: {
    pt: 'Este servidor é de testes: nada é cobrado. Experimente um destes cartões.',
    es: 'Este servidor es de pruebas: no se cobra nada. Usa una de estas tarjetas.',
    en: 'This is a trial server: nothing is charged. Try one of these cards.',
  },
  CARD_APPROVED: { pt: 'Aprovado', es: 'Aprobada', en: 'Approved' },
  CARD_DECLINED: { pt: 'Recusado', es: 'Rechazada', en: 'Declined' },

  PLOT_HEADING: { pt: 'Comprar terreno', es: 'Comprar terreno', en: 'Buy this plot' },
  PLOT_BLOCK: {
    pt: 'É um quarteirão inteiro, para construir ou dividir: você pode vender até 10 terrenos dele.',
    es: 'Es una manzana entera, para construir o dividir: puedes vender hasta 10 terrenos de ella.',
    en: 'This is a whole block to build on or share out: you can sell up to 10 plots of it.',
  },
  PLOT_BUILDING: {
    pt: 'Mobilie, construa (até 20 andares) e receba quem você quiser.',
    es: 'Amuéblalo, construye (hasta 20 pisos) y recibe a quien quieras.',
    en: 'Furnish it, build on it (up to 20 floors) and have anyone over.',
  },
  PLOT_MISSING: {
    pt: 'Faltam Zintels na sua carteira. Complete com o cartão e o terreno é seu em seguida.',
    es: 'Faltan Zintels en tu billetera. Complétalos con la tarjeta y el terreno será tuyo enseguida.',
    en: 'Your wallet is a little short. Top it up with your card and the plot is yours right after.',
  },
  PLOT_ENTER: { pt: 'Entrar', es: 'Entrar', en: 'Go there' },
});

/**
 * Adds to the interface in `texts/keys` by declaration merging, which has no effect at run time:
 * the words themselves arrive through `addTexts`.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    /**
     * Taken from `texts` itself, so a new or renamed key reaches the type without a second edit.
     * The property has a name of its own beside `payments`, since two merged declarations can't
     * give one property different types.
     */
    wallet: typeof texts;
  }
}
