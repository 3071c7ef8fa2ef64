/*
 * Defines the umbrella quest, the remarks its objects make and the two spots of the stool. The
 * quest is built once, when the module loads, and index.ts writes it to the book and sets out the
 * objects. The two sides meet in shared values: object ids from ids.ts, the remarks, stoolPlaces,
 * and the position of each job in the list. Changing one of these means looking at the other side
 * too, since index.ts refers to jobs by bare numbers that the type checker can't match to this
 * list.
 */
import { recipes } from '../recipes';
import { quest } from '../quests';
import { rooms } from '../rooms';
import { things, UMBRELLA_QUEST, UMBRELLA_RECIPE } from './ids';

/** What the things say when they are found or used. Told with the quest, in the user's language. */
export const remarks = {
  cup: 'Um café ainda morno. Quem bebia saiu agora mesmo, e com pressa.',
  postcard: 'Um postal com a tinta borrada: “Sexta, Horizonte. Leva o guarda-chuva. A.”',
  splinter: 'Uma lasca de cedro amarela de tinta. Era parte de um cabo.',
  melody: 'O último sino ainda soa. Lá fora, por um segundo, cheira a chuva.',
  wrong: 'Não era esse. Sol faz uma careta e finge que não ouviu.',
};

/** Where the stool is found, and the light under which it belongs. */
export const stoolPlaces = { found: { x: -0.9, y: 1.9 }, belongs: { x: -0.5, y: -2.3 } };

/** Dona Cida has lost Amaro's umbrella again: a walk through the whole square, for whoever is new. */
export const umbrellaQuest = quest(UMBRELLA_QUEST, ({ say }) => {
  // The results of these five calls are dropped: they are made so that the remarks have their
  // Spanish and English versions alongside the quest's other texts. The remarks appear in no job;
  // index.ts attaches the Portuguese text to the objects' clicks. Passing the constant from
  // remarks, not a copy of the sentence, keeps both places on exactly the same wording. A new
  // remark needs a call here as well.
  say(
    remarks.cup,
    'Un café todavía tibio. Quien lo bebía se fue recién, y con prisa.',
    'A coffee, still warm. Whoever was drinking it has only just left, and in a hurry.',
  );
  // The postcard sends the reader to the next job, "Follow the postcard", which is done in the
  // lounge. The name Horizonte has to survive in each translation, as the description of that job
  // uses it again.
  say(
    remarks.postcard,
    'Una postal con la tinta corrida: «Viernes, Horizonte. Lleva el paraguas. A.»',
    'A postcard, the ink has run: “Friday, Horizonte. Bring the umbrella. A.”',
  );
  // Cedar and yellow paint are both hints: job 3 asks for a plank for the handle, and job 5 for a
  // click on a spot of yellow. A translation that loses either word loses the hint.
  say(
    remarks.splinter,
    'Una astilla de cedro con pintura amarilla. Era parte de un mango.',
    'A splinter of cedar with yellow paint on it. It was part of a handle.',
  );
  // Belongs to the bells: index.ts hands it to job 2 as onComplete on all three of them, so the
  // text must not name a particular bell as the one just rung.
  say(
    remarks.melody,
    'La última campana sigue sonando. Afuera, por un segundo, huele a lluvia.',
    'The last bell still rings. Outside, for a second, it smells of rain.',
  );
  // The counterpart to the melody, given to the same three bells as onFail. It is the one remark
  // that tells() wraps in an object with a colour, while the others travel as plain strings.
  say(
    remarks.wrong,
    'Esa no era. Sol hace una mueca y finge que no oyó.',
    'Not that one. Sol winces and pretends not to have heard.',
  );
  // A job's index and its step are different numbers. Indexes run from 0 to 9, steps from 1 to 8,
  // because two jobs share step 6 and two share step 7: the click on the umbrella is index 5 at
  // step 6, the quiz index 6 at step 6. index.ts uses the indexes 0, 2, 4 and 5, so a job inserted
  // or moved before one of those shifts them. In the order job the sequence of itens is the
  // solution, yellow, green, red. In the check job maxCheck is 2 because two of its three answers
  // are true.
  return {
    name: say('O guarda-chuva amarelo', 'El paraguas amarillo', 'The yellow umbrella'),
    reward: { coins: 25, items: [{ recipe: UMBRELLA_RECIPE }] },
    jobs: [
      {
        kind: 'checkItem',
        step: 1,
        name: say('Três coisas fora do lugar', 'Tres cosas fuera de lugar', 'Three things out of place'),
        description: say(
          'Olhe em volta do chafariz e clique no que não devia estar ali.',
          'Mira alrededor de la fuente y haz clic en lo que no debería estar ahí.',
          'Look around the fountain and click on whatever shouldn’t be there.',
        ),
        param: {
          room: rooms.plaza,
          itens: { [things.cup]: '', [things.postcard]: '', [things.splinter]: '' },
        },
        actionPt: 10,
      },
      {
        kind: 'gotoRoom',
        step: 2,
        name: say('Siga o postal', 'Sigue la postal', 'Follow the postcard'),
        description: say(
          'O Horizonte fica atrás da porta amarela.',
          'El Horizonte está detrás de la puerta amarilla.',
          'The Horizonte is behind the yellow door.',
        ),
        nid: rooms.lounge,
        param: { room: rooms.lounge },
        actionPt: 10,
      },
      {
        kind: 'order',
        step: 3,
        name: say('Os três sinos', 'Las tres campanas', 'The three bells'),
        description: say(
          'Pergunte à Sol sobre o Amaro e toque os sinos como ele fazia.',
          'Pregúntale a Sol por Amaro y toca las campanas como él.',
          'Ask Sol about Amaro, then ring the bells the way he did.',
        ),
        param: {
          room: rooms.lounge,
          itens: [things.yellowBell, things.greenBell, things.redBell].map((objectId) => ({ objectId })),
        },
        testActionPoint: 3,
        actionPt: 15,
      },
      {
        kind: 'container',
        step: 4,
        name: say('Cedro para o cabo', 'Cedro para el mango', 'Cedar for the handle'),
        description: say(
          'Leve uma tábua a Don Julián, atrás da porta verde.',
          'Lleva una tabla a Don Julián, detrás de la puerta verde.',
          'Take a plank to Don Julián, behind the green door.',
        ),
        recipes: [{ recipeId: recipes.plank }],
        actionPt: 10,
      },
      {
        kind: 'position',
        step: 5,
        name: say('Luz para trabalhar', 'Luz para trabajar', 'Light to work by'),
        description: say(
          'Ponha o banquinho ao lado de Don Julián, ou peça ajuda a ele.',
          'Pon el banquito junto a Don Julián, o pídele ayuda.',
          'Put the little stool next to Don Julián, or ask him to help.',
        ),
        param: { room: rooms.workshop, itens: [{ objectId: things.stool }] },
        positionItens: [
          {
            objectId: things.stool,
            x0: stoolPlaces.found.x,
            y0: stoolPlaces.found.y,
            z0: 0,
            x1: stoolPlaces.belongs.x,
            y1: stoolPlaces.belongs.y,
            z1: 0,
          },
        ],
        actionPt: 10,
      },
      {
        kind: 'selectItem',
        step: 6,
        name: say('Uma mancha amarela', 'Una mancha amarilla', 'A spot of yellow'),
        description: say(
          'Don Julián te leva à praça vista de cima. Depois, clique no guarda-chuva, à direita do chafariz.',
          'Don Julián te lleva a la plaza vista desde lo alto. Después haz clic en el paraguas, a la derecha de la fuente.',
          'Don Julián will take you to the square seen from above. Then click on the umbrella, right of the fountain.',
        ),
        param: { room: rooms.board },
        actionPt: 10,
      },
      {
        kind: 'quis',
        step: 6,
        name: say('Conversa de malandro', 'Cuento de pícaro', 'A rogue’s tale'),
        description: say(
          'Ventania jura que o guarda-chuva é dele. Descubra onde ele mente.',
          'Ventania jura que el paraguas es suyo. Descubre dónde miente.',
          'Ventania swears the umbrella is his. Find the lie.',
        ),
        actionPt: 15,
      },
      {
        kind: 'equip',
        step: 7,
        name: say('Cabeça seca', 'Cabeza seca', 'Keep your head dry'),
        description: say(
          'De volta à praça, peça um boné à Gigi, no quiosque de sorvete, e use.',
          'De vuelta en la plaza, pídele una gorra a Gigi, en el quiosco de helados, y póntela.',
          'Back on the square, ask Gigi at the ice cream kiosk for a cap, and wear it.',
        ),
        param: { itens: [{ recipeId: recipes.hat }] },
        actionPt: 10,
      },
      {
        kind: 'check',
        step: 7,
        name: say('O que a praça ensinou', 'Lo que enseñó la plaza', 'What the square taught you'),
        description: say(
          'Marque aqui as duas que são verdade.',
          'Marca aquí las dos que son verdad.',
          'Tick the two that are true.',
        ),
        check: [
          {
            question: say(
              'Quem chega perto é ouvido',
              'A quien se acerca se le oye',
              'Come close and you’ll be heard',
            ),
            answer: true,
          },
          {
            question: say(
              'A avó de Ventania borda',
              'La abuela de Ventania borda',
              'Ventania’s grandmother sews',
            ),
            answer: false,
          },
          {
            question: say(
              'Sinos se tocam na ordem',
              'Las campanas se tocan en orden',
              'Bells are rung in their order',
            ),
            answer: true,
          },
        ],
        maxCheck: 2,
        actionPt: 10,
      },
      {
        kind: 'talkTo',
        step: 8,
        name: say('Devolva à Dona Cida', 'Devuélveselo a Doña Cida', 'Take it back to Dona Cida'),
        description: say(
          'Ela espera por você perto da entrada da praça.',
          'Te espera cerca de la entrada de la plaza.',
          'She’s waiting for you near the entrance of the square.',
        ),
        nid: 'cida',
        param: { nids: { cida: '' } },
        actionPt: 20,
      },
    ],
  };
});
