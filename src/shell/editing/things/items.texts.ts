import { addTexts } from '../../texts/dictionary';

/** Things that stand in a room: fixing them in place and picking them up. */
export const texts = addTexts({
  ITEM_EDIT_30: {
    pt: 'Guardando a imagem do item…',
    es: 'Guardando la imagen del objeto…',
    en: 'Saving the item’s picture…',
  },
  ITEM_EDIT_31: { pt: 'Prender no lugar?', es: '¿Fijarlo en su lugar?', en: 'Fix it in place?' },
  ITEM_EDIT_32: {
    pt: 'Só você e quem cuida da sala vão poder mover.',
    es: 'Solo tú y quien cuida la sala podrán moverlo.',
    en: 'Only you and whoever looks after the room will be able to move it.',
  },
  ITEM_EDIT_33: { pt: 'Item preso', es: 'Objeto fijado', en: 'Fixed in place' },
  ITEM_EDIT_34: { pt: 'Daqui ele não sai.', es: 'De aquí no se mueve.', en: 'It isn’t going anywhere.' },
  ITEM_EDIT_35: { pt: 'Este item fica aqui', es: 'Este objeto se queda aquí', en: 'This stays here' },
  ITEM_EDIT_36: {
    pt: 'Quem o deixou não quer que ele seja levado.',
    es: 'Quien lo dejó no quiere que se lo lleven.',
    en: 'Whoever left it doesn’t want it taken away.',
  },
  ITEM_EDIT_37: {
    pt: 'O item está na sua bolsa.',
    es: 'El objeto está en tu bolso.',
    en: 'It’s in your bag.',
  },
  ITEM_EDIT_38: { pt: 'Pegando o item', es: 'Tomando el objeto', en: 'Picking it up' },
  ITEM_EDIT_39: { pt: 'Leva alguns segundos.', es: 'Tarda unos segundos.', en: 'It takes a few seconds.' },
  ITEM_EDIT_40: {
    pt: 'O item agora é seu e está na sua bolsa.',
    es: 'El objeto ahora es tuyo y está en tu bolso.',
    en: 'It’s yours now, and it’s in your bag.',
  },
  ITEM_EDIT_41: {
    pt: 'Não conseguimos pegar o item. Ele voltou para o lugar.',
    es: 'No pudimos tomar el objeto. Volvió a su lugar.',
    en: 'We couldn’t pick it up. It’s back where it was.',
  },
});

declare module '../../texts/keys' {
  interface FeatureTexts {
    items: typeof texts;
  }
}
