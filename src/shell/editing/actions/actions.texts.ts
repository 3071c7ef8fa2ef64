/*
 * Adds the words of the action forms to the dictionary, each key with a Portuguese, a Spanish and
 * an English text. This happens when the module loads, so a component that needs the words imports
 * it for that effect alone, as the action editor does. The keys are then looked up as plain
 * strings: the curve's template translates CURVE_ADD, the fields component lists ACTION_FROM and
 * ACTION_TO for the two ends of a range, and the editor puts ACTION_WAITS before the fault it
 * shows in a toast. A key that is renamed here has to be renamed in those places as well.
 */
import { addTexts } from '../../texts/dictionary';

/** What stands in the forms of all actions. The kinds bring their own words with them. */
export const texts = addTexts({
  ACTION_DONE: { pt: 'Pronto', es: 'Listo', en: 'Done' },
  ACTION_WAITS: { pt: 'Ação por terminar', es: 'Acción sin terminar', en: 'Unfinished action' },
  ACTION_SOURCE: { pt: 'Sala de onde vem', es: 'Sala de donde viene', en: 'Room it comes from' },
  ACTION_FROM: { pt: 'de', es: 'de', en: 'from' },
  ACTION_TO: { pt: 'a', es: 'a', en: 'to' },
  ACTION_OWN_MEDIA: { pt: 'Da sala', es: 'De la sala', en: 'From the room' },
  ACTION_SEARCH: { pt: 'Procurar', es: 'Buscar', en: 'Search' },
  ACTION_NOTHING: {
    pt: 'Ainda não há nada aqui.',
    es: 'Aquí todavía no hay nada.',
    en: 'There’s nothing here yet.',
  },
  ACTION_NOT_READ: {
    pt: 'Não conseguimos carregar a lista.',
    es: 'No pudimos cargar la lista.',
    en: 'We couldn’t load the list.',
  },
  ACTION_GONE: {
    pt: 'O que estava escolhido não está nesta lista.',
    es: 'Lo que estaba elegido no está en esta lista.',
    en: 'What was chosen isn’t in this list.',
  },
  ACTION_NO_PLACE: {
    pt: 'Ande um pouco na sala e tente de novo.',
    es: 'Camina un poco por la sala e inténtalo de nuevo.',
    en: 'Walk a few steps in the room, then try again.',
  },
  ACTION_PRESETS: { pt: 'Começar com', es: 'Empezar con', en: 'Start with' },
  ACTION_CLEAR: { pt: 'Ficar sem', es: 'Quedar sin nada', en: 'Choose none' },
  ACTION_NONE: { pt: 'Livre', es: 'Libre', en: 'Any' },
  CURVE_ADD: { pt: 'Mais um ponto', es: 'Un punto más', en: 'Add a point' },
  CURVE_REMOVE: { pt: 'Tirar o ponto', es: 'Quitar el punto', en: 'Remove the point' },
  CURVE_AT: { pt: 'Momento', es: 'Momento', en: 'Moment' },
  CURVE_VALUE: { pt: 'Valor', es: 'Valor', en: 'Value' },
  FRAME: { pt: 'Ponto', es: 'Punto', en: 'Stop' },
  FRAME_ADD: { pt: 'Gravar a pose de agora', es: 'Guardar la pose de ahora', en: 'Record the pose now' },
  FRAME_EMPTY: {
    pt: 'Ponha a coisa onde o caminho começa e grave a pose. Mova a coisa e grave de novo.',
    es: 'Pon la cosa donde empieza el camino y guarda la pose. Muévela y guarda otra vez.',
    en: 'Put the thing where its way begins and record the pose. Move it and record again.',
  },
  FRAME_SHOW: { pt: 'Ver o caminho', es: 'Ver el camino', en: 'Show the way' },
  FRAME_NUMBERS: { pt: 'Em números', es: 'En números', en: 'In numbers' },
  FRAME_AGAIN: {
    pt: 'Trocar pela pose de agora',
    es: 'Cambiar por la pose de ahora',
    en: 'Replace with the pose now',
  },
  FRAME_COPY: { pt: 'Duplicar', es: 'Duplicar', en: 'Duplicate' },
  FRAME_REMOVE: { pt: 'Tirar', es: 'Quitar', en: 'Remove' },
  FRAME_EARLIER: { pt: 'Mais cedo', es: 'Antes', en: 'Earlier' },
  FRAME_NO_ITEM: {
    pt: 'Selecione uma coisa da sala para gravar onde ela está.',
    es: 'Selecciona una cosa de la sala para guardar dónde está.',
    en: 'Select a thing in the room to record where it is.',
  },
});

/**
 * This merges into the interface that the keys module declares and leaves nothing behind at run
 * time: the texts themselves arrive through addTexts above.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    /**
     * The type is taken from the constant, so a key added above is known here without a second
     * list. The property name has to differ from those that other features merge in, or the
     * declarations clash.
     */
    actions: typeof texts;
  }
}
