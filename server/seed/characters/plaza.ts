/*
 * Builds the dialogue definitions of four characters, each by handing `character` an id and a
 * callback that returns one object. The callback receives helpers, and the texts given to them run
 * in a fixed order: Portuguese, Spanish, English. Conversation branches either by nesting
 * `questions` inside an answer or by a `link` that names another list on the same object, as `cap`
 * does for Gigi. The umbrella story ties the characters together through job numbers under
 * `UMBRELLA_QUEST`: Cida's first question carries job 0, Gigi's cap list uses job 7, and Cida's
 * closing answer tests job 9 with `last`. Those numbers have to agree with the quest's own
 * definition.
 */
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { recipes } from '../recipes';
import { rooms } from '../rooms';
import { UMBRELLA_QUEST } from '../story/ids';
import { pictureOf, tokens } from '../things';
import { character } from './script';

/**
 * Shared fields that every character below spreads in first, so one edit here moves all four to
 * another company or event. Spread order matters: a key written after `...here` replaces the
 * shared one, while the same key written before it would be overwritten. Each spread copies the
 * two fields into a new object, so the definitions don't share this one. Keep the constant above
 * the `character` calls: if a callback runs while the module is still loading, reading a `const`
 * declared further down throws a ReferenceError.
 */
const here = { company: 'praca', event: DEFAULT_WORLD };

/** Knows everybody, calls everybody "my dear", and has lost something. */
export const cida = character('cida', ({ say, ask, back }) => ({
  ...here,
  name: say('Dona Cida', 'Doña Cida', 'Dona Cida'),
  voice: 'shimmer',
  welcome: say(
    'Oi, meu bem! Que bom te ver na praça. Senta um pouquinho: o que você quiser saber, eu conto.',
    '¡Hola, mi cielo! Qué bueno verte en la plaza. Siéntate un ratito: lo que quieras saber, te lo cuento.',
    'Hello, my dear! How nice to see you on the square. Sit down a minute: whatever you’d like to know, I’ll tell you.',
  ),
  questions: [
    ask(
      [
        'Precisa de ajuda com alguma coisa?',
        '¿Necesita ayuda con algo?',
        'Do you need a hand with anything?',
      ],
      [
        'Ai, preciso! Perdi o guarda-chuva amarelo do Amaro, e sexta vai chover. Ele andou por aqui agora há pouco: olha em volta do chafariz, tem três coisas fora do lugar.',
        '¡Ay, sí! Perdí el paraguas amarillo de Amaro, y el viernes llueve. Estuvo por aquí hace un momento: mira alrededor de la fuente, hay tres cosas fuera de lugar.',
        'Oh, I do! I’ve lost Amaro’s yellow umbrella, and it’s going to rain on Friday. It was here a moment ago: look around the fountain, three things are out of place.',
      ],
      { writ: { writ: UMBRELLA_QUEST, job: 0 }, until: { group: UMBRELLA_QUEST, job: 0 } },
    ),
    ask(
      ['Sobre o guarda-chuva amarelo…', 'Sobre el paraguas amarillo…', 'About the yellow umbrella…'],
      ['Conta, conta! Achou?', '¡Cuenta, cuenta! ¿Apareció?', 'Tell me, tell me! Have you found it?'],
      {
        noBack: true,
        questions: [
          ask(
            ['Achei. Aqui está.', 'Lo encontré. Aquí está.', 'I have. Here it is.'],
            [
              'O guarda-chuva do Amaro… Agora senta, que vou te contar um segredo: eu nunca perdi nada. Toda vez que chega alguém novo, eu esqueço ele num canto, e a pessoa volta conhecendo a praça inteira. Este aqui é seu. Quando chover, abre para quem estiver do lado.',
              'El paraguas de Amaro… Ahora siéntate, que te cuento un secreto: yo nunca perdí nada. Cada vez que llega alguien nuevo, lo olvido en un rincón, y esa persona vuelve conociendo toda la plaza. Este es tuyo. Cuando llueva, ábrelo para quien tengas al lado.',
              'Amaro’s umbrella… Now sit down, I’ll tell you a secret: I never lost a thing. Whenever somebody new arrives I forget it in some corner, and they come back knowing the whole square. This one is yours. When it rains, open it for whoever is next to you.',
            ],
            {
              writTest: {
                group: UMBRELLA_QUEST,
                job: 9,
                npc: 'cida',
                last: true,
                fail: say(
                  'Ainda não, meu bem. Olha ali na sua lista de missões: falta um pedacinho da história.',
                  'Todavía no, mi cielo. Mira tu lista de misiones: falta un pedacito de la historia.',
                  'Not quite, my dear. Look at your list of quests: there’s a little piece of the story missing.',
                ),
              },
            },
          ),
          back('Ainda estou procurando.', 'Sigo buscando.', 'I’m still looking.'),
        ],
      },
    ),
    ask(
      ['O que tem para fazer aqui?', '¿Qué se puede hacer aquí?', 'What is there to do here?'],
      [
        'Ih, bastante coisa! No Horizonte tem música, na oficina do Mateo se aprende a serrar sem perder dedo, e aqui no café… aqui a gente conversa.',
        '¡Uy, mucho! En el Horizonte hay música, en el taller de Mateo se aprende a serrar sin perder dedos, y aquí en el café… aquí se conversa.',
        'Oh, plenty! There’s music at the Horizonte, in Mateo’s workshop you learn to saw and keep your fingers, and here at the café… here we talk.',
      ],
      {
        questions: [
          ask(
            ['Me leva ao Horizonte?', '¿Me lleva al Horizonte?', 'Will you take me to the Horizonte?'],
            [
              'Vamos! Diz ao Malik que eu mandei um abraço.',
              '¡Vamos! Dile a Malik que le mando un abrazo.',
              'Come along! Give Malik my love.',
            ],
            { trigger: { kind: 'roomTeleport', param: { roomToGo: rooms.lounge } } },
          ),
        ],
      },
    ),
    ask(
      ['Como falo com as outras pessoas?', '¿Cómo hablo con la gente?', 'How do I talk to people?'],
      [
        'É só chegar perto. Quem está a poucos passos te escuta; quem está longe, não. Se quiser sossego, senta no banco atrás da árvore.',
        'Basta con acercarte. Quien está a pocos pasos te oye; quien está lejos, no. Si quieres calma, siéntate en el banco de atrás del árbol.',
        'Just walk up to them. Whoever is a few steps away hears you, whoever is far off doesn’t. If you want some peace, take the bench behind the tree.',
      ],
    ),
    ask(
      ['Tem café?', '¿Hay café?', 'Is there any coffee?'],
      [
        'Tem que ter, né? Toma, esse é por minha conta. Amanhã eu te sirvo outro.',
        '¡Tiene que haber! Toma, este lo invito yo. Mañana te sirvo otro.',
        'There’d better be! Here, this one’s on me. Tomorrow I’ll pour you another.',
      ],
      { action: { id: 7, param: { item: recipes.cup, quantity: 1, periodicity: 1440 } } },
    ),
  ],
}));

/** Short sentences and a straight face. */
export const nino = character('nino', ({ say, ask }) => ({
  ...here,
  name: 'Nino',
  voice: 'alloy',
  welcome: say(
    'Bem-vindo ao Café Aurora! Balcão ou mesa? No balcão a conversa é melhor.',
    '¡Bienvenido al Café Aurora! ¿Barra o mesa? En la barra se conversa mejor.',
    'Welcome to Café Aurora! Bar or table? The talk is better at the bar.',
  ),
  questions: [
    ask(
      ['Um café, por favor.', 'Un café, por favor.', 'A coffee, please.'],
      ['Saindo. Cuidado que está quente.', 'Marchando. Cuidado, que quema.', 'Coming up. Mind, it’s hot.'],
      { action: { id: 7, param: { item: recipes.cup, quantity: 1, periodicity: 720 } } },
    ),
    ask(
      ['Quem torra o café?', '¿Quién tuesta el café?', 'Who roasts the coffee?'],
      [
        'O Tomás, às quintas. Dá para sentir o cheiro lá da fonte.',
        'Tomás, los jueves. Se huele desde la fuente.',
        'Tomás, on Thursdays. You can smell it from the fountain.',
      ],
    ),
    ask(
      ['Viu um guarda-chuva amarelo?', '¿Viste un paraguas amarillo?', 'Have you seen a yellow umbrella?'],
      [
        'Vi passar. Sozinho, não estava.',
        'Lo vi pasar. Solo no iba.',
        'I saw it go by. Not on its own, though.',
      ],
    ),
  ],
}));

/** Believes that there is a flavour for everything. */
export const gigi = character('gigi', ({ say, ask, back }) => ({
  ...here,
  name: 'Gigi',
  voice: 'nova',
  welcome: say(
    'Oi! Hoje tem pistache, maracujá e um que ainda não tem nome.',
    '¡Hola! Hoy hay pistacho, maracuyá y uno que todavía no tiene nombre.',
    'Hi! Today there’s pistachio, passion fruit and one that hasn’t got a name yet.',
  ),
  questions: [
    ask(
      ['Quero o que não tem nome.', 'Quiero el que no tiene nombre.', 'I’ll have the one without a name.'],
      [
        'Que coragem! Agora você tem que batizar. O último que provou disse “terça-feira”.',
        '¡Valiente! Ahora tienes que ponerle uno. El último que lo probó dijo «martes».',
        'Brave! Now you have to name it. The last one who tried said “Tuesday”.',
      ],
    ),
    ask(
      ['Vai chover, né?', 'Va a llover, ¿no?', 'It’s going to rain, isn’t it?'],
      [
        'Sexta, com certeza: o sorvete de limão está murcho. Você não vai andar por aí sem nada na cabeça!',
        'El viernes, seguro: el helado de limón está decaído. ¡No irás por ahí con la cabeza descubierta!',
        'On Friday, definitely: the lemon sorbet is drooping. You’re not going out with nothing on your head!',
      ],
      { noBack: true, link: 'cap' },
    ),
    ask(
      ['O que passa no telão?', '¿Qué dan en la pantalla?', 'What’s on the big screen?'],
      [
        'O que a gente pedir. Senta nos bancos e, se cansar, volta para outro sorvete.',
        'Lo que la gente pida. Siéntate en los bancos y, si te aburres, vuelves por otro helado.',
        'Whatever people ask for. Take a bench and, if you get bored, come back for another ice cream.',
      ],
    ),
  ],
  cap: [
    ask(
      ['Me empresta um boné?', '¿Me prestas una gorra?', 'Could you lend me a cap?'],
      [
        'Empresto nada: é seu! Da praça, cor de praça.',
        'Nada de prestar: ¡es tuya! De la plaza, color de plaza.',
        'Lend? It’s yours! From the square, in the colour of the square.',
      ],
      {
        noBack: true,
        link: 'cap',
        // Caps get lost, and the story can't do without one.
        action: { id: 7, param: { item: recipes.hat, quantity: 1, periodicity: 60 } },
        until: { group: UMBRELLA_QUEST, job: 7 },
      },
    ),
    ask(
      ['E como ficou?', '¿Y cómo me queda?', 'And how does it look?'],
      [
        'Deixa eu ajeitar… Pronto. Agora sim: pode cair o céu.',
        'Deja que te la acomode… Listo. Ahora sí, que se caiga el cielo.',
        'Let me put it straight… There. Now let it pour.',
      ],
      {
        noBack: true,
        link: 'cap',
        writTest: {
          group: UMBRELLA_QUEST,
          job: 7,
          hands: true,
          fail: say(
            'Fica ótimo, se você usar. Cadê o boné? Pede um que eu te dou.',
            'Te queda genial, si te la pones. ¿Y la gorra? Pídeme una, que te la doy.',
            'Lovely, if you wore one. Where’s the cap? Ask me and I’ll give you one.',
          ),
        },
      },
    ),
    back('Prefiro me molhar.', 'Prefiero mojarme.', 'I’d rather get wet.'),
  ],
}));

/**
 * A stall rather than a talker: `questions` is an empty list and there is no `voice`, so the
 * welcome is its entire dialogue, and the callback takes only `say`. What sets it apart from the
 * other three is `owner`, `thumbnail` and `purchaseToken`. The owner is a plain string, so
 * renaming that id elsewhere means changing it here by hand, whereas the token and the picture go
 * through `tokens` and `pictureOf` from the shared things module. The name passes through `say`
 * because it differs by language; Nino and Gigi use one string for all three.
 */
export const banca = character('banca', ({ say }) => ({
  ...here,
  name: say('Banca da Grace', 'El puesto de Grace', 'Grace’s Garden Stall'),
  owner: 'grace',
  thumbnail: pictureOf('tomato'),
  welcome: say(
    'Tudo aqui estava na terra hoje de manhã. O preço está na etiqueta, as histórias são de graça.',
    'Todo esto estaba en la tierra esta mañana. El precio está en la etiqueta, las historias son gratis.',
    'Everything here was in the ground this morning. Prices are on the labels, stories are free.',
  ),
  questions: [],
  purchaseToken: tokens.zintel,
}));
