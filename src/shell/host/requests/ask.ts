import { notifyRoom } from '../../../backend/records/notices';
import { signal } from '@angular/core';
import { documents } from '../../../catalogue';
import { noticeFrom, type UserNotification } from '../../../model/notifications';
import { isGuest } from '../../../model/ids';
import type { Contact } from '../../services/app-data.service';
import '../../texts/requests.texts';
import { said } from '../../texts/said';
import type { Host } from '../core/host';
import type { Page } from '../../services/page';
import { askServer } from '../../services/ask-server';
import { asWritten } from '../../services/names';
import { refusalText } from '../../services/refusals.texts';
import { tell } from '../../services/tell';
import { linkToPlace } from '../feeds/place-link';
import { wordsOf } from '../feeds/words';

interface Request {
  title: string;
  text: string;
  confirm?: string;
  cancel?: string;
  danger?: boolean;

  kind: string;
  link?: UserNotification['link'];
  answer?: false;
  /** Notes in which event it was asked. */
  inEvent?: boolean;
  /** What is said after the other's name once it is sent. */
  sent?: string;
  /** Shown in passing once it is sent, where nothing follows at once. */
  done?: string;
  /** What has to succeed before the other is told. */
  first?: () => Promise<boolean>;
}

/** The answer may come while this still stands. */
const READING = 5000;

/** Asks the user whether they mean it, and sends the request. True when it was sent. */
async function ask(other: Contact, host: Host, request: Request): Promise<boolean> {
  const { dialogs, state, text, toasts } = host;
  const { title, text: question, danger, kind, link, answer, inEvent, sent, done } = request;
  const { confirmed } = await dialogs.ask({
    title,
    text: question,
    confirm: request.confirm ?? text('YES'),
    cancel: request.cancel ?? text('NO'),
    danger,
    close: true,
  });
  if (!confirmed || (request.first && !(await request.first()))) return false;
  const event = inEvent ? state.event : null;
  const words = wordsOf(request, asWritten(state.instagramUser!).full_name);
  try {
    await tell(host, other, { event, kind, ...words, link, answer });
  } catch (error) {
    await dialogs.fail(refusalText(error, { text }));
    return false;
  }
  if (sent)
    void dialogs.ask({ title: said('Convite enviado'), text: other.full_name + sent, timer: READING });
  if (done) toasts.show(done, 'check');
  return true;
}

/** Lets somebody know that the user would like to talk. */
export const yoink = (other: Contact, host: Host) =>
  ask(other, host, {
    title: host.text('CONTACT_SCREEN_COMPONENT_12'),
    text:
      host.text('CONTACT_SCREEN_COMPONENT_11') + other.full_name + host.text('CONTACT_SCREEN_COMPONENT_9'),
    kind: 'Yoink',
    link: 0,
    inEvent: true,
    done: host.text('PERSON_GREETED'),
  });

/** Invites somebody to where the user stands: a place for those in the same room, the room for all others. */
export function goto(other: Contact, host: Host): Promise<boolean> {
  const { x = 0, y = 0 } = host.state.instagramUser!.position ?? {};
  const isHere = host.view.people().some(({ uid }) => uid === other.uid);
  return ask(other, host, {
    title: said('TELEPORTE'),
    text: said('Você deseja convidar esse usuário a se teleportar para onde você está?'),
    confirm: said('Sim'),
    cancel: said('Não'),
    kind: 'newCellTeleport',
    link: isHere ? linkToPlace({ x, y }) : host.state.room!.id,
    answer: false,
    sent: ' foi convidado para se teleportar para onde você se encontra. Aguarde resposta.',
  });
}

export const kick = (other: Contact, host: Host) =>
  ask(other, host, {
    title: said('Remover usuário da sala'),
    text: said(`Você deseja remover ${other.full_name} da sala?`),
    confirm: said('SIM'),
    cancel: said('Não'),
    danger: true,
    kind: 'kick',
    inEvent: true,
  });

export const ban = (other: Contact, host: Host) =>
  ask(other, host, {
    title: host.text('PERSON_BAN'),
    text: host.text('PERSON_BAN_TEXT') + other.full_name,
    danger: true,
    kind: 'ban',
    inEvent: true,
    first: () => setBanned(other, host, true),
    done: host.text('PERSON_BANNED'),
  });

/** Whoever was banned may come in again. */
export async function callBack(other: Contact, host: Host): Promise<boolean> {
  if (!(await setBanned(other, host, false))) return false;
  host.toasts.show(host.text('PERSON_CALLED_BACK'), 'check');
  return true;
}

/** Rises with each ban and its end: who shows what may be done to somebody asks anew. */
export const bans = signal(0);

async function setBanned({ uid }: Contact, host: Host, banned: boolean): Promise<boolean> {
  const event = host.state.event!;
  const done = await askServer(host, 'banFromEvent', { event: String(event.id), uid, banned });
  if (done === undefined) return false;
  const others = (event.banned ?? []).filter((one) => String(one) !== uid);
  event.banned = banned ? [...others, uid] : others;
  bans.update((count) => count + 1);
  return true;
}

/** Asks somebody in the room for something at once; without a person everybody there, the user too. */
export async function request(
  kind: 'registerNotification' | 'avatarChange' | 'cameraFix',
  { backend, dialogs, state, text }: Pick<Page, 'backend' | 'dialogs' | 'state' | 'text'>,
  other?: Pick<Contact, 'uid'>,
): Promise<boolean> {
  const user = asWritten(state.instagramUser!);
  await notifyRoom(
    backend,
    state.room!,
    noticeFrom(user, { event: String(state.event?.id), kind, ...wordsOf({ kind }), link: other?.uid ?? '' }),
  );
  if (other) void dialogs.ask({ title: text('PERSON_ASKED'), timer: READING });
  return true;
}

/** Contacts are kept in accounts: guests are offered one. */
export async function askContact(other: Contact, host: Host, link = 0): Promise<boolean> {
  const { state, dialogs, text, open } = host;
  const { uid, full_name } = state.instagramUser!;
  if (isGuest(uid)) {
    const { confirmed } = await dialogs.ask({
      title: text('CHECKVIDEO_COMPONENT_26'),
      text: text('CHECKVIDEO_COMPONENT_27'),
      confirm: text('REGISTER'),
      close: true,
    });
    if (confirmed) await open.open('registerSocialModal', { loginTab: 'register' });
    return false;
  }
  const known = await host.backend.records.read(documents.contacts(uid).at(other.uid)).catch(() => undefined);
  if (known) return open.open('cellphoneModal', { talkTo: other, cellScreen: 'profile' }).then(() => true);
  return ask(other, host, {
    title: text('USER_INTERACTION_2'),
    text: text('USER_INTERACTION_3') + full_name + text('USER_INTERACTION_4'),
    kind: 'askContact',
    link,
    inEvent: true,
    done: text('PERSON_ASKED'),
  });
}
