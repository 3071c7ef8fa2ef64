/*
 * Registers the wording of quests and characters in Portuguese, Spanish and English, and publishes
 * its type to the typed text keys. The code that tells quest news imports this module for its side
 * effect, so the entries are registered before it asks for any of them by key. Words in braces are
 * placeholders: `fill` replaces those it is given and turns a name without a value into nothing. A
 * placeholder therefore has to be spelled the same in all three languages and in the code that
 * supplies its value.
 */
import { addTexts } from '../../texts/dictionary';

/** What quests and characters tell the user. */
export const texts = addTexts({
  QUEST_CHECK: { pt: 'Conferir', es: 'Comprobar', en: 'Check' },
  QUEST_NEW: { pt: 'Nova missão', es: 'Nueva misión', en: 'New quest' },
  QUEST_NEXT: { pt: 'Próximo passo', es: 'Siguiente paso', en: 'Next step' },
  QUEST_DONE: { pt: 'Feito', es: 'Hecho', en: 'Done' },
  QUEST_FINISHED: { pt: 'Missão cumprida!', es: '¡Misión cumplida!', en: 'Quest complete!' },
  QUEST_FINISHED_TEXT: {
    pt: 'Você terminou “{name}”.',
    es: 'Terminaste «{name}».',
    en: 'You’ve finished “{name}”.',
  },
  QUEST_AGAIN: { pt: 'Começar de novo', es: 'Empezar de nuevo', en: 'Start over' },
  QUEST_AGAIN_TEXT: {
    pt: 'O que você já fez nesta missão volta ao começo.',
    es: 'Lo que ya hiciste en esta misión vuelve al principio.',
    en: 'What you’ve done for this quest goes back to the beginning.',
  },
  QUEST_GOT: { pt: 'Você ganhou', es: 'Recibiste', en: 'You got' },
  QUEST_POINTS: { pt: '{mine} de {all} pontos', es: '{mine} de {all} puntos', en: '{mine} of {all} points' },
  QUEST_TICKS: { pt: 'Faltam escolhas', es: 'Revisa tus respuestas', en: 'Check your choices' },
  QUEST_TICKS_TEXT: {
    pt: 'Itens a marcar na lista: {count}.',
    es: 'Marca {count} de la lista.',
    en: 'Things to tick on the list: {count}.',
  },
  QUEST_WRONG: {
    pt: 'Quase! Reveja o que marcou e o que deixou em branco.',
    es: '¡Casi! Revisa lo que marcaste y lo que dejaste en blanco.',
    en: 'Close! Look again at what you ticked, and at what you didn’t.',
  },
  QUEST_ANSWERED: { pt: 'Tarefa já foi feita', es: 'La tarea ya está hecha', en: 'Already answered' },
  QUEST_ANSWERED_TEXT: {
    pt: 'Você já respondeu essa questão. Para fins da tarefa, conta a primeira vez que você a fez.',
    es: 'Ya respondiste esta pregunta. Para la tarea cuenta la primera respuesta.',
    en: 'You’ve answered this before. For the task, your first answer counts.',
  },
  QUEST_UNFINISHED: {
    pt: 'O trabalho incompleto',
    es: 'El trabajo está incompleto',
    en: 'Not finished yet',
  },
  QUEST_UNFINISHED_TEXT: {
    pt: "O trabalho '{name}' ainda está incompleto. Termine ele para receber seus pontos.",
    es: 'El trabajo «{name}» todavía está incompleto. Termínalo para recibir tus puntos.',
    en: '“{name}” isn’t finished yet. Finish it to get your points.',
  },
  QUEST_NOT_GIVEN: {
    pt: 'Isto faz parte de uma missão que você ainda não tem.',
    es: 'Esto es parte de una misión que todavía no tienes.',
    en: 'This belongs to a quest you don’t have yet.',
  },
  QUEST_MISSING: {
    pt: 'O que era para estar aqui não existe mais. Avise quem cuida do lugar.',
    es: 'Lo que debía estar aquí ya no existe. Avísale a quien cuida el lugar.',
    en: 'What should be here is gone. Tell whoever runs the place.',
  },
  QUEST_EMPTY: {
    pt: 'O prêmio acabou por enquanto. Volte mais tarde: ele continua sendo seu.',
    es: 'El premio se agotó por ahora. Vuelve más tarde: sigue siendo tuyo.',
    en: 'The reward has run out for now. Come back later: it’s still yours.',
  },
  QUEST_AWAY: {
    pt: 'O prêmio espera por você. Confira sua conexão e tente de novo na sala.',
    es: 'El premio te espera. Revisa tu conexión e inténtalo de nuevo en la sala.',
    en: 'Your reward is waiting. Check your connection and try again in the room.',
  },
  QUEST_KEEP_TITLE: { pt: 'Bom começo!', es: '¡Buen comienzo!', en: 'Good start!' },
  QUEST_KEEP: {
    pt: 'Com uma conta você guarda o que já fez, seu avatar e seus contatos.',
    es: 'Con una cuenta guardas lo que ya hiciste, tu avatar y tus contactos.',
    en: 'An account keeps what you’ve done, your avatar and your contacts.',
  },
  QUEST_ACCOUNT_TITLE: {
    pt: 'Seu prêmio espera por você',
    es: 'Tu premio te espera',
    en: 'Your reward is waiting',
  },
  QUEST_ACCOUNT: {
    pt: 'Crie uma conta para ter uma carteira e receber o que ganhou.',
    es: 'Crea una cuenta para tener una billetera y recibir lo que ganaste.',
    en: 'Create an account: you need a wallet to receive this.',
  },
  NPC_WAIT: { pt: 'Pedido recusado', es: 'Todavía no', en: 'Not yet' },
  NPC_WAIT_TEXT: {
    pt: 'Você já ganhou há pouco. Volte daqui a {time}.',
    es: 'Ya recibiste esto hace poco. Vuelve en {time}.',
    en: 'You’ve had this not long ago. Come back in {time}.',
  },
  NPC_ACCOUNT: {
    pt: 'O que eu dou vai direto para a bolsa, e para isso você precisa de uma conta. Crie a sua e volte: é seu.',
    es: 'Lo que doy va directo al bolso, y para eso necesitas una cuenta. Crea la tuya y vuelve: es tuyo.',
    en: 'What I give goes straight into your bag, and for that you need an account. Make one and come back: it’s yours.',
  },
  NPC_HAD_IT: { pt: 'Você já recebeu este item', es: 'Ya recibiste esto', en: 'You already have this' },
  NPC_HAD_IT_TEXT: {
    pt: 'Você já recebeu este item e não pode receber novamente.',
    es: 'Ya lo recibiste y no puedes recibirlo otra vez.',
    en: 'You’ve been given this before. There’s only one each.',
  },
});

/**
 * This adds to the existing module instead of declaring a new one, because the file has imports of
 * its own and the path leads to a real module. It exists for the type checker alone and leaves
 * nothing at run time. Knowing a key's type is thus not enough: the text itself is there only once
 * `addTexts` above has run, which takes a real import of this module, not an `import type`.
 */
declare module '../../texts/keys' {
  // Interfaces of the same name merge, so this adds one property beside those that other features
  // may declare. The property name has to be unique among them: declaring it twice with different
  // types does not compile.
  interface FeatureTexts {
    /**
     * The type is taken from the object itself, so an entry added above needs no second list here.
     * Keys are also written out as plain strings elsewhere, for example in `REFUSALS`, and
     * renaming an entry means changing those places too.
     */
    questNews: typeof texts;
  }
}
