import { addTexts } from './dictionary';

/** What doors ask. */
export default addTexts({
  DOOR_BEAN_0: { pt: 'Uma porta', es: 'Una puerta', en: 'A door' },
  DOOR_BEAN_1: { pt: 'A sala está cheia', es: 'La sala está llena', en: 'The room is full' },
  DOOR_BEAN_3: {
    pt: 'Espere alguém sair e tente de novo.',
    es: 'Espera a que alguien salga e inténtalo de nuevo.',
    en: 'Wait for someone to leave, then try again.',
  },
  DOOR_IS_LOCKED: {
    pt: 'A porta está trancada',
    es: 'La puerta está cerrada con llave',
    en: 'The door is locked',
  },
  DOOR_NEEDS_KEY: {
    pt: 'Você precisa da chave para entrar.',
    es: 'Necesitas la llave para entrar.',
    en: 'You need the key to get in.',
  },
  DOOR_BEAN_6: {
    pt: 'Quer passar para o outro lado?',
    es: '¿Quieres pasar al otro lado?',
    en: 'Go through to the other side?',
  },
  DOOR_BEAN_7: { pt: 'Passar', es: 'Pasar', en: 'Go through' },
  DOOR_BEAN_9: {
    pt: 'Coloque a porta numa sala para poder usar.',
    es: 'Coloca la puerta en una sala para poder usarla.',
    en: 'Place the door in a room to use it.',
  },
  DOOR_ASKS_PASSWORD: {
    pt: 'Esta porta pede uma senha',
    es: 'Esta puerta pide una contraseña',
    en: 'This door asks for a password',
  },
  DOOR_ITS_PASSWORD: { pt: 'Senha da porta', es: 'Contraseña de la puerta', en: 'Door password' },
  DOOR_PASSWORD_WRONG: { pt: 'Senha errada', es: 'Contraseña incorrecta', en: 'Wrong password' },
  DOOR_TRY_LATER: {
    pt: 'Senhas erradas demais. Tente daqui a alguns minutos.',
    es: 'Demasiadas contraseñas incorrectas. Inténtalo en unos minutos.',
    en: 'Too many wrong passwords. Try again in a few minutes.',
  },
  DOOR_NOT_YET: {
    pt: 'Ainda não dá para passar',
    es: 'Todavía no puedes pasar',
    en: 'You can’t go through yet',
  },
  DOOR_QUEST_FIRST: {
    pt: 'Termine antes a missão desta porta.',
    es: 'Termina antes la misión de esta puerta.',
    en: 'Finish this door’s quest first.',
  },
  DOOR_LEADS_NOWHERE: {
    pt: 'Esta porta não leva a lugar nenhum.',
    es: 'Esta puerta no lleva a ninguna parte.',
    en: 'This door leads nowhere.',
  },
  DOOR_ACCOUNT: {
    pt: 'Esta porta se abre para quem tem conta. Criar uma leva um minuto, e você continua daqui.',
    es: 'Esta puerta se abre a quien tiene cuenta. Crear una lleva un minuto, y sigues desde aquí.',
    en: 'This door opens for people with an account. Making one takes a minute, and you go on from here.',
  },
  DOOR_LOCK: { pt: 'Trancar', es: 'Cerrar con llave', en: 'Lock' },
  DOOR_UNLOCK: { pt: 'Destrancar', es: 'Abrir la cerradura', en: 'Unlock' },
  DOOR_STUCK: {
    pt: 'A fechadura não girou. Tente de novo.',
    es: 'La cerradura no giró. Inténtalo de nuevo.',
    en: 'The lock didn’t turn. Try again.',
  },
  DOOR_ONLY_WITH_KEY: {
    pt: 'Só entra quem tiver a chave.',
    es: 'Solo entrará quien tenga la llave.',
    en: 'Only people with the key will get in.',
  },
  DOOR_FOR_EVERYBODY: {
    pt: 'Qualquer pessoa vai poder entrar.',
    es: 'Cualquiera podrá entrar.',
    en: 'Anyone will be able to get in.',
  },
});
