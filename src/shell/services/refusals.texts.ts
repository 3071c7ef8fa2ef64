/*
 * Registers the wording of refusals in three languages and turns a caught error into one of these
 * texts. `refusalText` asks `reasonOf` for the server's reason first; failing that it uses the
 * caller's own key, then the HTTP status, then a search for a permission error, and at last the
 * unknown text. The reason's name is joined to `REFUSED_` to form the key, so a key and its reason
 * have to be renamed together.
 */
import { CallRefused } from '../../backend/call';
import { refusals, type Refused } from '../../model/refusals';
import '../kit/kit.texts';
import { addTexts } from '../texts/dictionary';
import type { TextKey } from '../texts/keys';
import type { Page } from './page';

/** Why something did not change hands. */
export const texts = addTexts({
  REFUSED_notEnough: {
    pt: 'Você não tem saldo para isso.',
    es: 'No tienes saldo suficiente.',
    en: 'You don’t have enough for this.',
  },
  REFUSED_gone: {
    pt: 'Alguém acabou de pegar.',
    es: 'Alguien acaba de llevárselo.',
    en: 'Somebody else has just taken it.',
  },
  REFUSED_soldOut: {
    pt: 'Não sobrou essa quantidade.',
    es: 'Ya no quedan tantos.',
    en: 'There aren’t that many left.',
  },
  REFUSED_newPrice: {
    pt: 'O preço mudou enquanto você olhava. Confira o novo antes de comprar.',
    es: 'El precio cambió mientras mirabas. Revisa el nuevo antes de comprar.',
    en: 'The price changed while you were looking. Check the new one before you buy.',
  },
  REFUSED_newRecipe: {
    pt: 'A receita mudou enquanto você olhava. Confira o que ela pede agora.',
    es: 'La receta cambió mientras mirabas. Revisa qué pide ahora.',
    en: 'The recipe changed while you were looking. Check what it takes now.',
  },
  REFUSED_wrongAmount: {
    pt: 'Essa quantidade não vale. Escreva um número maior que zero.',
    es: 'Esa cantidad no sirve. Escribe un número mayor que cero.',
    en: 'That amount won’t do. Enter a number above zero.',
  },
  REFUSED_tooMuch: {
    pt: 'Não cabe tanto numa carteira.',
    es: 'No cabe tanto en una billetera.',
    en: 'A wallet can’t hold that much.',
  },
  REFUSED_notYours: {
    pt: 'Isso é de outra pessoa.',
    es: 'Esto es de otra persona.',
    en: 'This belongs to somebody else.',
  },
  REFUSED_worn: {
    pt: 'Você está usando. Tire primeiro.',
    es: 'Lo llevas puesto. Quítatelo primero.',
    en: 'You’re wearing it. Take it off first.',
  },
  REFUSED_unique: {
    pt: 'Só existe um, e ele fica onde está.',
    es: 'Solo hay uno, y se queda donde está.',
    en: 'There’s only one, and it stays where it is.',
  },
  REFUSED_full: {
    pt: 'Não cabe mais nada aqui.',
    es: 'Aquí no cabe nada más.',
    en: 'There’s no room left here.',
  },
  REFUSED_taken: { pt: 'Isso já tem dono.', es: 'Esto ya tiene dueño.', en: 'This already has an owner.' },
  REFUSED_declined: {
    pt: 'O cartão foi recusado. Nada foi cobrado.',
    es: 'La tarjeta fue rechazada. No se hizo ningún cargo.',
    en: 'The card was declined. Nothing was charged.',
  },
  REFUSED_otherRequest: {
    pt: 'Este pedido já foi usado. Tente de novo.',
    es: 'Este pedido ya se usó. Inténtalo de nuevo.',
    en: 'This request was already used. Please try again.',
  },
  REFUSED_away: {
    pt: 'Para isso você precisa estar na sala. Confira sua conexão e tente de novo.',
    es: 'Para eso tienes que estar en la sala. Revisa tu conexión e inténtalo de nuevo.',
    en: 'You have to be in the room for this. Check your connection and try again.',
  },
  REFUSED_changed: {
    pt: 'Isso mudou desde que foi oferecido. Peça uma oferta nova.',
    es: 'Esto cambió desde que te lo ofrecieron. Pide una oferta nueva.',
    en: 'This has changed since it was offered. Ask for a new offer.',
  },
  REFUSED_noRoom: {
    pt: 'O servidor está sem espaço e não consegue guardar nada agora. Tente mais tarde.',
    es: 'El servidor se quedó sin espacio y ahora no puede guardar nada. Inténtalo más tarde.',
    en: 'The server has run out of space and can’t save anything now. Please try again later.',
  },
  REFUSED_tooOften: {
    pt: 'Foram muitas vezes seguidas. Espere um minuto.',
    es: 'Fueron muchas veces seguidas. Espera un minuto.',
    en: 'That was a lot at once. Wait a minute.',
  },
  REFUSED_outdated: {
    pt: 'Saiu uma versão nova da plataforma. Recarregue a página e tente de novo.',
    es: 'Hay una versión nueva de la plataforma. Recarga la página e inténtalo de nuevo.',
    en: 'There is a new version of the platform. Reload the page and try again.',
  },
  REFUSED_notAllowed: {
    pt: 'Você não tem permissão para mudar isso. Nada foi alterado.',
    es: 'No tienes permiso para cambiar esto. No se modificó nada.',
    en: 'You’re not allowed to change this. Nothing was changed.',
  },
  REFUSED_missing: {
    pt: 'Isso não existe mais.',
    es: 'Esto ya no existe.',
    en: 'This no longer exists.',
  },
  REFUSED_unknown: {
    pt: 'Não deu para falar com o servidor. Tente de novo.',
    es: 'No pudimos comunicarnos con el servidor. Inténtalo de nuevo.',
    en: 'We couldn’t reach the server. Please try again.',
  },
});

/**
 * Adds the type of these texts to the shared interface by declaration merging. It exists for the
 * type checker only; the texts themselves are registered by the `addTexts` call above.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    refusals: typeof texts;
  }
}

/**
 * What a failed call or save is called in the reader's language. A screen with words of its own for it has them said where
 * the server gives no reason.
 */
export function refusalText(error: unknown, { text }: Pick<Page, 'text'>, otherwise?: TextKey): string {
  // Undefined both when the error gives no reason and when it gives one that `refusals` doesn't
  // list.
  const reason = reasonOf(error);
  // The caller's words come before the status: a 403 without a reason reads as `otherwise` where
  // one is passed, and as `REFUSED_notAllowed` where none is.
  if (!reason && otherwise) return text(otherwise);
  // The first answer wins. A `CallRefused` with 429 and no reason gives `REFUSED_tooOften`; an
  // error whose code is `permission-denied` has no status here and gives `REFUSED_notAllowed`; a
  // failed fetch matches nothing and gives `REFUSED_unknown`.
  return text(`REFUSED_${reason ?? byStatus(error) ?? (isForbidden(error) ? 'notAllowed' : 'unknown')}`);
}

/** The server was there, and said no. */
const STATUSES = { 401: 'notAllowed', 403: 'notAllowed', 404: 'missing', 429: 'tooOften' } as const;

/**
 * Undefined for other kinds of error and for a status outside the table, such as 500, so that the
 * caller's `??` goes on to the next test. The cast only satisfies the type of the index and checks
 * nothing at run time.
 */
const byStatus = (error: unknown) =>
  error instanceof CallRefused ? STATUSES[error.status as keyof typeof STATUSES] : undefined;

/** The stores' own word for it. */
const isForbidden = (error: unknown) =>
  /permission/i.test(String((error as { code?: unknown } | undefined)?.code ?? error));

/** What the stores refuse for. They say it in words only. */
const BY_WORDS = ['storage', 'noRoom'] as const;

/**
 * Finds the reason in two places: in the message text, for the stores that send words only, and in
 * the `reason` field of a `CallRefused`. The words win if both are there.
 */
export function reasonOf(error: unknown): Refused | undefined {
  // Anything can be thrown: null, undefined or an object without a message becomes the string
  // "undefined" here instead of failing.
  const words = String((error as Error | undefined)?.message);
  // Looks for the sentence anywhere in the message, since a store may put a prefix before it or
  // wrap it in JSON. A changed sentence in `refusals` is therefore recognised only if the server
  // sends the same one.
  const told = BY_WORDS.find((reason) => words.includes(refusals[reason]));
  const reason = told ?? (error instanceof CallRefused ? error.reason : undefined);
  // Checks the name at run time, as it may come from a server that knows reasons this page
  // doesn't. `hasOwn` also keeps out inherited names such as `toString`, which `in` would accept.
  // An unlisted reason counts as none, so the fallbacks in `refusalText` still apply.
  return reason !== undefined && Object.hasOwn(refusals, reason) ? (reason as Refused) : undefined;
}
