import { addTexts } from './dictionary';

/** What doors ask. */
addTexts({
  DOOR_BEAN_0: { pt: 'Uma porta', es: 'Una puerta', en: 'A door' },
  DOOR_BEAN_1: { pt: 'A sala está cheia', es: 'La sala está llena', en: 'The room is full' },
  DOOR_BEAN_3: {
    pt: 'Espere alguém sair e tente de novo.',
    es: 'Espera a que alguien salga e inténtalo de nuevo.',
    en: 'Wait for someone to leave, then try again.',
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
  DOOR_BEAN_14: { pt: 'Sim', es: 'Sí', en: 'Yes' },
});
