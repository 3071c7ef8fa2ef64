/*
 * Adds the quests' texts in Portuguese, Spanish and English to the dictionary as soon as the
 * module is loaded. The quest log and the tracker import it for that effect alone, so their texts
 * are there before they ask for any. Placeholders such as `{now}` and `{all}` are filled by name
 * and have to be spelt alike in all three languages. The QUEST_GONE keys are named in the quest
 * log's `GONE` table, so renaming one means changing both places.
 */
import { addTexts } from '../texts/dictionary';

/** The user's quests. */
export const texts = addTexts({
  QUESTS: { pt: 'Missões', es: 'Misiones', en: 'Quests' },
  QUESTS_EMPTY: { pt: 'Nenhuma missão agora', es: 'Ninguna misión por ahora', en: 'No quests right now' },
  QUESTS_EMPTY_TEXT: {
    pt: 'Converse com quem mora aqui: alguém sempre precisa de ajuda.',
    es: 'Habla con la gente del lugar: siempre hay alguien que necesita ayuda.',
    en: 'Talk to the people who live here: somebody always needs a hand.',
  },
  QUESTS_DONE: { pt: 'Terminadas', es: 'Terminadas', en: 'Finished' },
  QUEST_STEPS: { pt: 'passo {now} de {all}', es: 'paso {now} de {all}', en: 'step {now} of {all}' },
  QUEST_GONE_ROOM: {
    pt: 'O lugar deste passo não existe mais. Ele não pode ser feito.',
    es: 'El lugar de este paso ya no existe. No se puede hacer.',
    en: 'The place for this step is gone, so it can’t be done.',
  },
  QUEST_GONE_CHARACTER: {
    pt: 'Quem esperava por você foi embora. Este passo não pode ser feito.',
    es: 'Quien te esperaba se fue. Este paso no se puede hacer.',
    en: 'Whoever was waiting for you has left, so this step can’t be done.',
  },
  QUEST_GONE_THING: {
    pt: 'Alguém levou o que este passo pede. Ele não pode ser feito por enquanto.',
    es: 'Alguien se llevó lo que pide este paso. Por ahora no se puede hacer.',
    en: 'Somebody has taken what this step needs. It can’t be done for now.',
  },
  QUEST_GONE_CHANCE: {
    pt: 'Aqui vale só a primeira resposta. Comece de novo para tentar outra vez.',
    es: 'Aquí solo vale la primera respuesta. Empieza de nuevo para volver a intentarlo.',
    en: 'Only the first answer counts here. Start over to try again.',
  },
});

/**
 * Taken from the object itself, so a text added above is a known key without a second list to
 * keep.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    quests: typeof texts;
  }
}
