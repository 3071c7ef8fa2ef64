import { openOutside } from '../../../backend/records/outside-links';
import { notifyRoom } from '../../../backend/records/notices';
import type { ItemDocument } from '../../../model/item';
import { noticeFrom } from '../../../model/notifications';
import { safeUrl } from '../../../model/safe-url';
import { asWritten } from '../../services/names';
import { tell } from '../../services/tell';
import { addTexts } from '../../texts/dictionary';
import type { Host } from '../core/host';
import { wordsOf } from '../feeds/words';

export const texts = addTexts({
  CONTAINER_MODAL_27: { pt: 'Item compartilhado', es: 'Objeto compartido', en: 'Item shared' },
  CONTAINER_MODAL_28: {
    pt: 'Quer abrir você também?',
    es: '¿Quieres abrirlo también?',
    en: 'Open it yourself too?',
  },
});

declare module '../../texts/keys' {
  interface FeatureTexts {
    shareThing: typeof texts;
  }
}

/** A thing that leads nowhere is shown by its picture. The address says its name too. */
export const pictureOf = ({ name = '', thumbnail }: ItemDocument): string | undefined =>
  thumbnail && `${thumbnail.split('#')[0]}#${encodeURIComponent(name)}`;

const PICTURE = /^([^?#]+\.(?:webp|png|jpe?g|gif|svg|avif)(?:\?[^#]*)?)#(.*)$/i;

/** What to show of a link that is a thing's picture; undefined for any other. */
export function pictureIn(link: string): { src: string; name: string } | undefined {
  const [, address = '', name = ''] = PICTURE.exec(link) ?? [];
  const src = safeUrl(address);
  return src ? { src, name: decoded(name) } : undefined;
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return '';
  }
}

/** Shows a thing's page to whoever is near: those of the meeting, of the conversation, or around the figure. */
export async function share(thing: ItemDocument, link: string, host: Host): Promise<void> {
  const { backend, state, text, world } = host;
  const { event, instagramUser: user, localConference, room } = state;
  if (!user) return;
  if (state.page === 'meeting') {
    const about = { event: String(event?.id ?? ''), kind: 'seeLink', link };
    const notice = noticeFrom(asWritten(user), { ...about, ...wordsOf(about, user.full_name) });
    await notifyRoom(backend, room!, notice);
  } else if (Array.isArray(localConference) && localConference.length) {
    const uids = localConference.map(({ uid }) => uid);
    await offerLink(uids, link, host);
    await openToo(link, text('CONTAINER_MODAL_27'), text('CONTAINER_MODAL_28'), host);
  } else world.send('shareItemToUsers', { item: { ...thing, param: { ...thing.param, link } } });
}

/** Asks others whether they want to see a page. */
export async function offerLink(uids: readonly string[], link: string, host: Host): Promise<void> {
  const { event, instagramUser } = host.state;
  const { uid: own, full_name } = asWritten(instagramUser!);
  const told = { event, kind: 'seeLink', ...wordsOf({ kind: 'seeLink' }, full_name), link, answer: false };
  await Promise.all(uids.filter((uid) => uid !== own).map((uid) => tell(host, { uid }, told)));
}

/** Who has shown a page may want to see it as well. */
export async function openToo(
  link: string,
  title: string | undefined,
  question: string | undefined,
  host: Host,
) {
  if (pictureIn(link)) return;
  const { dialogs, text } = host;
  const answer = await dialogs.ask({ title, text: question, confirm: text('YES'), cancel: text('NO') });
  if (answer.confirmed) openOutside(link, host);
}
