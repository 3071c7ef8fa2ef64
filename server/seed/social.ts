import type { RoomComment, SocialEntry } from '../../src/model/social';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Book } from './book';
import { SQUARE_SITE } from './company-sites';
import { userRecord } from './people';
import { placeFiles, type PlaceName } from './places';
import { rooms } from './rooms';

export function writeSocial(book: Book): void {
  writePictures(book);
  const { thumbnail, panoramas } = placeFiles('plaza');
  const entries: SocialEntry[] = [
    {
      user: posterOf('lucia'),
      id: rooms.tour,
      kind: '360tour',
      photo: panoramas[0]!.pmed,
      name: 'Passeio pela praça em 360°',
      description: 'Tres rincones de la plaza a la hora en que la sombra llega al café.',
      keyWords: 'praça, 360, sombra',
      views: 3,
      likes: 2,
      comments: [],
    },
    {
      user: posterOf('beatriz'),
      owner: 'beatriz',
      id: '1709320000000',
      kind: 'link',
      link: SQUARE_SITE,
      photo: thumbnail,
      name: 'Desenhei a praça inteira',
      description: 'Levei três cafés e um guarda-chuva emprestado.',
      views: 1,
      likes: 1,
      comments: [],
    },
  ];
  for (const entry of entries) book.document(`social-rooms/${entry.id}`, entry);
  for (const uid of ['helena', 'amara', 'beatriz']) view(book, rooms.tour, uid, uid !== 'beatriz');
  view(book, '1709320000000', 'caio', true);
  comment(book, rooms.tour, 'helena', 620, 'Que saudade de um banco vazio. Ficou lindo, Lucía!');
  comment(book, rooms.tour, 'amara', 300, 'I can almost smell the coffee from here.');
  for (const [uid, room] of [
    ['helena', rooms.lounge],
    ['amara', rooms.plaza],
    ['mateo', rooms.workshop],
  ] as const) {
    book.document(`userRoomList/${uid}/rooms/${room}`, book.documents.get(`rooms/${room}`)!);
  }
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
    book.value(`eventImages/${DEFAULT_WORLD}/mural/${uid}`, { uid, url, likes });
  }
}

function posterOf(id: string): SocialEntry['user'] {
  const { uid, full_name = '', profile_picture = '' } = userRecord(id);
  return { uid, name: full_name, photo: profile_picture, company: false };
}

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
  book.document(`roomComments/${room}/comments/${time}`, record);
}
