/*
 * Defines four more characters in the same callback form, with quest steps spread through their
 * answers. Julián carries the longest path: his opening answer links to `umbrella`, where the
 * plank gift runs `until` job 3 and the cedar answer tests that same job, then the job 4 answer
 * links on to `upstairs`, whose trigger names `rooms.board`. His `chair` list tests jobs 0 and 1
 * of another quest, and Tadeu's key quest likewise starts at job 0 and closes on job 1. A `link`
 * has to match a list's property name on the same character exactly, and job numbers have to
 * follow the quests' order.
 */
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { recipes } from '../recipes';
import { rooms } from '../rooms';
import { CHAIR_QUEST, KEY_QUEST, STAFF_QUEST, UMBRELLA_QUEST } from '../story/ids';
import { pictureOf } from '../things';
import { character } from './script';

/**
 * Defaults for this module's characters; plaza.ts holds an equal constant of its own, so a change
 * here doesn't reach the characters there. Julián shows why the spread comes first: he takes
 * `company: 'praca'` from here, then his own `company: 'feitoamao'` on the next line replaces it,
 * leaving him with 'feitoamao' and the shared `event`. With `...here` moved below that line he
 * would end up under 'praca' like Sol, Iara and Tadeu. Changing `company` here therefore affects
 * those three and not him, while changing `event` affects all four.
 */
const here = { company: 'praca', event: DEFAULT_WORLD };

/** In no hurry, ever. */
export const sol = character('sol', ({ say, ask, back }) => ({
  ...here,
  name: 'Sol',
  voice: 'nova',
  welcome: say(
    'E aí, bem-vindo ao Horizonte. Porta aberta, sapato opcional, e o sofá bom é o da esquerda.',
    'Ey, bienvenido al Horizonte. Puerta abierta, zapatos opcionales, y el sofá bueno es el de la izquierda.',
    'Hey, welcome to Horizonte. Doors are open, shoes are optional, and the sofa on the left is the good one.',
  ),
  questions: [
    ask(
      ['Você conhece o Amaro?', '¿Conoces a Amaro?', 'Do you know Amaro?'],
      [
        'O do guarda-chuva? Toda sexta ele tocava os três sinos antes de abrir: primeiro o sol, depois a grama, por último as telhas. Aí podia chover à vontade.',
        '¿El del paraguas? Todos los viernes tocaba las tres campanas antes de abrirlo: primero el sol, luego la hierba, al final las tejas. Y que lloviera lo que quisiera.',
        'Umbrella guy? Every Friday he rang the three bells before he opened it: first the sun, then the grass, then the roof tiles. After that it could rain all it liked.',
      ],
      {
        questions: [
          ask(
            [
              'O sol, a grama, as telhas?',
              '¿El sol, la hierba, las tejas?',
              'The sun, the grass, the tiles?',
            ],
            [
              'Amarelo, verde, vermelho. Eu não disse nada, foi o vento.',
              'Amarillo, verde, rojo. Yo no dije nada, fue el viento.',
              'Yellow, green, red. I said nothing, it was the wind.',
            ],
          ),
          ask(
            ['E o guarda-chuva, cadê?', '¿Y el paraguas, dónde está?', 'So where’s the umbrella?'],
            [
              'Se não está com a Dona Cida, está com o cabo quebrado. Aí é coisa para o Don Julián, na porta verde. Quer que eu te deixe lá?',
              'Si no lo tiene Doña Cida, se le rompió el mango. Y eso es cosa de Don Julián, en la puerta verde. ¿Te dejo allí?',
              'If Dona Cida hasn’t got it, its handle has snapped again. That’s one for Don Julián, behind the green door. Want me to drop you there?',
            ],
            {
              noBack: true,
              questions: [
                ask(
                  ['Quero.', 'Sí, por favor.', 'Yes, please.'],
                  ['Fecha os olhos.', 'Cierra los ojos.', 'Close your eyes.'],
                  {
                    trigger: { kind: 'roomTeleport', param: { roomToGo: rooms.workshop } },
                  },
                ),
                back('Vou a pé.', 'Voy a pie.', 'I’ll walk.'),
              ],
            },
          ),
        ],
      },
    ),
    ask(
      ['Quem toca hoje?', '¿Quién toca hoy?', 'Who’s playing tonight?'],
      [
        'Caio, sete cordas, um microfone. Sexta às oito. Vem cedo se gosta de sentar.',
        'Caio, siete cuerdas, un micrófono. El viernes a las ocho. Ven temprano si te gusta sentarte.',
        'Caio, seven strings, one microphone. Friday at eight. Come early if you like sitting down.',
      ],
    ),
    ask(
      ['Me pergunta alguma coisa de música.', 'Pregúntame algo de música.', 'Ask me something about music.'],
      [
        'Vai: quantas cordas tem o violão do Caio?',
        'Va: ¿cuántas cuerdas tiene la guitarra de Caio?',
        'All right. How many strings does Caio’s guitar have?',
      ],
      {
        noBack: true,
        questions: [
          ask(
            ['Seis', 'Seis', 'Six'],
            [
              'Quase. Ele pôs mais uma porque seis davam pouco trabalho.',
              'Casi. Le puso una más porque seis daban poco trabajo.',
              'Close. He added one because six weren’t enough trouble.',
            ],
          ),
          ask(
            ['Sete', 'Siete', 'Seven'],
            [
              'Você estava ouvindo! Isso vale um ingresso.',
              '¡Estabas escuchando! Eso vale una entrada.',
              'You were listening! That’s worth a ticket.',
            ],
            {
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
          ),
          ask(
            ['Doze', 'Doce', 'Twelve'],
            ['Aí já seria se exibir.', 'Eso ya sería presumir.', 'Now that would be showing off.'],
          ),
        ],
      },
    ),
    ask(
      ['Sou da equipe nova.', 'Soy del equipo nuevo.', 'I’m new on the team.'],
      [
        'Então já é de casa. Regra única: quem toca escolhe a próxima.',
        'Entonces ya eres de la casa. Una sola regla: quien toca elige la siguiente.',
        'Then you’re family. Just one rule: whoever plays picks the next one.',
      ],
      { writTest: { group: STAFF_QUEST, job: 1, npc: 'sol' } },
    ),
  ],
}));

/** A carpenter: no word too many, and every one of them planed. */
export const julian = character('julian', ({ say, ask, back }) => ({
  ...here,
  company: 'feitoamao',
  name: 'Don Julián',
  voice: 'onyx',
  welcome: say(
    'Entra, entra. Cuidado com a serragem. Veio olhar ou veio trabalhar?',
    'Pasa, pasa. Cuidado con la viruta. ¿Vienes a mirar o vienes a trabajar?',
    'Come in, come in. Mind the shavings. Here to look or here to work?',
  ),
  questions: [
    ask(
      [
        'Vim pelo guarda-chuva do Amaro.',
        'Vengo por el paraguas de Amaro.',
        'I’ve come about Amaro’s umbrella.',
      ],
      [
        'Já pus para secar lá em cima. Mas sem cabo novo não se abre. Preciso de uma tábua de cedro, e de luz.',
        'Lo subí a secar. Pero sin mango nuevo no se abre. Necesito una tabla de cedro, y luz.',
        'I’ve put it up high to dry. But it won’t open without a new handle. I need a plank of cedar, and light.',
      ],
      { noBack: true, link: 'umbrella', until: { group: UMBRELLA_QUEST } },
    ),
    ask(
      ['Vim aprender.', 'Vengo a aprender.', 'I’m here to learn.'],
      [
        'Assim que eu gosto. Me traz três tábuas de cedro, da pilha na entrada, e montamos juntos uma cadeira baixa.',
        'Así me gusta. Tráeme tres tablas de cedro, de la pila de la entrada, y armamos juntos una silla baja.',
        'That’s the spirit. Bring me three planks of cedar, from the pile by the door, and we’ll build a low chair together.',
      ],
      {
        writ: { writ: CHAIR_QUEST, job: 0 },
        noBack: true,
        link: 'chair',
      },
    ),
    ask(
      ['De onde vem a madeira?', '¿De dónde sale la madera?', 'Where does the wood come from?'],
      [
        'De árvore que já caiu. O Mateo traz do mato e aqui ela ganha outra vida.',
        'De árboles que ya se cayeron. Mateo los trae del monte y aquí les damos otra vida.',
        'From trees that had already fallen. Mateo brings them down and here they get another life.',
      ],
    ),
  ],
  umbrella: [
    ask(
      ['Não tenho tábua nenhuma.', 'No tengo ninguna tabla.', 'I haven’t got a plank.'],
      [
        'Leva esta. A próxima você acha sozinho: estão empilhadas na entrada.',
        'Llévate esta. La próxima la encuentras tú: están apiladas en la entrada.',
        'Take this one. The next you’ll find yourself: they’re stacked by the door.',
      ],
      {
        action: 'giveItem',
        param: { onetime: true, id: recipes.plank, name: 'Tabla de cedro', quantity: 1 },
        until: { group: UMBRELLA_QUEST, job: 3 },
        noBack: true,
        link: 'umbrella',
      },
    ),
    ask(
      ['Aqui está o cedro.', 'Aquí está el cedro.', 'Here’s the cedar.'],
      [
        'Bom veio. Cheira. Isso aguenta vinte invernos.',
        'Buena veta. Huele. Esto aguanta veinte inviernos.',
        'Good grain. Smell that. It’ll see twenty winters.',
      ],
      {
        noBack: true,
        link: 'umbrella',
        writTest: {
          group: UMBRELLA_QUEST,
          job: 3,
          hands: true,
          fail: say(
            'Isso aí é ar. Eu pedi cedro. Está empilhado na entrada.',
            'Eso es aire. Yo pedí cedro. Está apilado en la entrada.',
            'That is air. I asked for cedar. It’s stacked by the door.',
          ),
        },
      },
    ),
    ask(
      [
        'Me ajuda a pôr o banquinho na luz?',
        '¿Me ayuda a poner el banquito a la luz?',
        'Will you help me get the stool into the light?',
      ],
      [
        'Um, dois, já. Pronto. Agora eu vejo o que faço. O guarda-chuva está lá no alto: sobe até a praça vista de cima.',
        'Uno, dos, ya. Listo. Ahora veo lo que hago. El paraguas está arriba: sube a la plaza vista desde lo alto.',
        'One, two, up. There. Now I can see what I’m doing. The umbrella is up high: go to the square seen from above.',
      ],
      {
        noBack: true,
        link: 'upstairs',
        writTest: { group: UMBRELLA_QUEST, job: 4, hands: true },
      },
    ),
    back('Já volto.', 'Ahora vuelvo.', 'I’ll be right back.'),
  ],
  upstairs: [
    ask(
      ['Me leva lá para cima?', '¿Me lleva arriba?', 'Will you take me up?'],
      ['Segura firme.', 'Agárrate.', 'Hold on.'],
      {
        trigger: { kind: 'roomTeleport', param: { roomToGo: rooms.board } },
      },
    ),
    back('Obrigado, Don Julián.', 'Gracias, Don Julián.', 'Thank you, Don Julián.'),
  ],
  chair: [
    ask(
      ['Juntei as três tábuas.', 'Junté las tres tablas.', 'I’ve got the three planks.'],
      [
        'Contei três. Agora encaixa, sem prego: prego é para quem tem pressa.',
        'Cuento tres. Ahora encájalas, sin clavos: los clavos son para quien tiene prisa.',
        'I count three. Now joint them, no nails: nails are for people in a hurry.',
      ],
      {
        noBack: true,
        link: 'chair',
        writTest: {
          group: CHAIR_QUEST,
          job: 0,
          hands: true,
          fail: say(
            'Três, eu disse. Conta de novo. Estão empilhadas na entrada.',
            'Tres, dije. Cuenta otra vez. Están apiladas en la entrada.',
            'Three, I said. Count again. They’re stacked by the door.',
          ),
        },
      },
    ),
    ask(
      ['Encaixei tudo. Olha!', 'Ya encajé todo. ¡Mire!', 'All jointed. Look!'],
      [
        'Uma cadeira baixa. Manca um pouco: todas as boas mancam um pouco. É sua, leva para casa.',
        'Una silla baja. Cojea un poco: todas las buenas cojean un poco. Es tuya, llévatela a casa.',
        'A low chair. It wobbles a little: all the good ones do. It’s yours, take it home.',
      ],
      {
        writTest: {
          group: CHAIR_QUEST,
          job: 1,
          npc: 'julian',
          last: true,
          fail: say(
            'Primeiro as três tábuas, aqui na bancada. Esta a gente encaixa junto.',
            'Primero las tres tablas, aquí en el banco. Esta la encajamos juntos.',
            'First the three planks, here on the bench. This one we joint together.',
          ),
        },
      },
    ),
    back('Vou buscar madeira.', 'Voy por madera.', 'I’ll go and get some wood.'),
  ],
}));

/** Keeps everything, and knows where. */
export const iara = character('iara', ({ say, ask }) => ({
  ...here,
  name: 'Iara',
  voice: 'shimmer',
  welcome: say(
    'Oi! Pode entrar, só não tira nada da ordem. Quer dizer, da minha ordem.',
    '¡Hola! Pasa, pero no desordenes nada. Bueno, nada de mi orden.',
    'Hello! Come in, just don’t disturb the order. My order, that is.',
  ),
  questions: [
    ask(
      ['O que você guarda aqui?', '¿Qué guardas aquí?', 'What do you keep here?'],
      [
        'O que a praça esquece: jornais, placas, uma bola de campeonato. Se ninguém busca em um ano, ganha etiqueta.',
        'Lo que la plaza olvida: diarios, carteles, una pelota de campeonato. Si nadie lo busca en un año, se gana una etiqueta.',
        'What the square forgets: papers, signs, a championship ball. If nobody asks for it within a year, it gets a label.',
      ],
    ),
    ask(
      [
        'Tem um guarda-chuva amarelo aí?',
        '¿Hay un paraguas amarillo por ahí?',
        'Is there a yellow umbrella in here?',
      ],
      [
        'Ficha 312: “Guarda-chuva amarelo. Retirado por Cida. Devolvido por um recém-chegado.” Trinta e sete vezes. Curioso, não?',
        'Ficha 312: «Paraguas amarillo. Retirado por Cida. Devuelto por un recién llegado.» Treinta y siete veces. Curioso, ¿no?',
        'Card 312: “Yellow umbrella. Taken out by Cida. Returned by a newcomer.” Thirty-seven times. Funny, that.',
      ],
    ),
    ask(
      ['Qual é a coisa mais antiga?', '¿Qué es lo más antiguo?', 'What’s the oldest thing?'],
      [
        'O rádio de pilha. Ainda pega uma estação só, e ela só toca choro.',
        'La radio a pilas. Todavía agarra una sola emisora, que solo pasa choro.',
        'The battery radio. It still gets one station, and that only plays choro.',
      ],
    ),
  ],
}));

/** Has lost something else every time. */
export const tadeu = character('tadeu', ({ say, ask }) => ({
  ...here,
  name: 'Tadeu',
  voice: 'echo',
  welcome: say(
    'Você não viu uma chave por aí, viu? Pequena, dourada, com cara de importante.',
    '¿No habrás visto una llave por ahí? Pequeña, dorada, con cara de importante.',
    'You haven’t seen a key around, have you? Small, golden, looks important.',
  ),
  questions: [
    ask(
      ['Chave de quê?', '¿Llave de qué?', 'A key to what?'],
      [
        'Esse é o problema. Se eu soubesse o que ela abre, procurava lá dentro.',
        'Ese es el problema. Si supiera qué abre, la buscaría ahí dentro.',
        'That’s the trouble. If I knew what it opens, I’d look in there.',
      ],
    ),
    ask(
      ['Quer ajuda para procurar?', '¿Te ayudo a buscar?', 'Shall I help you look?'],
      [
        'Quero! Você olha embaixo das mesas, eu olho com cara de preocupado.',
        '¡Sí! Tú miras debajo de las mesas, yo miro con cara de preocupado.',
        'Yes! You look under the tables, I’ll look worried.',
      ],
      { writ: { writ: KEY_QUEST, job: 0 } },
    ),
    ask(
      ['É esta aqui?', '¿Es esta?', 'Is it this one?'],
      [
        'É ela! Abre a caixa onde eu guardo as chaves. Vou pôr num lugar seguro. Pronto. … Você viu onde eu pus?',
        '¡Es ella! Abre la caja donde guardo las llaves. La voy a poner en un lugar seguro. Listo. … ¿Viste dónde la puse?',
        'That’s the one! It opens the box I keep my keys in. I’ll put it somewhere safe. There. … Did you see where I put it?',
      ],
      {
        writTest: {
          group: KEY_QUEST,
          job: 1,
          npc: 'tadeu',
          last: true,
          fail: say(
            'Isso é a sua mão. A minha é dourada. A chave, digo.',
            'Esa es tu mano. La mía es dorada. La llave, digo.',
            'That’s your hand. Mine’s golden. My key, I mean.',
          ),
        },
      },
    ),
  ],
}));
