/*
 * Takes the user through a door to another page or room, once they agree. A room is loaded first
 * and must pass getsInto; one without a key then gets a plain question. With a key, opensRoom
 * decides who is asked what: a holder may enter or turn the lock, a visitor may enter or stay.
 * Both questions come back as a yes or no to going in, and leaving is the last step, so any other
 * answer keeps the user where they are.
 */
import { documents } from '../../../catalogue';
import type { FromWorldMessage } from '../../../bridge/messages';
import { opensRoom } from '../../../model/rights';
import type { DeliveredRoom } from '../../../model/room';
import { agrees } from '../../services/agree';
import { said } from '../../texts/said';
import { handle, once } from '../core/dispatcher';
import { getsInto } from '../core/entry';
import type { Host } from '../core/host';
import { loadRoom } from '../core/room-load';
import type { Page } from '../../services/page';
import { nameIn } from '../talk/participants';

type Needs = Pick<Page, 'backend' | 'dialogs' | 'go' | 'open' | 'state' | 'text'>;

handle('reload', once(goElsewhere));

/** A thing leads to another room or page. Of a room with a key it first tells who is inside. */
export async function goElsewhere(
  { param }: Pick<FromWorldMessage<'reload'>, 'param'>,
  host: Needs,
): Promise<void> {
  const { link, room, name = '' } = param;
  const { backend, go, open, state } = host;
  // A link wins over a room: with room '7' and link '/x' the user goes to '/x', while the entry
  // check and the key are still those of room 7.
  const leave = () => (link || !room ? go.link(link) : go.room(room));
  // A door with only a link has no target, so it skips the entry check and gets the plain
  // question.
  const target = room ? await loadRoom(room, backend, false) : undefined;
  if (room && !(await getsInto(target, host))) return;
  if (room) void open.open('youtubeReload');
  if (!target?.key) {
    const question = { title: said(`Ir para ${name}`), text: said(`Você aceita ir para ${name}?`) };
    if (await agrees(host, question)) leave();
    return;
  }
  // The people inside are read only when a meeting is named; otherwise the question goes out
  // without those lines.
  const meeting = target.meetingName ? await whoMeets(target, backend) : [];
  const isOpened = opensRoom(state.instagramUser, target, state.userEventContainer)
    ? await askHolder(target, name, meeting, host)
    : await askVisitor(name, meeting, host);
  if (isOpened) leave();
}

async function whoMeets(room: DeliveredRoom, backend: Host['backend']): Promise<string[]> {
  const [members, present] = await Promise.all([
    backend.records.read(documents.conference(room.id)),
    backend.records.list(documents.positions(room.id)),
  ]);
  // The last one to leave may have been cut off before the list was cleared.
  const inside = Object.values(members ?? {}).filter(({ uid }) => present.some((one) => one.uid === uid));
  const names = inside.map(({ name }) => nameIn(name)).join(', ');
  // No names means that the meeting is set but nobody on its list has a place in the room.
  if (!names) return [`Nesta sala está marcada a reunião: ${room.meetingName}. Ninguém chegou ainda.`];
  return [`Nesta sala está sendo feita a reunião: ${room.meetingName}. Estão participando: ${names}`];
}

/** Whoever has the key may also lock or unlock the room from here. True when they go in. */
async function askHolder(
  room: DeliveredRoom,
  name: string,
  meeting: string[],
  { backend, dialogs, text }: Needs,
): Promise<boolean> {
  const { by } = await dialogs.ask({
    title: said(`${name} está ${room.locked ? 'trancada' : 'destrancada'}`),
    text: [...meeting, said('Você possui a chave. O que deseja fazer?')].join('\n'),
    confirm: said('Entrar'),
    second: said(room.locked ? 'destrancar' : 'trancar'),
    close: true,
  });
  // Only 'second' goes on to the lock. Of the other answers 'confirm' alone means going in.
  if (by !== 'second') return by === 'confirm';
  await backend.rooms.change(room, { locked: !room.locked });
  // Read after the change, so the wording counts on rooms.change having written the new value into
  // this same object: once true has become false it says 'destrancou'.
  const done = room.locked ? 'trancou' : 'destrancou';
  await dialogs.ask({ title: text('SUCCESS'), text: said(`Você ${done} ${name}.`) });
  return false;
}

async function askVisitor(name: string, meeting: string[], { dialogs, text }: Needs): Promise<boolean> {
  const { confirmed } = await dialogs.ask({
    title: said(`${name} trancada`),
    text: [
      ...meeting,
      said(
        'Essa sala está trancada você pode entrar mas terá de pedir permissão para participar. Deseja entrar?',
      ),
    ].join('\n'),
    confirm: text('YES'),
    cancel: text('NO'),
    close: true,
  });
  return confirmed;
}
