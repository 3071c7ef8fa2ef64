/*
 * Holds the words of the password reset in Portuguese, Spanish and English. `resetLanguage` turns
 * a header or a `lang` field into a language, and `resetTexts` gives its entry; the link in the
 * mail carries the language on, so that the page speaks as the mail did. `title` is both the
 * mail's subject and the page's title. The hour named in `mail` must agree with the lifetime in
 * `ResetCodes`, while the shortest length comes from the constant that the password check uses.
 * The page puts most of these texts into its HTML unescaped, so `<` or `&` would count as markup.
 */
import { languageOf, type Language } from '../../src/model/user';
import { SHORTEST_PASSWORD } from '../../src/model/user';

/** What the mail about a forgotten password and the page behind its link say. */
const texts = {
  pt: {
    title: 'Nova senha',
    mail: 'Alguém pediu uma nova senha para a sua conta. Abra o endereço abaixo para escolhê-la; ele vale por uma hora. Se não foi você, ignore esta mensagem.',
    choose: 'Escolha a nova senha de',
    password: 'Nova senha',
    again: 'Repita a senha',
    hint: `Pelo menos ${SHORTEST_PASSWORD} caracteres`,
    change: 'Trocar a senha',
    different: 'As duas senhas são diferentes.',
    short: `A senha precisa de pelo menos ${SHORTEST_PASSWORD} caracteres.`,
    done: 'Sua senha foi trocada.',
    enter: 'Entrar',
    expired: 'Este endereço já foi usado ou venceu. Peça outro na página de entrada.',
    back: 'Voltar ao início',
  },
  es: {
    title: 'Nueva contraseña',
    mail: 'Alguien pidió una nueva contraseña para tu cuenta. Abre la dirección de abajo para elegirla; vale por una hora. Si no fuiste tú, ignora este mensaje.',
    choose: 'Elige la nueva contraseña de',
    password: 'Nueva contraseña',
    again: 'Repite la contraseña',
    hint: `Al menos ${SHORTEST_PASSWORD} caracteres`,
    change: 'Cambiar la contraseña',
    different: 'Las dos contraseñas son diferentes.',
    short: `La contraseña necesita al menos ${SHORTEST_PASSWORD} caracteres.`,
    done: 'Tu contraseña ha cambiado.',
    enter: 'Entrar',
    expired: 'Esta dirección ya se usó o venció. Pide otra en la página de entrada.',
    back: 'Volver al inicio',
  },
  en: {
    title: 'New password',
    mail: 'Somebody asked for a new password for your account. Open the address below to choose it; it is valid for one hour. If it wasn’t you, ignore this message.',
    choose: 'Choose the new password for',
    password: 'New password',
    again: 'Repeat the password',
    hint: `At least ${SHORTEST_PASSWORD} characters`,
    change: 'Change password',
    different: 'The two passwords are different.',
    short: `The password needs at least ${SHORTEST_PASSWORD} characters.`,
    done: 'Your password has been changed.',
    enter: 'Log in',
    expired: 'This address has been used or has expired. Ask for another one on the login page.',
    back: 'Back to the start',
  },
};

/** From a language code or a browser's list of them. Who says nothing is spoken to in Portuguese. */
export const resetLanguage = (codes: string | string[] | undefined): Language =>
  languageOf(String(codes ?? 'pt'));

/**
 * A language added to `Language` needs an entry with the same keys, or the mail and the page would
 * lack words.
 */
export const resetTexts = (language: Language) => texts[language];
