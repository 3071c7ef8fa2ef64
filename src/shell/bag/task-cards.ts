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

/** What a card looks like in a room when its label has no picture. */
const PAPER = '/assets/game-ui/desk/g31611.png';
/** Metres: before whoever pins it, not behind their own head, and at the height of their eyes. */
const AHEAD = 2;
const ASIDE = 1;
const HIGH = 1.4;
const BENEATH = { width: 1, offset: { x: 0, y: 0, z: -0.45 } };

/** The thing that stands for a card in a room: a click opens its page, and on a container it goes to that list. */
export function thingOf(
  { id, name, url, picture }: ShownCard,
  list: string,
  room: RoomRecord,
  user: UserRecord,
  facing?: number,
): ItemBean {
  const { position, space } = dropSpot({ defaultPlace: room.defaultPlace }, user);
  // Beside the user's feet.
  const step = position.x === room.defaultPlace?.x ? 0 : 1;
  const item = new ItemBean();
  item.objectId = id;
  item.name = name;
  item.thumbnail = picture || PAPER;
  item.triggers = {
    onClick: [{ kind: 'openLink', param: { link: url } }],
    onClose: picture ? [] : [{ kind: 'text', param: { text: name, dx: 4, dy: 4, ...BENEATH } }],
    onGrab: [{ kind: 'containable', param: { distance: 2, trelloId: id, listId: list, itens: [] } }],
  };
  item.owner = user.uid;
  item.static = true;
  const [x, y] = [position.x ?? 0, position.y ?? 0];
  if (facing === undefined) item.position.parse({ x: x + step, y: y + step, z: 0 });
  else {
    // In space it hangs before the user and looks at them: on the floor nobody would see it.
    const [sin, cos] = [Math.sin(facing), Math.cos(facing)];
    item.position.parse({
      x: x + sin * AHEAD - cos * ASIDE,
      y: y - cos * AHEAD - sin * ASIDE,
      z: (position.z ?? 0) + HIGH,
    });
    item.rotation.parse({ x: Math.PI / 2, y: facing + Math.PI, z: 0 });
  }
  item.space = user.space ?? space;
  item.dimension = new SpacialBean();
  item.dimension.parse({ x: 0.5, y: 0.5, z: 0.5 });
  item.room = room.id;
  item.location = 'ground';
  return item;
}
