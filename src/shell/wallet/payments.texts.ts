/*
 * Hands `addTexts` the words for paying by card and for buying a plot, in Portuguese, Spanish and
 * English. `TopUp` shows `CARD_COMPONENT_11` while it waits, `CARD_COMPONENT_13` when the card was
 * charged but the exchange failed, and `CARD_COMPONENT_14` when a charge fails without a known
 * reason. The last two send the user to the wallet's history before another payment, and a new
 * wording has to keep that. The 10 in `CARD_COMPONENT_10` is typed into the sentence, so it
 * follows no constant.
 */
import { addTexts } from '../texts/dictionary';

/** Buying Zintels by card, and plots on the map. */
export const texts = addTexts({
  CARD_COMPONENT_6: {
    pt: 'Digite o nome como está no cartão.',
    es: 'Escribe el nombre como aparece en la tarjeta.',
    en: 'Enter the name as it’s printed on the card.',
  },
  CARD_COMPONENT_7: {
    pt: 'Digite o número do cartão.',
    es: 'Escribe el número de la tarjeta.',
    en: 'Enter the card number.',
  },
  CARD_COMPONENT_8: {
    pt: 'Digite o código de segurança.',
    es: 'Escribe el código de seguridad.',
    en: 'Enter the security code.',
  },
  CARD_COMPONENT_9: {
    pt: 'Digite a validade do cartão.',
    es: 'Escribe el vencimiento de la tarjeta.',
    en: 'Enter the expiry date.',
  },
  CARD_COMPONENT_10: {
    pt: 'A compra mínima é de 10 Zintels.',
    es: 'La compra mínima es de 10 Zintels.',
    en: 'The smallest purchase is 10 Zintels.',
  },
  CARD_COMPONENT_11: {
    pt: 'O pagamento está sendo feito.',
    es: 'Estamos haciendo el pago.',
    en: 'Your payment is on its way.',
  },
  CARD_COMPONENT_12: {
    pt: 'Os Zintels estão na sua carteira.',
    es: 'Los Zintels están en tu billetera.',
    en: 'The Zintels are in your wallet.',
  },
  CARD_COMPONENT_13: {
    pt: 'O cartão foi cobrado, mas os Zintels ainda não chegaram. Termine a troca no histórico da carteira.',
    es: 'Se hizo el cargo a la tarjeta, pero los Zintels aún no llegaron. Termina el cambio en el historial de la billetera.',
    en: 'Your card was charged, but the Zintels haven’t arrived. Finish the exchange in your wallet’s history.',
  },
  CARD_COMPONENT_14: {
    pt: 'O pagamento não foi concluído. Antes de tentar de novo, veja o histórico da carteira.',
    es: 'El pago no se completó. Antes de intentarlo de nuevo, mira el historial de la billetera.',
    en: 'The payment didn’t go through. Check your wallet’s history before you try again.',
  },
  PURCHASE_NOT_NOW: { pt: 'Agora não', es: 'Ahora no', en: 'Not now' },
  PURCHASE_TERRAIN_MODAL_09: { pt: 'O terreno é seu.', es: 'El terreno es tuyo.', en: 'The plot is yours.' },
  PURCHASE_TERRAIN_MODAL_10: {
    pt: 'A compra não deu certo, e o terreno continua à venda.',
    es: 'La compra no se completó y el terreno sigue en venta.',
    en: 'The purchase didn’t go through. The plot is still for sale.',
  },
});

/**
 * Merges the keys above into the shared interface by their type alone. A key added to `texts` is
 * thus known there without a second list to keep up.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    payments: typeof texts;
  }
}
