import type { BoardCard } from '../../catalogue';
import { ItemBean } from '../../model/item';
import type { RoomRecord } from '../../model/room';
import { SpacialBean } from '../../model/spacial';
import type { UserRecord } from '../../model/user';
import { dropSpot } from './drop-spot';

/** Cards that fit on a page. */
export const PAGE = 24;

type Looks = Record<string, { thumbnail?: string; icon?: string }>;

export interface ShownCard extends BoardCard {
  /** In the list, and on a wall. */
  icon: string;
  picture: string;
  mine: boolean;
}

/** Cards as the dialog shows them: a card looks as its first label says. */
export function cardsFor(cards: readonly BoardCard[], looks: Looks, member: string | undefined): ShownCard[] {
  return cards.map((card) => {
    const look = looks[card.labels?.[0]?.id ?? ''] ?? {};
    const mine = member !== undefined && (card.idMembers ?? []).includes(member);
    return { ...card, icon: look.icon ?? '', picture: look.thumbnail ?? '', mine };
  });
}

/** The thing that stands for a card in a room: a click opens its page, and on a container it goes to that list. */
export function thingOf(
  { id, name, url, picture }: ShownCard,
  list: string,
  room: RoomRecord,
  user: UserRecord,
): ItemBean {
  const { position, space } = dropSpot({ defaultPlace: room.defaultPlace }, user);
  // Beside the user's feet.
  const step = position.x === room.defaultPlace?.x ? 0 : 1;
  const item = new ItemBean();
  item.objectId = id;
  item.name = name;
  item.thumbnail = picture;
  item.triggers = {
    onClick: [{ kind: 'openLink', param: { link: url } }],
    onClose: [],
    onGrab: [{ kind: 'containable', param: { distance: 2, trelloId: id, listId: list, itens: [] } }],
  };
  item.owner = user.uid;
  item.static = true;
  item.position.parse({ x: (position.x ?? 0) + step, y: (position.y ?? 0) + step, z: 0 });
  item.space = user.space ?? space;
  item.dimension = new SpacialBean();
  item.dimension.parse({ x: 0.5, y: 0.5, z: 0.5 });
  item.room = room.id;
  item.location = 'ground';
  return item;
}
