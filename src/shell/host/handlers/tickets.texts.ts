/*
 * Registers the wording for entering with a ticket in Portuguese, Spanish and English. The
 * registration runs when the module is loaded, so the ticket handler imports it for that effect
 * alone and then asks for the entries by key. The same object also supplies the type that makes
 * these keys known elsewhere, which keeps the keys and the wording in one place.
 */
import { addTexts } from '../../texts/dictionary';

/** Entering with a ticket that was bought elsewhere. */
export const texts = addTexts({
  TICKET_TITLE: { pt: 'Ticket para entrar', es: 'Entrada', en: 'Your ticket' },
  TICKET_TEXT: {
    pt: 'Digite o número do seu ticket para entrar no evento.',
    es: 'Escribe el número de tu entrada para acceder al evento.',
    en: 'Type the number on your ticket to enter the event.',
  },
  TICKET_NUMBER: { pt: 'Número do ticket', es: 'Número de la entrada', en: 'Ticket number' },
  TICKET_CONFIRM: { pt: 'Confirmar', es: 'Confirmar', en: 'Confirm' },
  TICKET_PROCESSING: { pt: 'Processando', es: 'Procesando', en: 'One moment' },
  TICKET_WAIT: {
    pt: 'Estamos processando seus dados no Sympla. Aguarde...',
    es: 'Estamos comprobando tus datos en Sympla. Espera…',
    en: 'We are checking your ticket with Sympla. Please wait…',
  },
  TICKET_USED: { pt: 'Checkin já realizado', es: 'Entrada ya usada', en: 'Already checked in' },
  TICKET_USED_TEXT: {
    pt: 'Você pode entrar pois você já está autorizado',
    es: 'Puedes entrar: ya tienes autorización',
    en: 'You can go in: you are already on the list',
  },
  TICKET_REFUSED: { pt: 'Erro da autorização', es: 'Entrada no válida', en: 'Ticket not valid' },
  TICKET_REFUSED_TEXT: {
    pt: 'Esse código não foi autorizado para entrar no evento',
    es: 'Ese código no da acceso al evento',
    en: 'That code does not give access to the event',
  },
  TICKET_UNKNOWN_TEXT: {
    pt: 'Esse participante não foi encontrado',
    es: 'No encontramos a ese participante',
    en: 'We could not find that participant',
  },
  TICKET_FAULT_TEXT: {
    pt: 'Ocorreu um erro...fale com os administradores do evento.',
    es: 'Algo salió mal. Habla con quienes organizan el evento.',
    en: 'Something went wrong. Please talk to the people who run the event.',
  },
});

/**
 * Adds to the interface by declaration merging. The keys come from typeof texts, so a new entry
 * above needs no second listing here. The property name has to be the feature's own: merging the
 * same name with another type is a compile error.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    tickets: typeof texts;
  }
}
