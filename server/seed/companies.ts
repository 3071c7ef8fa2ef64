import type { CompanyDocument } from '../../src/model/company';
import type { EventOnAppBean } from '../../src/model/agenda';
import { WARDROBE } from '../../src/model/platform';
import type { Book } from './book';
import { SQUARE_SITE } from './company-sites';
import { item } from './items';
import { npcParam, npcs } from './npcs';
import { profileOf } from './people';
import { placeFiles } from './places';
import { recipe, recipes } from './recipes';
import { rooms } from './rooms';
import { pictureOf } from './things';

export function writeCompanies(book: Book): void {
  const plaza: CompanyDocument = {
    dbId: 'praca',
    name: 'Associação da Praça',
    code: 'praca',
    room: rooms.plaza,
    logo: pictureOf('house'),
    thumbnail: placeFiles('plaza').thumbnail,
    allCanEnter: true,
    workers: [
      { uid: 'helena', kind: 1, admin: true },
      { uid: 'tomas', kind: 2 },
      { uid: 'malik', kind: 2 },
    ],
    mission: 'Manter a praça aberta, limpa e cheia de conversa.',
    values: 'Café para todos, música às sextas, ninguém fica de pé.',
    description: 'Os vizinhos que cuidam da praça, do café e do Horizonte.',
    attractions: 'Café, palco, jogos',
    website: SQUARE_SITE,
    background: placeFiles('plaza').thumbnail,
    thumbnails: [],
    carvelosHide: false,
  };
  const workshop: CompanyDocument = {
    dbId: 'feitoamao',
    name: 'Feito à mão',
    code: 'feitoamao',
    room: rooms.workshop,
    logo: pictureOf('hammer'),
    thumbnail: placeFiles('workshop').thumbnail,
    allCanEnter: false,
    workers: [
      { uid: 'mateo', kind: 1, admin: true },
      { uid: 'kenji', kind: 2 },
    ],
    mission: 'Que cualquiera pueda hacer su propia silla.',
    values: 'Madera caída, herramientas compartidas, prisa ninguna.',
    description: 'Un taller de carpintería abierto a los vecinos.',
    attractions: 'Cursos, banco de herramientas',
    background: placeFiles('workshop').thumbnail,
    thumbnails: [],
    carvelosHide: false,
  };
  for (const company of [plaza, workshop]) {
    const { dbId } = company;
    const cast = npcs.filter((npc) => npc.company === dbId);
    book.document(`companies/${dbId}`, { ...company, npcs: cast, writs: [] });
    for (const { uid, kind } of company.workers ?? []) {
      book.document(`company-workers/${dbId}/workers/${uid}`, { ...profileOf(uid), kind });
    }
  }
  writeStock(book);
  writeAgenda(book);
}

function writeStock(book: Book): void {
  for (const [company, id, quantity] of [
    ['praca', recipes.hat, 30],
    ['praca', recipes.ticket, 100],
    ['feitoamao', recipes.plank, 60],
  ] as const) {
    const { name, cost, thumbnail, tokenId } = recipe(id);
    const goods = item(book, { name, cost, thumbnail, tokenId, quantity, recipeId: id });
    book.document(`company-container/${company}/itens/${goods.objectId}`, goods);
  }
  const clothes = item(book, {
    objectId: WARDROBE,
    name: 'Roupas da casa',
    model: String(npcParam('sol').model),
    thumbnail: pictureOf('shirt'),
    where: 'chest',
  });
  book.document(`company-dresses/praca/itens/${WARDROBE}`, clothes);
}

function writeAgenda(book: Book): void {
  const room = (id: string) => [book.documents.get(`rooms/${id}`) as never];
  const fair: EventOnAppBean = {
    id: 'semana-feito-a-mao',
    name: 'Semana do feito à mão',
    description: 'Cinco noites, cinco pessoas que sabem fazer alguma coisa muito bem.',
    attractions: 'Madeira, papel, som, pão e jogos',
    start: book.daysAhead(0, 9),
    end: book.daysAhead(6, 23),
    color: '#e07a5f',
    company: 'praca',
    speakers: ['mateo', 'beatriz', 'malik'].map(profileOf),
    organizers: [profileOf('helena')],
    rooms: room(rooms.lounge),
    icon: pictureOf('hammer'),
  };
  const activities: [name: string, who: string, day: number, where: string, text: string][] = [
    ['Una silla en una tarde', 'mateo', 1, rooms.workshop, 'Trae ropa que se pueda ensuciar.'],
    [
      'Retratos de cinco minutos',
      'beatriz',
      2,
      rooms.plaza,
      'Traga um lápis e alguém que saiba ficar parado.',
    ],
    [
      'What does a room sound like?',
      'malik',
      3,
      rooms.lounge,
      'Bring headphones and something that rattles.',
    ],
  ];
  book.document(`eventOnApp/${fair.id}`, fair);
  activities.forEach(([name, who, day, where, description], position) => {
    const activity: EventOnAppBean = {
      id: String(1709310000000 + position),
      father: fair.id,
      name,
      description,
      start: book.daysAhead(day, 19),
      end: book.daysAhead(day, 21),
      speaker: [profileOf(who)],
      organizer: [profileOf('helena')],
      rooms: room(where),
    };
    book.document(`eventOnApp/${activity.id}`, activity);
    if (position === 0) book.document(`userCalendar/lucia/calendar/${activity.id}`, activity);
  });
}
