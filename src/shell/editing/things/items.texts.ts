import { addTexts } from '../../texts/dictionary';

/** Things that stand in a room: fixing them in place and picking them up. */
export const texts = addTexts({
  ITEM_EDIT_31: { pt: 'Prender no lugar?', es: '¿Fijarlo en su lugar?', en: 'Fix it in place?' },
  ITEM_EDIT_32: {
    pt: 'Só você e quem cuida da sala vão poder mover.',
    es: 'Solo tú y quien cuida la sala podrán moverlo.',
    en: 'Only you and whoever looks after the room will be able to move it.',
  },
});

declare module '../../texts/keys' {
  interface FeatureTexts {
    items: typeof texts;
  }
}
