/*
 * Registers the texts of the presence screen, in Portuguese, Spanish and English, with the shared
 * dictionary. That happens as a side effect of loading the module, which is why the screen imports
 * it without taking a name from it. The messages for dates that can't be read or are out of order
 * are here too. PRESENCE_END says "until before" because the end day is not counted.
 */
import { addTexts } from '../../texts/dictionary';

/** Who was in the company's rooms. */
export const texts = addTexts({
  PRESENCE_TITLE: { pt: 'Presença na Sala', es: 'Presencia en la sala', en: 'Presence in the room' },
  PRESENCE_DAYS: { pt: 'Dias', es: 'Días', en: 'Days' },
  PRESENCE_HOURS: { pt: 'Horas', es: 'Horas', en: 'Hours' },
  PRESENCE_ROOM: { pt: 'Sala', es: 'Sala', en: 'Room' },
  PRESENCE_WORKERS: { pt: 'Equipe', es: 'Equipo', en: 'Team' },
  PRESENCE_VISITORS: { pt: 'Visitantes', es: 'Visitantes', en: 'Visitors' },
  PRESENCE_VISITOR: { pt: 'Visitante', es: 'Visitante', en: 'Visitor' },
  PRESENCE_CAME: { pt: 'Quem veio', es: 'Quién vino', en: 'Who came' },
  /** Both stand after a number. */
  PRESENCE_PERSON: { pt: 'pessoa', es: 'persona', en: 'person' },
  PRESENCE_PEOPLE: { pt: 'pessoas', es: 'personas', en: 'people' },
  PRESENCE_START: { pt: 'De', es: 'Desde', en: 'From' },
  PRESENCE_END: { pt: 'Até antes de', es: 'Hasta antes de', en: 'Until before' },
  PRESENCE_SHOW: { pt: 'Mostrar', es: 'Mostrar', en: 'Show' },
  PRESENCE_HINT: {
    pt: 'Arraste sobre alguns dias para vê-los de perto.',
    es: 'Arrastra sobre algunos días para verlos de cerca.',
    en: 'Drag across a few days to look closer.',
  },
  PRESENCE_ALL: { pt: 'Mostrar todos os dias', es: 'Mostrar todos los días', en: 'Show all days' },
  PRESENCE_NOBODY: {
    pt: 'Ninguém esteve aqui ainda',
    es: 'Aún no ha venido nadie',
    en: 'Nobody has been here yet',
  },
  PRESENCE_REFUSED: {
    pt: 'Só quem administra a sala vê quem esteve nela.',
    es: 'Solo quien administra la sala ve quién estuvo en ella.',
    en: 'Only those who run the room see who was in it.',
  },
  DATE_PICK: { pt: 'Escolher no calendário', es: 'Elegir en el calendario', en: 'Pick from the calendar' },
  DATE_WRONG: { pt: 'Escreva dia/mês/ano.', es: 'Escribe día/mes/año.', en: 'Enter day/month/year.' },
  DATE_TIME_WRONG: {
    pt: 'Escreva dia/mês/ano e a hora, como 5/03/2027 19:00.',
    es: 'Escribe día/mes/año y la hora, como 5/03/2027 19:00.',
    en: 'Enter day/month/year and the time, like 5/03/2027 19:00.',
  },
  DATE_BEFORE: {
    pt: 'O fim vem depois do começo.',
    es: 'El final viene después del comienzo.',
    en: 'The end has to come after the start.',
  },
});

/**
 * Merges into the interface declared in the keys module and leaves nothing behind at run time. The
 * path has to lead to that very module, or the compiler can't merge the two.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    /**
     * The type is taken from the object above, so a new text there needs no change here. The
     * property name has to differ from those other features add to the interface.
     */
    officePresence: typeof texts;
  }
}
