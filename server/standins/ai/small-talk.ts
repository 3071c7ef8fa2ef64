/*
 * Holds the patterns and ready-made lines that `answerAs` in `mind.ts` falls back on when the
 * character's record has no fitting answer. A question is tried against `turns` after the record,
 * the clock, sums and requests for more; if nothing fits, `lost` offers a topic not yet told, and
 * `silent` ends it when none is left. Placeholders are filled by plain string replacement, which
 * changes the first occurrence only, so a line can use each placeholder once.
 */
import type { Language } from '../../../src/model/user';

/** What is said about nothing in particular. `{name}` is the character, `{you}` the user, if they have said who they are. */
interface Turn {
  /**
   * Tested against the question in small letters, without accents or apostrophes, so a pattern
   * must be written that way: "How's it going" arrives as "hows it going", "mañana" as "manana".
   * Leave out the `g` flag, with which `test` would remember its position between questions.
   */
  when: RegExp;
  /**
   * The number of answers given so far picks the line, modulo the length of the list: with two
   * lines, 0 answers give the first and 3 give the second. Each list needs at least one line, or
   * there is no text to fill.
   */
  says: Record<Language, readonly string[]>;
}

/**
 * The first match wins, so order matters. The greeting stands last, and only matches at the start
 * of a question, so that "hi, tell me a joke" gets a joke and not just a hello. In these lines
 * `{you}` becomes a comma and the name, or nothing while the name is unknown; hence no space
 * before it.
 */
export const turns: readonly Turn[] = [
  {
    when: /\b(quem (e|es) voce|seu nome|como (voce )?se chama|quien eres|tu nombre|como te llamas|who are you|your name)\b/,
    says: {
      pt: [
        '{name}. E você, como se chama?',
        'Me chamam de {name}. De outras coisas também, mas essas eu finjo que não ouço.',
      ],
      es: [
        '{name}. ¿Y tú, cómo te llamas?',
        'Me dicen {name}. También otras cosas, pero esas no las contesto.',
      ],
      en: [
        '{name}. And you are?',
        'They call me {name}. They call me other things too, but I only answer to this one.',
      ],
    },
  },
  {
    when: /\b(robo|robot|inteligencia artificial|maquina|humano|humana|machine|human|are you real|chatbot)\b/,
    says: {
      pt: ['Sou feito do que sei e do que você pergunta. Mais ou menos como todo mundo.'],
      es: ['Estoy hecho de lo que sé y de lo que me preguntas. Más o menos como todos.'],
      en: ['I’m made of what I know and what you ask. Much like everybody, really.'],
    },
  },
  {
    when: /\b(tudo bem|como (voce )?(vai|esta)|como estas|que tal|how are you|how is it going|hows it going)\b/,
    says: {
      pt: ['Melhor agora que tem com quem conversar. E você?', 'Vou indo, devagar e sempre.'],
      es: ['Mejor ahora que hay con quién hablar. ¿Y tú?', 'Ahí vamos, sin prisa.'],
      en: ['Better, now there’s somebody to talk to. You?', 'Can’t complain. I tried, nobody came.'],
    },
  },
  {
    when: /\b(piada|chiste|joke|me faz rir|make me laugh|hazme reir)\b/,
    says: {
      pt: [
        'Por que o relógio da praça nunca se atrasa? Porque parou.',
        'Um pombo entra no café. O garçom: “De novo?” O pombo: “Pru.”',
      ],
      es: [
        '¿Por qué el reloj de la plaza nunca se atrasa? Porque está parado.',
        'Entra una paloma al café. El mozo: «¿Lo de siempre?» La paloma: «Migas, gracias».',
      ],
      en: [
        'Why is the clock on the square never late? It stopped.',
        'A pigeon walks into the café. “The usual?” “Crumbs, please.”',
      ],
    },
  },
  {
    when: /\b(obrigad[oa]|valeu|gracias|thanks|thank you|cheers)\b/,
    says: {
      pt: ['Por nada{you}. Volta quando quiser.', 'Imagina{you}!'],
      es: ['De nada{you}. Vuelve cuando quieras.', 'Para eso estamos{you}.'],
      en: ['Any time{you}.', 'Don’t mention it{you}. Or do, I like it.'],
    },
  },
  {
    when: /\b(tchau|ate (logo|mais|amanha)|adeus|adios|hasta (luego|manana|pronto)|chau|bye|goodbye|see you)\b/,
    says: {
      pt: ['Até mais{you}! Vai pela sombra.'],
      es: ['¡Hasta luego{you}! Ve por la sombra.'],
      en: ['See you{you}! Take the sunny side.'],
    },
  },
  {
    when: /^\W*(oi|ola|bom dia|boa (tarde|noite)|e ai|hola|buen(os|as) (dias|tardes|noches)|hi|hello|hey|good (morning|afternoon|evening))\b/,
    says: {
      pt: ['Oi{you}! Pergunta à vontade.', 'Olá{you}! Senta, que a conversa é de graça.'],
      es: ['¡Hola{you}! Pregunta lo que quieras.', '¡Buenas{you}! Siéntate, que charlar no cuesta.'],
      en: ['Hello{you}! Ask away.', 'Hi there{you}! Talk is free, and so am I.'],
    },
  },
];

/** Nothing was understood: a way on, about `{topic}`. */
export const lost: Record<Language, readonly string[]> = {
  pt: [
    'Isso eu não sei. Mas me pergunta: “{topic}”',
    'Essa me pegou{you}. De outra coisa eu entendo: “{topic}”',
    'Hum. Se eu inventasse, você ia perceber. Que tal: “{topic}”',
  ],
  es: [
    'Eso no lo sé. Pero pregúntame: «{topic}»',
    'Ahí me agarraste{you}. De otra cosa sí entiendo: «{topic}»',
    'Mmm. Si me lo inventara, se notaría. ¿Y si me preguntas: «{topic}»?',
  ],
  en: [
    'That one I don’t know. But ask me this: “{topic}”',
    'You’ve got me there{you}. Try me on something else: “{topic}”',
    'Hm. I could make it up, but you’d notice. How about: “{topic}”',
  ],
};

/**
 * Also the answer of a character without a record, whose list of topics is empty. It is returned
 * as it stands, so a placeholder in it would be shown to the user.
 */
export const silent: Record<Language, string> = {
  pt: 'Disso eu não sei, e você já sabe tudo o que eu sei.',
  es: 'Eso no lo sé, y lo que sé ya te lo conté.',
  en: 'That I don’t know, and you’ve heard everything I do.',
};

/**
 * Here `{you}` is the bare name with a capital, not the comma and name of the other lines, so the
 * comma is written out: "me chamo ana" gives "Prazer, Ana."
 */
export const met: Record<Language, string> = {
  pt: 'Prazer, {you}. Vou lembrar.',
  es: 'Un gusto, {you}. No se me olvida.',
  en: 'Nice to meet you, {you}. I’ll remember.',
};

/**
 * `{time}` is hours and minutes in the style of the language, in the time zone of the process.
 */
export const clock: Record<Language, string> = {
  pt: 'São {time}. Pelo menos no meu relógio.',
  es: 'Son las {time}. Al menos en mi reloj.',
  en: 'It’s {time}. By my watch, anyway.',
};

/**
 * `{result}` has at most two decimals, written as the language does: 7/2 gives "3,5" in Portuguese
 * and "3.5" in English. A division by zero never gets here.
 */
export const sum: Record<Language, string> = {
  pt: '{result}. Contei nos dedos, duas vezes.',
  es: '{result}. Conté con los dedos, dos veces.',
  en: '{result}. I counted on my fingers, twice.',
};
