/*
 * Registers the words of the shop in three languages when the module is loaded, which is why the
 * shop's other files import it for that effect alone. offer joins a question from a text, the
 * balance and an ending: with 5 it reads "You have 5 Zintels in your wallet. Would you like to buy
 * the book?" The space that closes the first part and the one that opens the second are therefore
 * needed in each language. Slides and drawings share the easel's title and ending, and both share
 * BUY_NO with the calculator. Prices and the pack of 10 are written out, so they must change
 * together with PRICE.
 */
import { addTexts } from '../../texts/dictionary';

/** Post-its and documents for sale. Each question has the user's balance between its two parts. */
export const texts = addTexts({
  DESK_SHOP_WHICH: {
    pt: 'Que item deseja comprar?',
    es: '¿Qué objeto quieres comprar?',
    en: 'What would you like to buy?',
  },
  BUY_POSTIT: { pt: 'Comprar Postits', es: 'Comprar notas', en: 'Buy post-its' },
  BUY_POSTIT_TEXT: {
    pt: 'Os postits servem para você conectar qualquer link externo e compartilhar com pessoas. Cada 10 postits custam 1 Zintel. Você possui ',
    es: 'Las notas llevan cualquier enlace y se comparten con otras personas. Cada 10 notas cuestan 1 Zintel. Tienes ',
    en: 'Post-its carry any link and are shared with others. 10 post-its cost 1 Zintel. You have ',
  },
  BUY_POSTIT_YES: {
    pt: ' zintels em sua wallet. Deseja comprar os 10 postits?',
    es: ' zintels en tu billetera. ¿Quieres comprar las 10 notas?',
    en: ' Zintels in your wallet. Would you like to buy the 10 post-its?',
  },
  BUY_POSTIT_NO: {
    pt: ' zintels em sua wallet. Você deseja comprar mais Zintels?',
    es: ' zintels en tu billetera. ¿Quieres comprar más Zintels?',
    en: ' Zintels in your wallet. Would you like to buy more Zintels?',
  },
  BUY_BOOK: { pt: 'Comprar Livro', es: 'Comprar libro', en: 'Buy a book' },
  BUY_BOOK_TEXT: {
    pt: 'O Livro é um documento de texto preparado para uso. Você pode escrever e compartilhar com pessoas. Cada livro custa 1 Zintel. Você possui ',
    es: 'El libro es un documento de texto listo para usar. Puedes escribir en él y compartirlo. Cada libro cuesta 1 Zintel. Tienes ',
    en: 'The book is a text document, ready to use. You can write in it and share it. A book costs 1 Zintel. You have ',
  },
  BUY_BOOK_YES: {
    pt: ' zintels em sua wallet. Deseja comprar os 1 livro?',
    es: ' zintels en tu billetera. ¿Quieres comprar el libro?',
    en: ' Zintels in your wallet. Would you like to buy the book?',
  },
  BUY_BOOK_NO: {
    pt: ' zintels em sua wallet. Deseja adquirir mais zintels?',
    es: ' zintels en tu billetera. ¿Quieres conseguir más zintels?',
    en: ' Zintels in your wallet. Would you like to get more Zintels?',
  },
  BUY_SHEET: { pt: 'Comprar Calculadora', es: 'Comprar calculadora', en: 'Buy a calculator' },
  BUY_SHEET_TEXT: {
    pt: 'A calculadora é uma planilha preparada para uso. Você pode escrever e compartilhar com pessoas. Cada calculadora custa 1 Zintel. Você possui ',
    es: 'La calculadora es una hoja de cálculo lista para usar. Puedes escribir en ella y compartirla. Cada calculadora cuesta 1 Zintel. Tienes ',
    en: 'The calculator is a sheet, ready to use. You can write in it and share it. A calculator costs 1 Zintel. You have ',
  },
  BUY_SHEET_YES: {
    pt: ' zintels em sua wallet. Deseja comprar os 1 calculadora?',
    es: ' zintels en tu billetera. ¿Quieres comprar la calculadora?',
    en: ' Zintels in your wallet. Would you like to buy the calculator?',
  },
  BUY_EASEL: { pt: 'Comprar Cavalete', es: 'Comprar caballete', en: 'Buy an easel' },
  BUY_SLIDES_TEXT: {
    pt: 'O Cavalete é uma apresentação preparada para uso. Você pode escrever e compartilhar com pessoas. Cada cavalete custa 1 Zintel. Você possui ',
    es: 'El caballete es una presentación lista para usar. Puedes escribir en ella y compartirla. Cada caballete cuesta 1 Zintel. Tienes ',
    en: 'The easel is a presentation, ready to use. You can write on it and share it. An easel costs 1 Zintel. You have ',
  },
  BUY_DRAWING_TEXT: {
    pt: 'O Cavalete é um desenho preparado para uso. Você pode desenhar e compartilhar com pessoas. Cada cavalete custa 1 Zintel. Você possui ',
    es: 'El caballete es un dibujo listo para usar. Puedes dibujar y compartirlo. Cada caballete cuesta 1 Zintel. Tienes ',
    en: 'The easel is a drawing, ready to use. You can draw on it and share it. An easel costs 1 Zintel. You have ',
  },
  BUY_EASEL_YES: {
    pt: ' zintels em sua wallet. Deseja comprar o cavalete?',
    es: ' zintels en tu billetera. ¿Quieres comprar el caballete?',
    en: ' Zintels in your wallet. Would you like to buy the easel?',
  },
  BUY_NO: {
    pt: ' zintels em sua wallet. Deseja comprar ZINTELS?',
    es: ' zintels en tu billetera. ¿Quieres comprar ZINTELS?',
    en: ' Zintels in your wallet. Would you like to buy ZINTELS?',
  },
  BUY_WAIT: { pt: 'Transferindo', es: 'Transfiriendo', en: 'On its way' },
  BUY_BUSY: {
    pt: 'Aguarde enquanto a receita do item esta sendo criada',
    es: 'Espera mientras se crea el objeto',
    en: 'Please wait while it is being made',
  },
  BUY_FAILED: {
    pt: 'Ouve uma falha na criação do token para sua carteira. Tente de novo',
    es: 'No se pudo crear el token para tu billetera. Inténtalo de nuevo',
    en: 'The token for your wallet could not be made. Please try again',
  },
  BOUGHT_PACK: {
    pt: 'Seus items foram criados e estão disponíveis para uso na sua mochila',
    es: 'Tus objetos están listos en tu bolso',
    en: 'They are in your bag, ready to use',
  },
  BOUGHT_ONE: {
    pt: 'Seu item foi criado e está disponível para uso em sua mochila',
    es: 'Tu objeto está listo en tu bolso',
    en: 'It is in your bag, ready to use',
  },
  BOUGHT_BLANK: {
    pt: 'O item está na sua mochila, mas ainda sem documento. Nada mais será cobrado.',
    es: 'El objeto está en tu bolso, pero todavía sin documento. No se te cobrará nada más.',
    en: 'It is in your bag, but there is no document in it yet. You won’t be charged again.',
  },
});

/**
 * Adds to the types of the module with the keys and leaves nothing behind at run time; the
 * registration is done by addTexts above. The path is read relative to this folder and has to lead
 * to the real module, so it must be adapted if either of them moves. Because this file has imports
 * and exports of its own, TypeScript takes the block as an addition to that module and not as a
 * new one.
 */
declare module '../../texts/keys' {
  // Interfaces of the same name are merged, so a feature can bring its own entry without a common
  // list that all of them would have to edit. The name must stay as it is for the merging to work.
  interface FeatureTexts {
    /**
     * The type is taken from the texts themselves: a key added or renamed above is known here
     * without a second entry. The property's name has to be unique among the features, since two
     * entries of one name with different types don't compile.
     */
    deskShop: typeof texts;
  }
}
