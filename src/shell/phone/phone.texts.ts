import { addTexts } from '../texts/dictionary';

/** What the in-world phone asks about people and rooms. Texts that begin with a space follow a name. */
export const texts = addTexts({
  CONTACT_SCREEN_COMPONENT_3: {
    pt: 'Conversar em particular?',
    es: '¿Hablar en privado?',
    en: 'Talk in private?',
  },
  CONTACT_SCREEN_COMPONENT_4: {
    pt: 'Vocês dois saem da conversa em volta e entram numa videochamada.',
    es: 'Ambos saldrán de la conversación y entrarán en una videollamada.',
    en: 'You’ll both leave the conversation around you and join a video call.',
  },
  CONTACT_SCREEN_COMPONENT_5: {
    pt: 'Remover da sala?',
    es: '¿Sacar de la sala?',
    en: 'Remove from the room?',
  },
  /** Before a name and a question mark. */
  CONTACT_SCREEN_COMPONENT_6: {
    pt: 'Quer mesmo remover ',
    es: '¿Seguro que quieres sacar a ',
    en: 'Do you really want to remove ',
  },
  CONTACT_SCREEN_COMPONENT_7: { pt: 'Banir do evento', es: 'Expulsar del evento', en: 'Ban from the event' },
  /** Before a name. */
  CONTACT_SCREEN_COMPONENT_8: {
    pt: 'Não vai mais poder entrar: ',
    es: 'Ya no podrá entrar: ',
    en: 'Won’t be able to come back: ',
  },
  CONTACT_SCREEN_COMPONENT_10: {
    pt: 'Só quem administra o evento pode banir.',
    es: 'Solo quien administra el evento puede expulsar.',
    en: 'Only the event’s administrators can ban people.',
  },
  CONTACT_SCREEN_COMPONENT_13: {
    pt: ' quer falar com você.',
    es: ' quiere hablar contigo.',
    en: ' wants to talk to you.',
  },
  CONTACT_SCREEN_COMPONENT_15: {
    pt: 'Convidar para vir até a sua sala?',
    es: '¿Invitar a venir a tu sala?',
    en: 'Invite them to come to your room?',
  },
  CONTACT_SCREEN_COMPONENT_16: { pt: 'Convite enviado', es: 'Invitación enviada', en: 'Invitation sent' },
  CONTACT_SCREEN_COMPONENT_17: {
    pt: ' recebeu seu convite para vir até aqui.',
    es: ' recibió tu invitación para venir aquí.',
    en: ' has been asked to come here.',
  },
  CONTACT_SCREEN_COMPONENT_18: {
    pt: 'Convite para outra sala',
    es: 'Invitación a otra sala',
    en: 'Invitation to another room',
  },
  CONTACT_SCREEN_COMPONENT_19: {
    pt: ' chama você para a sala onde está.',
    es: ' te invita a la sala donde está.',
    en: ' is inviting you over.',
  },
  CONTACT_SCREEN_COMPONENT_20: {
    pt: ' recebeu seu convite para conversar.',
    es: ' recibió tu invitación para hablar.',
    en: ' has been asked to talk.',
  },
  CONTACT_SCREEN_COMPONENT_21: {
    pt: 'Conversa particular',
    es: 'Conversación privada',
    en: 'Private conversation',
  },
  CONTACT_SCREEN_COMPONENT_22: {
    pt: ' quer conversar com você numa videochamada.',
    es: ' quiere hablar contigo en una videollamada.',
    en: ' would like to talk to you on a video call.',
  },
  CONTACT_SCREEN_COMPONENT_23: {
    pt: 'Você saiu da sala',
    es: 'Saliste de la sala',
    en: 'You’ve left the room',
  },
  CONTACT_SCREEN_COMPONENT_24: {
    pt: ' removeu você da sala.',
    es: ' te sacó de la sala.',
    en: ' removed you from the room.',
  },
  CONTACT_SCREEN_COMPONENT_25: {
    pt: 'Você não pode mais entrar',
    es: 'Ya no puedes entrar',
    en: 'You can’t come back',
  },
  CONTACT_SCREEN_COMPONENT_26: {
    pt: ' baniu você do evento.',
    es: ' te expulsó del evento.',
    en: ' has banned you from the event.',
  },

  FAVORITE_ROOM_SCREEN_6: {
    pt: 'Já está nos favoritos',
    es: 'Ya está en favoritos',
    en: 'Already a favourite',
  },
  FAVORITE_ROOM_SCREEN_7: {
    pt: 'Esta sala está na sua lista.',
    es: 'Esta sala está en tu lista.',
    en: 'This room is on your list.',
  },
  FAVORITE_ROOM_SCREEN_8: { pt: 'Você está aqui', es: 'Estás aquí', en: 'You’re here' },
  FAVORITE_ROOM_SCREEN_9: {
    pt: 'Esta é a sala em que você está agora.',
    es: 'Esta es la sala en la que estás ahora.',
    en: 'This is the room you’re in.',
  },
  FAVORITE_ROOM_SCREEN_10: {
    pt: 'Quer ir para esta sala?',
    es: '¿Quieres ir a esta sala?',
    en: 'Go to this room?',
  },
  FAVORITE_ROOM_SCREEN_11: {
    pt: 'Tirar dos favoritos?',
    es: '¿Quitar de favoritos?',
    en: 'Remove from favourites?',
  },
  FAVORITE_ROOM_SCREEN_12: {
    pt: 'A sala continua existindo, só sai da sua lista.',
    es: 'La sala sigue existiendo, solo sale de tu lista.',
    en: 'The room stays; it just leaves your list.',
  },
  FAVORITE_ROOM_SCREEN_13: { pt: 'Mudar o nome', es: 'Cambiar el nombre', en: 'Rename' },
  FAVORITE_ROOM_SCREEN_14: {
    pt: 'Só você vê este nome.',
    es: 'Solo tú ves este nombre.',
    en: 'Only you see this name.',
  },
  FAVORITE_ROOM_SCREEN_15: { pt: 'A sala está cheia', es: 'La sala está llena', en: 'The room is full' },
  FAVORITE_ROOM_SCREEN_16: {
    pt: 'Tente de novo daqui a pouco.',
    es: 'Inténtalo de nuevo en un rato.',
    en: 'Try again in a little while.',
  },
  /** Before and after how many people are there. */
  FAVORITE_ROOM_SCREEN_17: {
    pt: 'Pessoas na sala: ',
    es: 'Personas en la sala: ',
    en: 'People in the room: ',
  },
  FAVORITE_ROOM_SCREEN_18: { pt: '. Quer entrar?', es: '. ¿Quieres entrar?', en: '. Go in?' },
});

declare module '../texts/keys' {
  interface FeatureTexts {
    phone: typeof texts;
  }
}
