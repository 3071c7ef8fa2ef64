import { newId } from '../../../../model/ids';
import { ItemBean, type ItemDocument } from '../../../../model/item';
import type { StoredPoint } from '../../../../model/spacial';
import type { SpaceId } from '../../../../model/same-space';
import type { DeskThing } from '../../../services/desk/things';

export interface NotePlace {
  room: string;
  event: string;
  owner: string;
  position: StoredPoint;
  space?: SpaceId;
}

/** The recipe by which documents are known in bags. */
const DOCUMENT = '1628517247776';
const PAPER = { color: '#101b40', backgroundColor: '#ffe27a' };
const TITLE = 40;

/** The thing that lies there for a note or a document: a note is read by who comes near, a document by who clicks. */
export function noteItem(
  { picture: thumbnail, type }: DeskThing,
  content: { name: string; link?: string },
  { position, ...place }: NotePlace,
): ItemDocument {
  const { name, link = '' } = content;
  const item = new ItemBean();
  Object.assign(item, place, {
    objectId: newId(),
    name: name.replace(/\s+/g, ' ').slice(0, TITLE),
    quantity: 1,
    location: 'ground',
    thumbnail,
    ...(type && { recipeId: DOCUMENT }),
    triggers: type
      ? { onClick: [{ kind: 'embed', param: { link, name } }] }
      : { onClose: [{ kind: 'text', param: { text: name, ...PAPER } }] },
  });
  item.position.parse(position);
  item.scale.parse({ x: 1, y: 1, z: 1 });
  return { ...item.storedForm(), ...(type && { param: { link, name } }) };
}
