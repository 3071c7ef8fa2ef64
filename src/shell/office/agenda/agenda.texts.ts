/*
 * Adds the agenda's words in Portuguese, Spanish and English to the dictionary as soon as the
 * module is loaded, so an import for that effect alone is enough, as in Agenda. The presence texts
 * are imported the same way and load first. The keys ending in speakers, organizers, speaker and
 * organizer are spelt like the lists of events and activities, lower case included. Some texts are
 * only beginnings: NOTICE_ONE ends with a space because notifyUser sets a name and a full stop
 * after it, and without the space the words would run together.
 */
import { addTexts } from '../../texts/dictionary';
import '../presence/presence.texts';

/** The company's agenda and its notices. */
export const texts = addTexts({
  EVENT_ADD: { pt: 'Novo evento', es: 'Evento nuevo', en: 'New event' },
  EVENTS_NOW: { pt: 'Agora', es: 'Ahora', en: 'Now' },
  EVENTS_COMING: { pt: 'Em breve', es: 'Próximamente', en: 'Coming up' },
  EVENTS_PAST: { pt: 'Já foi', es: 'Ya pasó', en: 'Past' },
  EVENTS_EMPTY: { pt: 'Nada marcado', es: 'Nada agendado', en: 'Nothing planned' },
  EVENTS_EMPTY_TEXT: {
    pt: 'Os eventos da empresa aparecem aqui e no celular de quem participa.',
    es: 'Los eventos de la empresa aparecen aquí y en el celular de quienes participan.',
    en: 'The company’s events show up here, and on the phones of those who take part.',
  },
  EVENT_ID: { pt: 'Identificador', es: 'Identificador', en: 'Identifier' },
  EVENT_ID_HINT: {
    pt: 'Fica no endereço do evento e não muda mais.',
    es: 'Queda en la dirección del evento y ya no cambia.',
    en: 'It’s part of the event’s address, and can’t be changed later.',
  },
  EVENT_ID_WRONG: {
    pt: 'Escolha um identificador, sem barra.',
    es: 'Elige un identificador, sin barra.',
    en: 'Choose an identifier without a slash.',
  },
  EVENT_ID_TAKEN: { pt: 'Id utilizado', es: 'Id en uso', en: 'Id already in use' },
  EVENT_ID_TAKEN_TEXT: {
    pt: 'Selecione outro identificador para seu evento',
    es: 'Elige otro identificador para tu evento',
    en: 'Choose another identifier for your event',
  },
  EVENT_NAME: { pt: 'Nome', es: 'Nombre', en: 'Name' },
  EVENT_NAME_MISSING: { pt: 'Dê um nome.', es: 'Ponle un nombre.', en: 'Give it a name.' },
  EVENT_START: { pt: 'Começo', es: 'Comienzo', en: 'Start' },
  EVENT_END: { pt: 'Fim', es: 'Final', en: 'End' },
  EVENT_DESCRIPTION: { pt: 'Descrição', es: 'Descripción', en: 'Description' },
  EVENT_ATTRACTIONS: { pt: 'Atrações', es: 'Atracciones', en: 'Attractions' },
  EVENT_COLOR: { pt: 'Cor', es: 'Color', en: 'Colour' },
  EVENT_SAVED: { pt: 'Evento salvo', es: 'Evento guardado', en: 'Event saved' },
  EVENT_SAVED_TEXT: {
    pt: 'Evento salvo no nosso banco de dados',
    es: 'El evento se guardó en nuestra base de datos',
    en: 'The event has been saved',
  },
  EVENT_GOTO: { pt: 'Abrir o painel', es: 'Abrir el panel', en: 'Open the dashboard' },
  EVENT_BACKGROUND: { pt: 'Imagem de fundo', es: 'Imagen de fondo', en: 'Background picture' },
  EVENT_ICON: { pt: 'Ícone', es: 'Ícono', en: 'Icon' },
  EVENT_PERSON_FOUND: {
    pt: 'O nome da pessoa que você busca é ',
    es: '¿El nombre de la persona que buscas es ',
    en: 'Is the person you’re looking for ',
  },
  EVENT_speakers: { pt: 'Palestrantes', es: 'Ponentes', en: 'Speakers' },
  EVENT_organizers: { pt: 'Organização', es: 'Organización', en: 'Organisers' },
  EVENT_speaker: { pt: 'Palestrantes', es: 'Ponentes', en: 'Speakers' },
  EVENT_organizer: { pt: 'Organização', es: 'Organización', en: 'Organisers' },
  EVENT_CHOOSE_PERSON: { pt: 'Escolher pessoa', es: 'Elegir persona', en: 'Choose somebody' },
  EVENT_PEOPLE_FIRST: {
    pt: 'Adicione primeiro as pessoas ao evento, pelo e-mail.',
    es: 'Agrega primero a las personas al evento, por su correo.',
    en: 'First add people to the event, by their email.',
  },
  EVENT_CHOOSE_ROOM: { pt: 'Escolher sala', es: 'Elegir sala', en: 'Choose a room' },
  EVENT_ROOM_FIRST: { pt: 'Abre primeiro', es: 'Se abre primero', en: 'Opens first' },
  ACTIVITIES: { pt: 'Atividades', es: 'Actividades', en: 'Activities' },
  ACTIVITY: { pt: 'Atividade', es: 'Actividad', en: 'Activity' },
  ACTIVITY_ADD: { pt: 'Nova atividade', es: 'Actividad nueva', en: 'New activity' },
  ACTIVITY_NEXT: {
    pt: 'Salve a atividade para escolher pessoas e salas.',
    es: 'Guarda la actividad para elegir personas y salas.',
    en: 'Save the activity, then choose its people and rooms.',
  },
  ACTIVITY_SAVED: { pt: 'Atividade salva', es: 'Actividad guardada', en: 'Activity saved' },
  NOTICE: { pt: 'Notificação', es: 'Notificación', en: 'Notice' },
  NOTICE_SEND: { pt: 'Avisar', es: 'Avisar', en: 'Notify' },
  NOTICE_ALL: { pt: 'Avisar todos', es: 'Avisar a todos', en: 'Notify everyone' },
  NOTICE_MESSAGE: { pt: 'Mensagem', es: 'Mensaje', en: 'Message' },
  NOTICE_GROUP: {
    pt: 'Escreva uma mensagem para notificar o grupo de usuários',
    es: 'Escribe un mensaje para notificar al grupo de usuarios',
    en: 'Write a message to notify this group',
  },
  NOTICE_ONE: {
    pt: 'Escreva uma mensagem para notificar ',
    es: 'Escribe un mensaje para notificar a ',
    en: 'Write a message to notify ',
  },
  NOTICE_SENT: { pt: 'Aviso enviado', es: 'Aviso enviado', en: 'Notice sent' },
});

/**
 * Merges these keys into the shared FeatureTexts interface, for the type checker only; nothing of
 * it is left at run time. As it takes typeof texts, a key added above joins the type without a
 * second list to keep up to date. The property name has to be this feature's own, because two
 * declarations of one property with different types do not compile. The path must lead to the
 * module of the keys, or there is nothing to merge with.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    officeAgenda: typeof texts;
  }
}
