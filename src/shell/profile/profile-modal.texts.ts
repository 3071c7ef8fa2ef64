/*
 * Hands the words of the profile's form and dialog to addTexts(), each in Portuguese, Spanish and
 * English. The form imports this module just for that effect and names the keys in its code, some
 * of them in lists such as its belongings, so a renamed key has to be changed there too.
 * PROFILE_POINTS holds the singular and the plural, parted by a bar. The 100 points are written
 * out in two of the texts, while the form gets the user's points from the server: another reward
 * means changing every language here by hand.
 */
import { addTexts } from '../texts/dictionary';

/** The profile's dialog. */
export const texts = addTexts({
  PROFILE_PHOTO: { pt: 'Trocar a foto', es: 'Cambiar la foto', en: 'Change picture' },
  PROFILE_NO_PHOTO: {
    pt: 'Esta foto não pôde ser usada. Tente outra, em JPG ou PNG.',
    es: 'No se pudo usar esta foto. Prueba con otra, en JPG o PNG.',
    en: 'That picture can’t be used. Try another one, as JPG or PNG.',
  },
  PROFILE_FIGURE: { pt: 'Mudar minha figura', es: 'Cambiar mi figura', en: 'Change my figure' },
  PROFILE_POINTS: { pt: 'ponto|pontos', es: 'punto|puntos', en: 'point|points' },
  PROFILE_OWN_PAGE: {
    pt: 'Abrir em uma página própria',
    es: 'Abrir en una página propia',
    en: 'Open on a page of its own',
  },
  PROFILE_NO_ACCOUNT: {
    pt: 'Aqui ficam os seus dados, assim que você tiver uma conta.',
    es: 'Aquí están tus datos, en cuanto tengas una cuenta.',
    en: 'Your details will be here once you have an account.',
  },
  PROFILE_INCOMPLETE: {
    pt: 'Um perfil completo vale 100 pontos.',
    es: 'Un perfil completo vale 100 puntos.',
    en: 'A complete profile is worth 100 points.',
  },
  PROFILE_POINTS_WON: {
    pt: 'Perfil completo: você ganhou 100 pontos.',
    es: 'Perfil completo: ganaste 100 puntos.',
    en: 'Your profile is complete: you’ve earned 100 points.',
  },
  PROFILE_LOGIN_ADDRESS: {
    pt: 'É só para contato. Para entrar, continue usando',
    es: 'Es solo para contacto. Para entrar, sigue usando',
    en: 'This is for contact only. To log in, keep using',
  },
  PROFILE_BIO: { pt: 'Sobre você', es: 'Sobre ti', en: 'About you' },
  PROFILE_SEX: { pt: 'Sexo', es: 'Sexo', en: 'Sex' },
  PROFILE_WOMAN: { pt: 'Mulher', es: 'Mujer', en: 'Woman' },
  PROFILE_MAN: { pt: 'Homem', es: 'Hombre', en: 'Man' },
  PROFILE_NO_BIRTHDAY: {
    pt: 'Confira a data.',
    es: 'Revisa la fecha.',
    en: 'Check the date.',
  },
  PROFILE_PAGE: { pt: 'Ver a página', es: 'Ver la página', en: 'See the page' },
  PROFILE_COMPLEMENT: { pt: 'Complemento', es: 'Complemento', en: 'Address, second line' },
  PROFILE_PRIVATE: { pt: 'Só você vê.', es: 'Solo tú la ves.', en: 'Only you see this.' },
  PROFILE_BALANCE: { pt: 'Na carteira:', es: 'En la billetera:', en: 'In your wallet:' },
  PROFILE_WALLET_MAIL: {
    pt: 'Receber por e-mail',
    es: 'Recibir por correo',
    en: 'Email me the details',
  },
  /** Before an event's name. */
  PROFILE_TO_EVENT: { pt: 'Participar de', es: 'Participar en', en: 'Take part in' },
  PROFILE_LANGUAGE: { pt: 'Idioma', es: 'Idioma', en: 'Language' },
  PROFILE_SAVED: { pt: 'Salvo', es: 'Guardado', en: 'Saved' },
  PROFILE_NOT_SAVED: {
    pt: 'Não conseguimos salvar. Confira sua conexão e tente de novo.',
    es: 'No pudimos guardar. Revisa tu conexión e inténtalo de nuevo.',
    en: 'We couldn’t save that. Check your connection and try again.',
  },
  PROFILE_BAG: { pt: 'Minhas coisas', es: 'Mis cosas', en: 'My things' },
  PROFILE_SKILLS: { pt: 'Habilidades', es: 'Habilidades', en: 'Skills' },
  PROFILE_BUY: { pt: 'Comprar moedas', es: 'Comprar monedas', en: 'Buy coins' },
  PROFILE_HISTORY: { pt: 'Movimentos', es: 'Movimientos', en: 'Transactions' },
  PROFILE_INVITE: { pt: 'Convidar amigos', es: 'Invitar amigos', en: 'Invite friends' },
  PROFILE_LINK_COPIED: {
    pt: 'O link do convite está copiado.',
    es: 'El enlace de invitación está copiado.',
    en: 'The invitation link is copied.',
  },
});

/**
 * Adds the type of these texts to FeatureTexts, so the compiler learns of a new key from the
 * object above without a second list. Nothing of this exists when the program runs. The member's
 * name has to differ from those that other text modules add, such as profile: the same name with
 * another type doesn't compile.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    profileModal: typeof texts;
  }
}
