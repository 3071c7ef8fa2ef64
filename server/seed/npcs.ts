import type { NpcDialog } from '../../src/model/npc';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Book } from './book';
import { figureOf } from './figures';
import { item } from './items';
import { recipe, recipes } from './recipes';
import { rooms } from './rooms';
import { pictureOf, tokens } from './things';

const back = (question: string) => ({ id: -1, question });

/** How each of them looks. */
const figures: Record<string, string> = {
  cida: 'ingrid',
  nino: 'bruno',
  gigi: 'sofia',
  sol: 'amara',
  julian: 'rui',
  banca: 'noor',
  iara: 'maya',
  tadeu: 'leo',
};

/** Who stands in the rooms and always has time to talk. */
export const npcs: readonly (NpcDialog & { name: string; company: string })[] = [
  {
    id: 'cida',
    name: 'Dona Cida',
    company: 'VANTORA',
    event: DEFAULT_WORLD,
    thumbnail: pictureOf('coffee'),
    welcome: 'Bom dia, meu bem! Primeira vez na praça? Senta um pouquinho que eu te conto como funciona.',
    questions: [
      {
        id: 1,
        question: 'O que tem para fazer aqui?',
        answer:
          'Ih, bastante coisa! No Horizonte tem música, no taller do Mateo se aprende a serrar sem perder dedo, e aqui no café… aqui a gente conversa.',
        questions: [
          {
            id: 2,
            question: 'Como chego no Horizonte?',
            answer: 'É a porta ali do lado do café. Quer que eu te leve até lá?',
            noBack: true,
            questions: [
              {
                id: 3,
                question: 'Quero, sim!',
                answer: 'Então vamos. Diz ao Malik que eu mandei um abraço.',
                trigger: { kind: 'roomTeleport', param: { roomToGo: rooms.lounge } },
              },
              back('Agora não, obrigado.'),
            ],
          },
          back('Entendi, obrigado!'),
        ],
      },
      {
        id: 4,
        question: 'Como falo com as outras pessoas?',
        answer:
          'É só chegar perto. Quem está a poucos passos te escuta; quem está longe, não. Se quiser sossego, senta no banco atrás da árvore.',
      },
      {
        id: 5,
        question: 'Tem café?',
        answer: 'Tem que ter, né? Toma, esse é por minha conta. Amanhã eu te sirvo outro.',
        action: { id: 7, param: { item: recipes.cup, quantity: 1, periodicity: 1440 } },
      },
      {
        id: 6,
        question: 'Posso ajudar em alguma coisa?',
        answer: 'Pode! Dá uma volta pela praça e conhece o pessoal. Depois volta aqui e me conta.',
        writ: { writ: 'boas-vindas', job: 0 },
      },
    ],
  },
  {
    id: 'nino',
    name: 'Nino',
    company: 'VANTORA',
    event: DEFAULT_WORLD,
    thumbnail: pictureOf('coffee'),
    welcome: 'Bem-vindo ao Café Aurora! Balcão ou mesa? No balcão a conversa é melhor.',
    questions: [
      {
        id: 1,
        question: 'Um café, por favor.',
        answer: 'Saindo. Cuidado que está quente.',
        action: { id: 7, param: { item: recipes.cup, quantity: 1, periodicity: 720 } },
      },
      {
        id: 2,
        question: 'Quem torra o café?',
        answer: 'O Tomás, às quintas. Dá para sentir o cheiro lá da fonte.',
      },
      {
        id: 3,
        question: 'E essa barulheira lá fora?',
        answer: 'É a praça. A gente se acostuma, depois sente falta.',
      },
    ],
  },
  {
    id: 'gigi',
    name: 'Gigi',
    company: 'VANTORA',
    event: DEFAULT_WORLD,
    thumbnail: pictureOf('cake'),
    welcome: '¡Hola! Hoy hay pistacho, maracuyá y uno que todavía no tiene nombre.',
    questions: [
      {
        id: 1,
        question: 'Quiero el que no tiene nombre.',
        answer: '¡Valiente! Ahora tienes que ponerle uno. El último que lo probó dijo «martes».',
      },
      {
        id: 2,
        question: '¿Qué dan en la pantalla?',
        answer: 'Lo que la gente pida. Siéntate en los bancos y, si te aburres, vuelves por otro helado.',
      },
    ],
  },
  {
    id: 'sol',
    name: 'Sol',
    company: 'VANTORA',
    event: DEFAULT_WORLD,
    thumbnail: pictureOf('headphones'),
    welcome:
      'Hey, welcome to Horizonte. Doors are open, shoes are optional, and the sofa on the left is the good one.',
    questions: [
      {
        id: 1,
        question: 'Who’s playing tonight?',
        answer: 'Caio, seven strings, one microphone. Friday at eight. Come early if you like sitting down.',
      },
      {
        id: 2,
        question: 'Can I play too?',
        answer:
          'Anyone can. Stand on the stage, ask Malik for the microphone, and the whole room will hear you.',
      },
      {
        id: 3,
        question: 'Ask me something about music.',
        answer: 'All right. How many strings does Caio’s guitar have?',
        noBack: true,
        questions: [
          { id: 4, question: 'Six', answer: 'Close. He added one because six weren’t enough trouble.' },
          {
            id: 5,
            question: 'Seven',
            answer: 'You were listening! That’s worth a ticket.',
            isRight: true,
            action: 'giveItem',
            param: {
              onetime: true,
              id: recipes.ticket,
              name: 'Ingresso do Horizonte',
              quantity: 1,
              thumbnail: pictureOf('ticket'),
            },
          },
          { id: 6, question: 'Twelve', answer: 'Now that would be showing off.' },
        ],
      },
    ],
  },
  {
    id: 'julian',
    name: 'Don Julián',
    company: 'feitoamao',
    event: DEFAULT_WORLD,
    thumbnail: pictureOf('hammer'),
    welcome: 'Pasa, pasa. Cuidado con la viruta. ¿Vienes a mirar o vienes a trabajar?',
    questions: [
      {
        id: 1,
        question: 'Vengo a aprender.',
        answer:
          'Así me gusta. Busca tres tablas de cedro y arma una silla baja. Si cojea, la arreglamos juntos.',
        writ: { writ: 'primera-silla', job: 0 },
      },
      {
        id: 2,
        question: '¿De dónde sale la madera?',
        answer: 'De árboles que ya se cayeron. Mateo los trae del monte y aquí les damos otra vida.',
      },
      {
        id: 3,
        question: 'Solo miro, gracias.',
        answer: 'Mirar también enseña. Ahí tienes un banco.',
      },
    ],
  },
  {
    id: 'iara',
    name: 'Iara',
    company: 'VANTORA',
    event: DEFAULT_WORLD,
    thumbnail: pictureOf('document'),
    welcome: 'Oi! Pode entrar, só não tira nada da ordem. Quer dizer, da minha ordem.',
    questions: [
      {
        id: 1,
        question: 'O que você guarda aqui?',
        answer:
          'O que a praça esquece: jornais, placas, uma bola de campeonato. Se ninguém busca em um ano, ganha etiqueta.',
      },
      {
        id: 2,
        question: 'Qual é a coisa mais antiga?',
        answer:
          'O rádio de pilha. Ainda pega uma estação só, e ela só toca choro. Chega perto que dá para conversar ali.',
      },
      {
        id: 3,
        question: 'Posso levar alguma coisa?',
        answer: 'Pode levar uma história. O resto está catalogado.',
      },
    ],
  },
  {
    id: 'tadeu',
    name: 'Tadeu',
    company: 'VANTORA',
    event: DEFAULT_WORLD,
    thumbnail: pictureOf('key'),
    welcome: 'Você não viu uma chave por aí, viu? Pequena, dourada, com cara de importante.',
    questions: [
      {
        id: 1,
        question: 'Chave de quê?',
        answer: 'Esse é o problema. Se eu soubesse o que ela abre, procurava lá dentro.',
      },
      {
        id: 2,
        question: 'Quer ajuda para procurar?',
        answer: 'Quero! Você olha embaixo das mesas, eu olho com cara de preocupado.',
      },
    ],
  },
  {
    id: 'banca',
    name: 'Grace’s Garden Stall',
    company: 'VANTORA',
    event: DEFAULT_WORLD,
    owner: 'grace',
    thumbnail: pictureOf('tomato'),
    welcome: 'Everything here was in the ground this morning. Prices are on the labels, stories are free.',
    questions: [],
    purchaseToken: tokens.zintel,
    sellToken: tokens.garden,
  },
];

/** What an NPC item's `param` tells the world pages. */
export function npcParam(id: string): Record<string, unknown> {
  const { name } = npcs.find((npc) => npc.id === id)!;
  const { avatar, profile_picture, avatarUrl } = figureOf(figures[id]!);
  return { nid: id, npcId: id, name, avatar, profile_picture, model: avatarUrl };
}

export function writeNpcs(book: Book): void {
  for (const npc of npcs) {
    book.document(`npcs/${npc.id}`, npc);
    book.document(`company-npcs/${npc.company}/npcs/${npc.id}`, npc);
  }
  const stock: [string, number][] = [
    [recipes.tomato, 24],
    [recipes.seeds, 40],
    [recipes.beans, 12],
  ];
  for (const [id, quantity] of stock) {
    const { name, cost, thumbnail, tokenId } = recipe(id);
    const goods = item(book, { name, cost, thumbnail, tokenId, quantity, recipeId: id, owner: 'grace' });
    book.document(`npcs/banca/container/${goods.objectId}`, goods);
  }
}
