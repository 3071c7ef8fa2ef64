/*
 * Seeds the quests of the square together with the objects they are played with. writeStory stores
 * the quest documents and the umbrella's recipe, then fills the rooms through one closure, put,
 * which completes an item and files it under its room. The helpers below receive put alone, so
 * they need not know the book. A click finds its job by quest id and by the job's zero-based place
 * in the quest's list, so the job numbers here must follow the order of the jobs in umbrella.ts
 * and key.ts.
 */
import type { ItemDocument } from '../../../src/model/item';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { recipeOf } from '../../../src/model/recipe';
import type { Book } from '../book';
import { action, item, standing } from '../items';
import { npcParam } from '../npcs';
import { placeFiles } from '../places';
import { rooms } from '../rooms';
import { drawnOnTiles, itemToken, modelOf, pictureOf } from '../things';
import { KEY_QUEST, things, UMBRELLA_QUEST, UMBRELLA_RECIPE } from './ids';
import { keyQuest } from './key';
import { remarks, stoolPlaces, umbrellaQuest } from './umbrella';

/** The stories: their quests, the things that belong to them and those who only came for them. */
export function writeStory(book: Book): void {
  for (const quest of [umbrellaQuest, keyQuest]) book.document(`writs/${quest.group}`, quest);
  book.document(`eventRecipes/${DEFAULT_WORLD}/recipes/${UMBRELLA_RECIPE}`, umbrellaRecipe());
  const put = (room: string, fields: ItemDocument) => {
    // The caller's fields are spread last and beat the defaults: the stool's static: false
    // replaces the true given here.
    const document = item(book, { room, location: 'ground', static: true, ...fields });
    // The id is read from the finished item, because the characters from somebody() are put
    // without an objectId of their own.
    book.document(`roomObjects/${room}/itens/${document.objectId}`, document);
  };
  plazaThings(put);
  bells(put);
  // The stool starts at stoolPlaces.found, which the position job also uses for x0 and y0, so both
  // move together when that point is edited. Job 4 is the index of that job, whose step is 5.
  put(rooms.workshop, {
    ...standing({ ...stoolPlaces.found, z: 0, yaw: 0.4 }, 0.4, 0.4, 0.45),
    objectId: things.stool,
    name: 'Banquinho',
    thumbnail: pictureOf('chair'),
    model: modelOf('stool'),
    static: false,
    reach: 2,
    param: { writAssociation: { kind: 'position', writ: UMBRELLA_QUEST, job: 4, test: true } },
  });
  seenFromAbove(put);
}

type Put = (room: string, fields: ItemDocument) => void;

/**
 * The token is derived from the recipe id: "ItemDemo" and 13 digits make 21 characters, filled up
 * with 23 ones to 44.
 */
const umbrellaRecipe = () =>
  recipeOf({
    id: UMBRELLA_RECIPE,
    tokenId: itemToken(UMBRELLA_RECIPE),
    name: 'Guarda-chuva amarelo',
    description: 'Abre para dois.',
    thumbnail: pictureOf('umbrella'),
    model: modelOf('umbrella'),
    dimension: { x: 1.7, y: 1.7, z: 1.4 },
    // Held by its handle, it is wide enough for whoever walks beside.
    action: 'equipable',
    param: { location: 'hand', grip: { z: 0.12 } },
  }).toDB();

/** Tests a job of the story when it is clicked. */
const tells = (job: number, onComplete?: string, onFail?: string) =>
  action('writAction', {
    kind: 'test',
    writ: UMBRELLA_QUEST,
    job,
    ...(onComplete && { onComplete }),
    ...(onFail && { onFail: { text: onFail, color: '#1b2036' } }),
  });

function plazaThings(put: Put): void {
  const { seats } = placeFiles('plaza').spaces[0]!;
  // The first space of the plaza must have a seat with this id. The cup takes its place and yaw
  // from it, and only z is replaced, to lift it off the ground.
  const bench = seats.find(({ id }) => id === 'bench0a')!;
  // All three clues test job 0, a single checkItem job whose param lists these same three object
  // ids. They pass no onFail, so tells() leaves that key out.
  const clue = (objectId: string, name: string, picture: string, model: string, remark: string) => ({
    objectId,
    name,
    thumbnail: pictureOf(picture),
    model: modelOf(model),
    triggers: { onClick: [tells(0, remark)], onOver: [action('tooltip')] },
  });
  put(rooms.plaza, {
    ...standing({ ...bench, z: 0.47 }, 0.28),
    ...clue(things.cup, 'Xícara esquecida', 'coffee', 'cup', remarks.cup),
  });
  put(rooms.plaza, {
    ...standing({ x: -2.2, y: 8.9, z: 0.03, yaw: 0 }, 0.5),
    // It lies on its back: upright on the paving it would seem to float.
    rotation: { x: -Math.PI / 2, y: 0, z: 0.35 },
    ...clue(things.postcard, 'Postal molhado', 'postcard', 'postcard', remarks.postcard),
    // In its true size nobody tells it from the paving.
    scale: { x: 1.8, y: 1.8, z: 1.8 },
  });
  put(rooms.plaza, {
    ...standing({ x: 4.1, y: 7.2, z: 0.02, yaw: 1.1 }, 0.45),
    ...clue(things.splinter, 'Lasca de madeira', 'wood', 'plank', remarks.splinter),
  });
  put(rooms.plaza, somebody('lume', { x: -1.7, y: 10, yaw: 2.9 }));
  put(rooms.plaza, somebody('otilia', { x: -6.2, y: 11.6, yaw: 1.9 }));
}

function somebody(id: string, { x, y, yaw }: { x: number; y: number; yaw: number }): ItemDocument {
  const param = npcParam(id);
  return {
    ...standing({ x, y, z: 0, yaw }, 1, 1, 2),
    kind: 'npc',
    name: String(param.name),
    thumbnail: String(param.avatar),
    model: String(param.model),
    param,
    triggers: { onClick: [action('npcTalk', { npcId: id })] },
  };
}

/** Amaro's bells stand along the stage; the order is his secret. */
function bells(put: Put): void {
  // This is the order along the stage, not the solution: the order job wants yellow, green, red,
  // which is place 2, then 0, then 1.
  const row = [
    [things.greenBell, 'Sino verde', 'bell-green'],
    [things.redBell, 'Sino vermelho', 'bell-red'],
    [things.yellowBell, 'Sino amarelo', 'bell-yellow'],
  ] as const;
  // Places 0, 1 and 2 give x = -3.4, -2.5 and -1.6. The model's name also names the sound file, so
  // each bell-… model needs an mp3 to match.
  for (const [place, [objectId, name, model]] of row.entries())
    put(rooms.lounge, {
      ...standing({ x: -3.4 + place * 0.9, y: -2.6, z: 0, yaw: Math.PI }, 0.7, 0.3, 0.9),
      objectId,
      name,
      thumbnail: pictureOf('bell'),
      model: modelOf(model),
      triggers: {
        onClick: [
          tells(2, remarks.melody, remarks.wrong),
          action('audioShow', { url: `/assets/sounds/${model}.mp3` }),
        ],
        onOver: [action('shine')],
      },
    });
}

function seenFromAbove(put: Put): void {
  const tile = (x: number, y: number, size: number) => ({
    ...standing({ x, y, z: 0, yaw: 0 }, size),
  });
  // drawnOnTiles follows tile so that its dimension, one tile of foot and 2.02 tall, has the last
  // word.
  put(rooms.board, {
    ...tile(31, 14, 2),
    ...drawnOnTiles('umbrella'),
    objectId: things.umbrella,
    name: 'Guarda-chuva amarelo',
    triggers: { onClick: [tells(5)] },
  });
  // tells() is bound to the umbrella quest, so the key spells out its own action. Its picture
  // comes from pictureOf because drawnOnTiles knows no key.
  put(rooms.archive, {
    ...tile(7, 7, 0.4),
    objectId: things.key,
    name: 'Chave dourada',
    thumbnail: pictureOf('key'),
    triggers: { onClick: [action('writAction', { kind: 'test', writ: KEY_QUEST, job: 0 })] },
  });
  const param = npcParam('ventania');
  // Built by hand rather than with somebody(): he gets no model on the board, and his radius is
  // set to 1 over whatever npcParam gives.
  put(rooms.board, {
    ...tile(32, 16, 1),
    kind: 'npc',
    name: String(param.name),
    thumbnail: String(param.avatar),
    param: { ...param, radius: 1 },
    triggers: { onClick: [action('npcTalk', { npcId: 'ventania' })] },
  });
}
