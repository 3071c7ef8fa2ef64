import { newId } from '../../../../model/ids';
import { ItemBean, type ItemDocument } from '../../../../model/item';
import type { StoredPoint } from '../../../../model/spacial';
import type { SpaceId } from '../../../../model/same-space';
import { cut } from '../../../../model/texts/letters';
import type { DeskThing } from '../../../services/desk/things';

export interface NotePlace {
  room: string;
  event: string;
  owner: string;
  position: StoredPoint;
  space?: SpaceId;
  /** People look at it from above and walk nowhere: what is written has to be seen at once. */
  isTable?: boolean;
}

/** The recipe by which documents are known in bags. */
const DOCUMENT = '1628517247776';
const PAPER = { color: '#101b40', backgroundColor: '#ffe27a' };
const TITLE = 40;
/** What a paper on a table has room for, beside the next one: letters in a line, and lines. */
const PAPER_SIZE = { letters: 14, lines: 4 };

/** As much of a text as fits on the paper. The whole of it is there for who clicks. */
export function onPaper(text: string): string {
  const { letters, lines } = PAPER_SIZE;
  const written = [''];
  for (const word of text.match(new RegExp(`\\S{1,${letters}}`, 'gu')) ?? []) {
    const longer = `${written.at(-1)} ${word}`.trim();
    if (longer.length <= letters) written[written.length - 1] = longer;
    else written.push(word);
  }
  return written.length > lines ? `${written.slice(0, lines).join('\n')}…` : written.join('\n');
}

/**
 * The thing that lies there for a note or a document: a note is read by who comes near, or lies open on a table, a
 * document is for who clicks.
 */
export function noteItem(
  { picture: thumbnail, type }: DeskThing,
  content: { name: string; link?: string },
  { position, isTable, ...place }: NotePlace,
): ItemDocument {
  const { name, link = '' } = content;
  const item = new ItemBean();
  const isPaper = isTable && !type;
  const note = { kind: 'text', param: { text: name, ...PAPER } };
  Object.assign(item, place, {
    objectId: newId(),
    name: cut(name.replace(/\s+/g, ' '), TITLE),
    quantity: 1,
    location: 'ground',
    thumbnail: isPaper ? '' : thumbnail,
    ...(type && { recipeId: DOCUMENT }),
    triggers: type
      ? { onClick: [{ kind: 'embed', param: { link, name } }] }
      : { [isPaper ? 'onClick' : 'onClose']: [note] },
  });
  item.position.parse(position);
  item.scale.parse({ x: 1, y: 1, z: 1 });
  return {
    ...item.storedForm(),
    ...(isPaper && { text: onPaper(name) }),
    ...(type && { param: { link, name } }),
  };
}
