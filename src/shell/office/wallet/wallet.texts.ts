/*
 * Puts the wording of the wallet, its shop and its transfers into the shared dictionary. Some
 * entries are pieces of a sentence that CompanyWallet joins: SHOP_HOW_MANY, a name and "?" give
 * "How many Zintels do you want to spend on PostIt?", while PASS_HOW_MANY and PASS_TO stand around
 * the name of the goods. Their spaces at the edges are therefore needed, and the closing question
 * mark is left out because the code adds it. SHOP_TEXT states a rate in words, but purchases are
 * worked out from each entry's cost, so a new price needs a new sentence here.
 */
import { addTexts } from '../../texts/dictionary';

/** The company's wallet: its shop, and what it hands to its people. */
export const texts = addTexts({
  GOODS_ZINTEL: { pt: 'Zintels', es: 'Zintels', en: 'Zintels' },
  GOODS_POST_IT: { pt: 'PostIt', es: 'PostIt', en: 'PostIt' },
  GOODS_KEY: { pt: 'Chave', es: 'Llave', en: 'Key' },
  SHOP: { pt: 'Para a equipe', es: 'Para el equipo', en: 'For your team' },
  SHOP_TEXT: {
    pt: 'Um zintel compra dez. Depois é só transferir a quem precisa.',
    es: 'Un zintel compra diez. Después solo hay que transferirlos a quien los necesite.',
    en: 'One Zintel buys ten. Then hand them to whoever needs them.',
  },
  SHOP_HAS: { pt: 'A empresa tem', es: 'La empresa tiene', en: 'The company has' },
  SHOP_AMOUNT: { pt: 'Quantidade', es: 'Cantidad', en: 'Amount' },
  SHOP_BUY: { pt: 'Comprar', es: 'Comprar', en: 'Buy' },
  SHOP_HOW_MANY: {
    pt: 'Quantos zintels você pretende usar para comprar ',
    es: '¿Cuántos zintels quieres usar para comprar ',
    en: 'How many Zintels do you want to spend on ',
  },
  SHOP_NO_NUMBER: {
    pt: 'Precisa ser um número',
    es: 'Tiene que ser un número',
    en: 'This has to be a number',
  },
  SHOP_NEGATIVE: {
    pt: 'Precisa ser um número positivo',
    es: 'Tiene que ser un número positivo',
    en: 'This has to be a positive number',
  },
  SHOP_TOO_FEW: {
    pt: 'Você não tem zintels suficiente. Compre mais',
    es: 'No tienes suficientes zintels. Compra más',
    en: 'You don’t have enough Zintels. Buy more',
  },
  SHOP_WAIT: { pt: 'Aguarde', es: 'Espera', en: 'Please wait' },
  SHOP_BUSY: {
    pt: 'Sua compra está sendo processada. Aguarde.',
    es: 'Estamos procesando tu compra. Espera.',
    en: 'Your purchase is being processed. Please wait.',
  },
  SHOP_DONE: {
    pt: 'Voce adquiriu novos itens para a empresa',
    es: 'Compraste cosas nuevas para la empresa',
    en: 'You’ve bought new things for the company',
  },
  SHOP_FAILED: {
    pt: 'Ouve uma falha na criação do token para sua carteira. Tente de novo',
    es: 'Hubo una falla al crear el token para tu billetera. Inténtalo de nuevo',
    en: 'The token for your wallet couldn’t be made. Please try again',
  },
  PASS_WHAT: {
    pt: 'Selecione o token que você deseja transferir',
    es: 'Elige el token que quieres transferir',
    en: 'Choose the token you want to send',
  },
  PASS_TOKEN: { pt: 'Token', es: 'Token', en: 'Token' },
  PASS_NEXT: { pt: 'Continuar', es: 'Continuar', en: 'Continue' },
  PASS_SEND: { pt: 'Comprar', es: 'Transferir', en: 'Send' },
  PASS_HOW_MANY: { pt: 'Quantos ', es: '¿Cuántos ', en: 'How many ' },
  PASS_TO: {
    pt: ' você pretende transferir para ',
    es: ' quieres transferir a ',
    en: ' do you want to send to ',
  },
  PASS_TOO_FEW: {
    pt: 'Você não tem suficiente para a transferência. Compre mais',
    es: 'No tienes suficiente para la transferencia. Compra más',
    en: 'You don’t have enough to send. Buy more',
  },
  PASS_BUSY: {
    pt: 'Transferência está sendo processada. Aguarde.',
    es: 'La transferencia se está procesando. Espera.',
    en: 'Your transfer is being processed. Please wait.',
  },
  PASS_DONE: {
    pt: 'Voce tranferiu novos itens para o funcionário',
    es: 'Transferiste cosas nuevas al empleado',
    en: 'You’ve sent new things to your colleague',
  },
  PASS_FAILED: {
    pt: 'Ouve uma falha na transferência do token para a carteira. Tente de novo',
    es: 'Hubo una falla al transferir el token a la billetera. Inténtalo de nuevo',
    en: 'The token couldn’t be sent to the wallet. Please try again',
  },
  WALLET_BUSY: { pt: 'Rede congestionada', es: 'Red congestionada', en: 'The network is busy' },
});

/**
 * CompanyWallet and Goods name these texts by TextKey, which comes from the module extended here,
 * so their keys are checked when compiling and not when a dialog opens.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    /**
     * Listed under a name of its own beside the other features' texts. It describes the constant's
     * type only; the texts get into the dictionary through the import of this file, which is why
     * company-wallet.ts and goods.ts import it without taking a name from it.
     */
    officeWallet: typeof texts;
  }
}
