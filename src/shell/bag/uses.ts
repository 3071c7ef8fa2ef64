/*
 * Decides what happens when a thing of the bag is used. useOf looks at the thing's click action,
 * finds the matching entry in a table by its kind and hands it back with the merged parameters;
 * the caller then runs it with the thing and the host. An entry changes the state, speaks to the
 * world, opens a screen or sends a notice. Those that open a screen put the dialog away only once
 * the screen is known to exist, so that the user is not left with nothing.
 */
import { openOutside } from '../../backend/records/outside-links';
import { notifyEvent, notifyRoom } from '../../backend/records/notices';
import { documents } from '../../catalogue';
import { clickAction, type ActionParam } from '../../model/actions';
import type { ItemDocument } from '../../model/item';
import { noticeFrom } from '../../model/notifications';
import type { RecipeBean } from '../../model/recipe';
import { timeNow } from '../../model/time-now';
import { isTitle } from '../../model/titles';
import { roomAddress } from '../services/address';
import { editsHere } from '../services/rights';
import type { Host } from '../host/core/host';
import { showScreen, tellUnfinished } from '../host/handlers/screens';
import type { IconName } from '../kit/icon/icons';
import type { ScreenId } from '../kit/openers/screens';
import { relabel } from './label';
import { vehicle } from './ride';
import type { TextKey } from '../texts/keys';

export interface Used {
  thing: ItemDocument;
  /**
   * The parameters of the thing and of its action in one object, as useOf merges them.
   */
  param: ActionParam;
  /** Puts the dialog away that the thing was used in. */
  away(): void;
}

/** What a thing does when it is used, by its first action. */
export interface Use {
  text: TextKey;
  icon: IconName;
  /**
   * May return a promise or nothing; whoever shows progress has to await it.
   */
  run(used: Used, host: Host): unknown;
}

const link: Use = {
  text: 'BAG_OPEN',
  icon: 'external',
  run: ({ param }, host) => openOutside(String(param['link'] ?? ''), host),
};

/** The panel of whoever looks after the room, with the rights that a key gives. */
function controlRoom({ away }: Used, room: unknown, host: Host, key: ItemDocument | null): unknown {
  const { dialogs, state, text } = host;
  // In a meeting the room it belongs to counts, not the meeting itself. A key for room 7 therefore
  // works in a meeting whose father is 7.
  const here = state.room && 'meeting' in state.room && state.room.meeting ? state.room.father : undefined;
  // Both sides are made into text, so that the number 7 and the text "7" are the same room.
  if (String(room) !== String(here || state.room?.id))
    return dialogs.ask({ title: text('CONTAINER_MODAL_40'), text: text('CONTAINER_MODAL_41') });
  // If the screen cannot be shown, the user is told so and the dialog stays open.
  if (!showScreen(host, 'roomMediaControlModal', { object: key })) return tellUnfinished(host);
  return away();
}

export const uses: Record<string, Use> = {
  link,
  openLink: link,
  key: {
    text: 'BAG_UNLOCK',
    icon: 'key',
    run: (used, host) => {
      const { thing, param } = used;
      // The panel gets a copy of the thing with the action and merged parameters added; the thing
      // in the bag is not touched.
      return controlRoom(used, param['room'], host, { ...thing, action: 'key', param } as ItemDocument);
    },
  },
  room: {
    text: 'BAG_CONTROL',
    icon: 'settings',
    run: (used, host) => controlRoom(used, used.param['value'], host, null),
  },
  terrain: {
    text: 'BAG_VISIT',
    icon: 'map',
    run: async ({ thing, param, away }, host) => {
      const { state, go } = host;
      // The thing's own document comes first. Its parameters fill in only what the document leaves
      // undefined.
      const { room = param['room'], map = param['map'] } = await propertiesOf(thing);
      // Elsewhere, using the thing means travelling there. Without a map the current event is
      // taken for the address. Only in the room itself does the code go on to the editor.
      if (String(room) !== state.room?.id)
        return go.link(roomAddress(String(map ?? state.event?.id ?? ''), String(room)));
      // It may have been bought as if the room came with it.
      if (isTitle(thing) && !editsHere(state))
        return host.dialogs.ask({ title: thing.name ?? '', text: host.text('BAG_TITLE') });
      if (!showScreen(host, 'editRoomModal', { object: thing })) return tellUnfinished(host);
      away();
    },
  },
  game: { text: 'CONTAINER_MODAL_23', icon: 'play', run: ({ param }, host) => play(param, host) },
  avatarChange: {
    text: 'BAG_BECOME',
    icon: 'user',
    run: ({ param }, { backend, state, world }) =>
      // A body of one's own is worn here and now; a picture is everybody's news.
      param['model'] || param['url']
        ? world.send('avatarChange', { params: param })
        : notifyEvent(backend, state.event!, {
            subject: state.instagramUser!.uid,
            avatar: String(param['avatar'] ?? ''),
            kind: 'updateUserAvatar',
            room: state.room!.id,
            date: timeNow(),
          }),
  },
  vehicle,
  insideGame: {
    text: 'BAG_OPEN',
    icon: 'see',
    run: ({ thing: { name }, param, away }, host) => {
      const page = { link: String(param['link'] ?? ''), name };
      // Where the page cannot be shown inside, it is opened as an ordinary link instead.
      if (!showScreen(host, 'externalLinkModal', { param: page }))
        return link.run({ thing: {}, param, away }, host);
      return away();
    },
  },
  embed: {
    text: 'BAG_OPEN',
    icon: 'external',
    // With a link it opens; without one the thing goes to relabel.
    run: (used, host) => (used.param['link'] ? link.run(used, host) : relabel(used.thing, host)),
  },
  modal: {
    text: 'BAG_OPEN',
    icon: 'see',
    run: ({ thing: { src }, away }, host) => {
      // The name of the screen comes from the thing's data, so it is looked up before anything is
      // closed. The cast on opening only satisfies the type; any known screen may be meant.
      if (!host.open.knows(src as ScreenId)) return tellUnfinished(host);
      away();
      return host.open.open(src as 'profileModal');
    },
  },
  door: {
    text: 'CONTAINER_MODAL_23',
    icon: 'door',
    // Using a door from the bag changes nothing; it only brings up a message.
    run: (_, { dialogs, text }) => dialogs.ask({ title: text('DOOR_BEAN_0'), text: text('DOOR_BEAN_9') }),
  },
  cellphone: {
    text: 'BAG_PHONE',
    icon: 'phone',
    run: ({ away }, { state }) => {
      state.toggleCellPhone = true;
      away();
    },
  },
};

/** What using a thing does; undefined for one that is only there to have. */
export function useOf(
  thing: ItemDocument,
  recipe?: RecipeBean,
): { use: Use; param: ActionParam } | undefined {
  const action = clickAction(thing, recipe);
  // Asks for the table's own keys, because a kind such as "toString" would otherwise find a
  // function that every object inherits.
  const use = action && Object.hasOwn(uses, action.kind) ? uses[action.kind] : undefined;
  // The action's parameters come last and win: a link "a" on the thing and "b" on the action give
  // "b".
  return use && { use, param: { ...thing.param, ...action!.param } };
}

/** Where a unique thing leads stands in its own document. */
async function propertiesOf({ masterpiece, src }: ItemDocument): Promise<{ room?: string; map?: unknown }> {
  // For other things, and for unique ones without an address, there is nothing to fetch, and the
  // caller falls back on the parameters.
  if (!masterpiece || !src) return {};
  // If the fetch fails or the answer is not JSON, the error goes up to the caller and nobody
  // travels.
  const document = (await fetch(src).then((answer) => answer.json())) as { properties?: object };
  return document.properties ?? {};
}

/**
 * One list holds both kinds of move, so all fields but the kind are optional. Moving uses the id,
 * position and rotation; a notification uses the other three.
 */
interface Move {
  kind: string;
  objectId?: string;
  position?: ItemDocument['position'];
  rotation?: ItemDocument['rotation'];
  link?: string;
  recipient?: string;
  notificationKind?: string;
}

/** What a game's piece sets going in the room. */
async function play({ gameActions }: ActionParam, { backend, state }: Host): Promise<void> {
  const { event, instagramUser: user, room } = state;
  // Anything but a list counts as no moves. They run one after the other, so a later move sees
  // what earlier ones did, and an error stops the rest. Unknown kinds are passed over.
  for (const move of (Array.isArray(gameActions) ? gameActions : []) as Move[]) {
    const { kind, objectId, position, rotation, link = '', recipient = '', notificationKind = '' } = move;
    if (kind === 'moveItem')
      await backend.items.change(documents.roomItems(room!.id), { objectId }, { position, rotation });
    else if (kind === 'notification')
      await notifyRoom(
        backend,
        room!,
        noticeFrom(user!, {
          event: String(event?.id ?? ''),
          kind: notificationKind,
          subject: recipient,
          link,
        }),
      );
  }
}
