/*
 * Registers the words for a wallet's balance and history in three languages, and adds their keys
 * to the typed texts. The ledger keys are not written out where they are used: `headingOf` joins
 * `LEDGER_` and a transaction's reason, so the ending has to match the reason letter for letter.
 * The exception is the reason `vendor`, which has two headings: an amount of 30 leads to
 * `LEDGER_sold`, one of -30 to `LEDGER_vendor`. Registering happens when this module is loaded,
 * which `wallet-line.ts` brings about by an import without names.
 */
import { addTexts } from '../texts/dictionary';

/** Whose ever wallet it is: its balance, and what its history says. */
export const texts = addTexts({
  WALLET_HISTORY: { pt: 'Histórico', es: 'Historial', en: 'History' },
  WALLET_BALANCE: { pt: 'Você tem', es: 'Tienes', en: 'You have' },
  WALLET_BUY: { pt: 'Comprar Zintels', es: 'Comprar Zintels', en: 'Buy Zintels' },
  WALLET_EMPTY: { pt: 'Nada por aqui ainda', es: 'Aún no hay nada', en: 'Nothing here yet' },
  WALLET_EMPTY_TEXT: {
    pt: 'O que você comprar, vender e ganhar aparece aqui.',
    es: 'Aquí aparecerá lo que compres, vendas y ganes.',
    en: 'What you buy, sell and earn will show up here.',
  },
  WALLET_CONVERT: { pt: 'Receber', es: 'Recibir', en: 'Collect' },
  WALLET_WAITS: {
    pt: 'Pago, mas ainda não recebido',
    es: 'Pagado, pero aún no recibido',
    en: 'Paid, not collected yet',
  },
  WALLET_CONVERTED: {
    pt: 'Sua transação virou zintels',
    es: 'Tu transacción se convirtió en zintels',
    en: 'Your payment is now Zintels',
  },
  LEDGER_start: { pt: 'Boas-vindas', es: 'Bienvenida', en: 'Welcome' },
  LEDGER_card: { pt: 'Compra com cartão', es: 'Compra con tarjeta', en: 'Card payment' },
  LEDGER_vendor: { pt: 'Compra', es: 'Compra', en: 'Bought' },
  LEDGER_sold: { pt: 'Venda', es: 'Venta', en: 'Sold' },
  LEDGER_forSale: { pt: 'Posto à venda', es: 'Puesto en venta', en: 'Put on sale' },
  LEDGER_plot: { pt: 'Terreno', es: 'Terreno', en: 'Plot of land' },
  LEDGER_trade: { pt: 'Troca', es: 'Intercambio', en: 'Trade' },
  LEDGER_gift: { pt: 'Presente', es: 'Regalo', en: 'Gift' },
  LEDGER_reward: { pt: 'Recompensa', es: 'Recompensa', en: 'Reward' },
  LEDGER_craft: { pt: 'Material de trabalho', es: 'Material de trabajo', en: 'Crafting' },
  LEDGER_practice: { pt: 'Prática', es: 'Práctica', en: 'Practice' },
  LEDGER_collect: { pt: 'Encontrado', es: 'Encontrado', en: 'Found' },
  LEDGER_drop: { pt: 'Deixado no chão', es: 'Dejado en el suelo', en: 'Put down' },
  LEDGER_store: { pt: 'Guardado', es: 'Guardado', en: 'Stored' },
  LEDGER_use: { pt: 'Usado', es: 'Usado', en: 'Used up' },
  LEDGER_transfer: { pt: 'Transferência', es: 'Transferencia', en: 'Transfer' },
});

/**
 * This merges into an interface and exists for the type checker alone. Through `typeof`, a key
 * added above is known here without a second list.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    walletLines: typeof texts;
  }
}
