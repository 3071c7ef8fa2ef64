/*
 * Holds the panels' own phrases in Portuguese, Spanish and English and looks one up by key and
 * language. The `{}` in `heard` is where `Questions` puts the recognised words; it replaces the
 * first one only, so each translation needs exactly one.
 */
import { textsIn } from '../../model/texts/texts-in';

/** What panels say by themselves. */
const WORDS = {
  close: { pt: 'Fechar', es: 'Cerrar', en: 'Close' },
  back: { pt: 'Perguntas anteriores', es: 'Preguntas anteriores', en: 'Earlier questions' },
  more: { pt: 'Mais', es: 'Más', en: 'More' },
  up: { pt: 'Para cima', es: 'Subir', en: 'Scroll up' },
  down: { pt: 'Continuar lendo', es: 'Seguir leyendo', en: 'Read on' },
  speak: { pt: 'Falar', es: 'Hablar', en: 'Speak' },
  listening: {
    pt: 'Estou ouvindo… toque de novo quando terminar',
    es: 'Te escucho… toca de nuevo al terminar',
    en: 'I’m listening… tap again when you are done',
  },
  asks: { pt: 'Pergunte o que quiser…', es: 'Pregunta lo que quieras…', en: 'Ask anything…' },
  send: { pt: 'Perguntar', es: 'Preguntar', en: 'Ask' },
  thinks: { pt: 'Deixe-me pensar…', es: 'Déjame pensar…', en: 'Let me think…' },
  heard: {
    pt: 'Você perguntou: “{}”, certo?',
    es: 'Preguntaste: «{}», ¿verdad?',
    en: 'You asked: “{}”, right?',
  },
  yes: { pt: 'Sim', es: 'Sí', en: 'Yes' },
  no: { pt: 'Não', es: 'No', en: 'No' },
  again: {
    pt: 'Ok. Vamos tentar novamente… o que deseja saber?',
    es: 'Vale. Intentémoslo otra vez… ¿qué quieres saber?',
    en: 'All right. Let’s try again… what would you like to know?',
  },
  deaf: {
    pt: 'Não consegui ouvir você. Pode escrever?',
    es: 'No pude oírte. ¿Puedes escribirlo?',
    en: 'I couldn’t hear you. Could you type it?',
  },
  lost: {
    pt: 'Agora me escapou… pergunta de novo daqui a pouco?',
    es: 'Ahora se me fue… ¿me lo preguntas en un rato?',
    en: 'It slipped my mind… ask me again in a moment?',
  },
  turn: { pt: 'Arraste para girar', es: 'Arrastra para girar', en: 'Drag to turn it' },
  play: { pt: 'Pausar ou continuar', es: 'Pausar o seguir', en: 'Pause or go on' },
} as const;

/**
 * Derived from the table, so a new entry can be asked for at once, and removing or renaming one
 * breaks its callers at compile time.
 */
export type PanelWord = keyof typeof WORDS;

/**
 * The language is passed with each call and not kept, so a caller that changes it gets the other
 * wording from the next call on.
 */
export const panelWord = (word: PanelWord, language: string): string => textsIn(language, WORDS)[word];
