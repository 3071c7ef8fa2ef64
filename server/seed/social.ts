/*
 * Writes what people of the demo world show each other: pictures, feed cards with their views and
 * comments, and lists of rooms. `writeSocial` runs the parts in turn, and each card becomes one
 * entry plus records for everybody who saw or commented on it. Rooms and companies must already be
 * in the book, because they are looked up there and not built again.
 */
import type { RoomComment, SocialEntry } from '../../src/model/social';
import type { CompanyDocument } from '../../src/model/company';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Book } from './book';
import { cards, type Card } from './feed-cards';
import { writeFeedRooms } from './feed-rooms';
import { people, userRecord } from './people';
import { placeFiles, type PlaceName } from './places';
import { rooms } from './rooms';

export function writeSocial(book: Book): void {
  writePictures(book);
  writeFeedRooms(book);
  for (const card of cards) writeCard(book, card);
  for (const [uid, room] of [
    ['helena', rooms.lounge],
    ['amara', rooms.plaza],
    ['mateo', rooms.workshop],
  ] as const) {
    // Puts the room's whole record into the person's list, not a mere reference. The `!` relies on
    // `writeRooms` having filed the room before.
    book.document(`userRoomList/${uid}/rooms/${room}`, book.documents.get(`rooms/${room}`)!);
  }
}

function writeCard(book: Book, card: Card): void {
  const { id, by, picture, name, text, link, video, keyWords, seen, liked, said = [] } = card;
  // A company is not among `people`, so its cards fall back to Portuguese; `wording` still carries
  // all the languages of the card.
  const language = people.find(({ uid }) => uid === by)?.lang ?? 'pt';
  const user = posterOf(book, by);
  const entry: SocialEntry = {
    user,
    id,
    kind: link ? 'link' : '360tour',
    // Companies and links are found by their owner.
    owner: link || user.company ? by : undefined,
    link,
    photo: picture.startsWith('/') ? picture : `/assets/feed/${picture}.webp`,
    name: name[language],
    description: text[language],
    wording: [name, text],
    video,
    keyWords,
    views: seen.length,
    likes: liked.length,
    comments: [],
  };
  book.document(`social-rooms/${id}`, entry);
  // The entry's counts come from the lengths of `seen` and `liked`, but a like is recorded only
  // for someone in `seen`. Everyone in `liked` must be there too, or the sum and the records
  // disagree.
  for (const uid of seen) view(book, id, uid, liked.includes(uid));
  for (const [who, minutesAgo, words] of said) comment(book, id, who, minutesAgo, words);
}

/** Pictures that people keep, and the one each has put on the event's wall. */
function writePictures(book: Book): void {
  const pictures: [uid: string, place: PlaceName, minutesAgo: number, likedBy: string[]][] = [
    ['beatriz', 'plaza', 2100, ['helena', 'caio', 'samira']],
    ['malik', 'lounge', 1300, ['caio']],
    ['kenji', 'workshop', 500, ['mateo', 'amara']],
  ];
  for (const [uid, place, minutesAgo, likedBy] of pictures) {
    const url = placeFiles(place).thumbnail;
    book.push(`userGallery/${uid}`, { url, date: book.minutesAgo(minutesAgo) });
    const likes = Object.fromEntries(likedBy.map((someone) => [someone, true]));
    // The wall is keyed by person and so holds one picture each, whereas `push` above adds to a
    // gallery. `likedBy` turns into a map: `['caio']` becomes `{ caio: true }`.
    book.value(`eventImages/${DEFAULT_WORLD}/mural/${uid}`, { uid, url, likes });
  }
}

/**
 * Looks for a company first and takes the id for a person only when there is none.
 */
function posterOf(book: Book, id: string): SocialEntry['user'] {
  const company = book.documents.get(`companies/${id}`) as CompanyDocument | undefined;
  if (company) return { uid: id, name: company.name!, photo: company.logo ?? '', company: true };
  const { uid, full_name = '', profile_picture = '' } = userRecord(id);
  return { uid, name: full_name, photo: profile_picture, company: false };
}

/**
 * Files the same view twice, by person and by room, so it can be found from either side; both must
 * agree on `likes`, which is `true` or 0.
 */
function view(book: Book, room: string, id: string, liked: boolean): void {
  const { uid, full_name, profile_picture } = userRecord(id);
  const likes = liked ? true : 0;
  book.document(`userRoomView/${uid}/room/${room}`, { views: 1, likes, comments: [] });
  book.document(`roomView/${room}/user/${uid}`, {
    views: 1,
    likes,
    user: { uid, full_name, profile_picture },
  });
}

function comment(book: Book, room: string, id: string, minutesAgo: number, text: string): void {
  const { uid, full_name = '', profile_picture = '' } = userRecord(id);
  const time = book.minutesAgo(minutesAgo);
  const record: RoomComment = { time, comment: text, uid, user: { uid, name: full_name, profile_picture } };
  // The time is also the document's id, so two comments on one room need different `minutesAgo` to
  // keep separate paths.
  book.document(`roomComments/${room}/comments/${time}`, record);
}
