/*
 * Fills people's bags from two tables, one of recipes with quantities and one of keys, and adds a
 * single item in an older shape. Everything ends up under `user-container/<uid>/itens/`, filed by
 * its `objectId`. Clothes that have an entry in `colours` also change the wearer's user record, so
 * the users must be in the book before `writeBags` runs.
 */
import { KEY_RECIPE } from '../../src/model/platform';
import type { OlderThing } from '../../src/model/past';
import type { UserRecord } from '../../src/model/user';
import type { Book } from './book';
import { SQUARE_SITE } from './company-sites';
import { item } from './items';
import { madeFrom, recipe, recipes } from './recipes';
import { rooms } from './rooms';
import { itemToken, pictureOf } from './things';

/** What people carry: recipe and how many of it. */
const bags: Record<string, [recipe: string, quantity: number][]> = {
  helena: [
    [recipes.cup, 2],
    [recipes.postcard, 5],
    [recipes.hat, 1],
  ],
  tomas: [
    [recipes.beans, 18],
    [recipes.cup, 6],
  ],
  beatriz: [
    [recipes.postcard, 12],
    [recipes.scarf, 1],
  ],
  caio: [[recipes.guitar, 1]],
  lucia: [
    [recipes.postcard, 1],
    [recipes.cup, 1],
  ],
  mateo: [
    [recipes.plank, 9],
    [recipes.stool, 2],
  ],
  samira: [[recipes.scarf, 2]],
  kenji: [[recipes.plank, 2]],
  amara: [
    [recipes.tomato, 3],
    [recipes.ticket, 1],
  ],
  malik: [[recipes.ticket, 20]],
  grace: [
    [recipes.seeds, 15],
    [recipes.tomato, 8],
  ],
};

/** Keys carry the room they open. */
const keys: [uid: string, name: string, room: string][] = [
  ['helena', 'Chave da praça', rooms.plaza],
  ['helena', 'Chave da sala de reunião', rooms.meeting],
  ['malik', 'Backstage pass', rooms.lounge],
  ['mateo', 'Llave del taller', rooms.workshop],
];

/** What people wear as one meets them, and what it looks like on 3D figures. The scarves stay in their bags: it is warm. */
const colours: Record<string, UserRecord['avatarConfig']> = {
  [recipes.hat]: { clothes: { head: '#39b1eb' } },
};

export function writeBags(book: Book): void {
  // Accepts the older shape too, so the invitation at the end can be stored as it is, with
  // `action` and `param` at the top level, without passing through `item`.
  const put = (uid: string, document: OlderThing) =>
    book.document(`user-container/${uid}/itens/${document.objectId}`, document);
  for (const [uid, things] of Object.entries(bags)) {
    for (const [id, quantity] of things) {
      const equipped = id in colours;
      // Changes the stored record in place, since `book.document` would throw on a second write.
      // It fails if `users/<uid>` is missing. Only Helena's hat comes this way now; a second
      // coloured piece for the same person would replace the whole `avatarConfig`, not add to it.
      if (equipped) Object.assign(book.documents.get(`users/${uid}`)!, { avatarConfig: colours[id] });
      // Quantity, owner and `equipped` come after the recipe's fields and so win over them.
      put(uid, item(book, { ...madeFrom(recipe(id)), quantity, owner: uid, equipped }));
    }
  }
  for (const [uid, name, room] of keys) {
    // The same room goes into the key itself and into its click action, so the two cannot name
    // different doors.
    const param = { room, master: true };
    const key = {
      name,
      recipeId: KEY_RECIPE,
      tokenId: itemToken(KEY_RECIPE),
      thumbnail: pictureOf('key'),
      owner: uid,
    };
    put(uid, item(book, { ...key, param, triggers: { onClick: [{ kind: 'key', param }] } }));
  }
  // A bag that was filled before items kept their actions in lists.
  put('helena', {
    objectId: '1583021000000',
    name: 'Convite da inauguração',
    thumbnail: pictureOf('ticket'),
    tokenId: itemToken('convite'),
    quantity: 1,
    owner: 'helena',
    event: '1592880902713',
    action: 'openLink',
    param: { link: SQUARE_SITE },
    masterpiece: true,
    version: 3,
  });
}
