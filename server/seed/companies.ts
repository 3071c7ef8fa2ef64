/*
 * Writes two companies, each with the characters that belong to it, and a separate record for each
 * of their workers. The `workers` list in the company feeds both: it is stored with the company
 * and walked again for the separate records, so somebody's `kind` is the same in the two. Stock,
 * clothes and the agenda follow once the companies are written.
 */
import type { CompanyDocument, CompanyWorker } from '../../src/model/company';
import { WARDROBE } from '../../src/model/platform';
import { writeAgenda } from './agenda';
import type { Book } from './book';
import { SQUARE_SITE, WORKSHOP_SITE } from './company-sites';
import { item } from './items';
import { npcParam, npcs } from './npcs';
import { profileOf } from './people';
import { placeFiles } from './places';
import { madeFrom, recipe, recipes } from './recipes';
import { rooms } from './rooms';
import { pictureOf } from './things';

/** Somebody as their company's own record has them. */
function worker(uid: string, kind: number, admin?: boolean): CompanyWorker {
  // Somebody whose profile has no name or picture gets empty strings. `admin` is left out
  // altogether unless it is true, since spreading undefined or false adds nothing.
  const { full_name = '', profile_picture = '' } = profileOf(uid);
  return { uid, full_name, profile_picture, kind, ...(admin && { admin }) };
}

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
      worker('helena', 1, true),
      worker('tomas', 3),
      worker('malik', 2),
      worker('caio', 2),
      worker('beatriz', 2),
      worker('grace', 4),
    ],
    mission: 'Manter a praça aberta, limpa e cheia de conversa.',
    values: 'Café para todos, música às sextas, ninguém fica de pé.',
    description: 'Os vizinhos que cuidam da praça, do café e do Horizonte.',
    attractions: 'Café, palco, jogos',
    website: SQUARE_SITE,
    background: (['plaza', 'lounge', 'workshop'] as const).map((place) => placeFiles(place).thumbnail),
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
    workers: [worker('mateo', 1, true), worker('kenji', 2), worker('samira', 2), worker('lucia', 4)],
    mission: 'Que cualquiera pueda hacer su propia silla.',
    values: 'Madera caída, herramientas compartidas, prisa ninguna.',
    description: 'Un taller de carpintería abierto a los vecinos.',
    attractions: 'Cursos, banco de herramientas',
    website: WORKSHOP_SITE,
    background: [placeFiles('workshop').thumbnail],
    thumbnails: [],
    carvelosHide: false,
  };
  for (const company of [plaza, workshop]) {
    const { dbId } = company;
    // Goes by the id alone. A character whose `company` is spelt differently is left out without
    // an error, and a company without characters gets an empty list.
    const cast = npcs.filter((npc) => npc.company === dbId);
    book.document(`companies/${dbId}`, { ...company, npcs: cast, writs: [] });
    for (const { uid, kind } of company.workers ?? []) {
      // Has the whole profile, where the company's own entry has just name and picture. The
      // `admin` mark is not passed on to this record.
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
    // `quantity` comes last so that it wins over any that the recipe brings along.
    const goods = item(book, { ...madeFrom(recipe(id)), quantity });
    book.document(`company-container/${company}/itens/${goods.objectId}`, goods);
  }
  // The id is fixed by the app's model, and the same constant names the document below, so the two
  // can't drift apart.
  const clothes = item(book, {
    objectId: WARDROBE,
    name: 'Roupas da casa',
    model: String(npcParam('sol').model),
    thumbnail: pictureOf('shirt'),
    where: 'chest',
  });
  book.document(`company-dresses/praca/itens/${WARDROBE}`, clothes);
}
