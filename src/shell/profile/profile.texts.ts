/*
 * Hands addTexts() the labels of the form's fields and the messages that its methods show. The
 * numbers in the keys are mere names and have gaps. The form uses 17 and 18 for a missing name or
 * email, 8 and 9 for how sending the wallet's mail went, and 20 and 21 as title and text once
 * somebody is on an event's list.
 */
import { addTexts } from '../texts/dictionary';

/** The profile, the avatar page and the first steps. */
export const texts = addTexts({
  PROFILE_COMPONENT_8: {
    pt: 'Enviamos os dados da carteira para o seu e-mail.',
    es: 'Enviamos los datos de la billetera a tu correo.',
    en: 'We’ve emailed you your wallet’s details.',
  },
  PROFILE_COMPONENT_9: {
    pt: 'Não conseguimos enviar o e-mail. Tente de novo mais tarde.',
    es: 'No pudimos enviar el correo. Inténtalo más tarde.',
    en: 'We couldn’t send the email. Try again later.',
  },
  PROFILE_COMPONENT_11: { pt: 'Nome', es: 'Nombre', en: 'Name' },
  PROFILE_COMPONENT_12: { pt: 'E-mail', es: 'Correo electrónico', en: 'Email' },
  PROFILE_COMPONENT_13: { pt: 'Telefone', es: 'Teléfono', en: 'Phone' },
  PROFILE_COMPONENT_14: { pt: 'Data de nascimento', es: 'Fecha de nacimiento', en: 'Date of birth' },
  PROFILE_COMPONENT_16: { pt: 'Endereço', es: 'Dirección', en: 'Address' },
  PROFILE_COMPONENT_17: { pt: 'Digite seu nome.', es: 'Escribe tu nombre.', en: 'Enter your name.' },
  PROFILE_COMPONENT_18: { pt: 'Digite seu e-mail.', es: 'Escribe tu correo.', en: 'Enter your email.' },
  PROFILE_COMPONENT_20: { pt: 'Você está na lista', es: 'Estás en la lista', en: 'You’re on the list' },
  PROFILE_COMPONENT_21: {
    pt: 'Esperamos você quando o evento começar.',
    es: 'Te esperamos cuando empiece el evento.',
    en: 'See you when the event starts.',
  },
});

/**
 * For the compiler only: it takes the keys from the object above, under a name of their own beside
 * profileModal.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    profile: typeof texts;
  }
}
