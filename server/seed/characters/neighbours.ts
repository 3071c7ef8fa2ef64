/*
 * Builds eleven characters on one pattern: an id, a builder that gets say and ask, and an object
 * made of shared fields, a welcome and a list of questions. Most differ only in their words, and
 * four go further. Dalva asks nothing and carries a purchase token instead, Jacinto's first answer
 * hands out an item, Dora's first answer opens a second level of questions, and Lia belongs to
 * another company. Extras for a single answer go in the optional third argument of ask, while
 * extras for the whole character sit beside its welcome.
 */
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { recipes } from '../recipes';
import { tokens } from '../things';
import { character } from './script';

const here = { company: 'praca', event: DEFAULT_WORLD };

/** Shows people to their seats, and has seen every film but the end. */
export const anselmo = character('anselmo', ({ say, ask }) => ({
  ...here,
  name: 'Seu Anselmo',
  voice: 'onyx',
  welcome: say(
    'Boa noite! Aqui é sempre boa noite. Pipoca à esquerda, fila do meio, e silêncio só se o filme merecer.',
    '¡Buenas noches! Aquí siempre es de noche. Palomitas a la izquierda, fila del medio, y silencio solo si la película lo merece.',
    'Good evening! It’s always evening in here. Popcorn’s on the left, sit in the middle, and hush only if the film deserves it.',
  ),
  questions: [
    ask(
      ['O que está passando?', '¿Qué están dando?', 'What’s on?'],
      [
        'A nossa praça, filmada por quem passa. O papel principal muda todo dia. Hoje pode ser você.',
        'Nuestra plaza, filmada por quien pasa. El papel principal cambia cada día. Hoy puedes ser tú.',
        'Our own square, filmed by whoever walks by. The lead changes every day. Today it could be you.',
      ],
    ),
    ask(
      ['E aquela porta verde?', '¿Y esa puerta verde?', 'And that green door?'],
      [
        'A cúpula. Lá a noite cai em volta de você, com fogos e tudo. Leve alguém pela mão.',
        'La cúpula. Ahí la noche cae a tu alrededor, con fuegos y todo. Lleva a alguien de la mano.',
        'The dome. In there night falls all around you, fireworks included. Take somebody by the hand.',
      ],
    ),
  ],
}));

/** Sells what is hot, and what glows. */
export const dalva = character('dalva', ({ say }) => ({
  ...here,
  name: 'Dalva',
  voice: 'shimmer',
  welcome: say(
    'Milho na brasa, pão quentinho e lanterna acesa! A praça dorme cedo, a ladeira não.',
    '¡Maíz a la brasa, pan calentito y farol encendido! La plaza se duerme temprano, la cuesta no.',
    'Grilled corn, warm bread and lanterns already lit! The square goes to bed early. This street doesn’t.',
  ),
  questions: [],
  purchaseToken: tokens.zintel,
}));

/** Knows every light in the old tree. */
export const jacinto = character('jacinto', ({ say, ask }) => ({
  ...here,
  name: 'Jacinto',
  voice: 'echo',
  welcome: say(
    'Está vendo a árvore? Cada lanterna é de alguém que voltou. A sua ainda está na minha caixa.',
    '¿Ves el árbol? Cada farol es de alguien que volvió. El tuyo todavía está en mi caja.',
    'See the tree? Each lantern belongs to somebody who came back. Yours is still in my box.',
  ),
  questions: [
    ask(
      ['Como ganho a minha?', '¿Cómo gano el mío?', 'How do I get mine?'],
      [
        'Assim: perguntando. Toma, está acesa. Volte amanhã e eu acendo outra. Quase ninguém acredita que é tão fácil.',
        'Así: preguntando. Toma, está encendido. Vuelve mañana y enciendo otro. Casi nadie cree que sea tan fácil.',
        'Like this: by asking. Here, it’s lit. Come back tomorrow and I’ll light another. Hardly anybody believes it’s that easy.',
      ],
      { action: { id: 7, param: { item: recipes.paperLight, quantity: 1, periodicity: 1440 } } },
    ),
    ask(
      ['Por que uma delas sobe?', '¿Por qué uno de ellos sube?', 'Why is one of them going up?'],
      [
        'Vai dar boa-noite à lua e já volta. É educada.',
        'Va a darle las buenas noches a la luna y vuelve. Es muy educado.',
        'It’s off to say good night to the moon. Back in a minute. Lovely manners.',
      ],
    ),
  ],
}));

/** Waters the flower show. */
export const iris = character('iris', ({ say, ask }) => ({
  ...here,
  name: 'Íris',
  voice: 'nova',
  welcome: say(
    'Entra devagar, elas estão se exibindo. Começa no vermelho, dá a volta e termina no azul.',
    'Entra despacio, se están luciendo. Empieza en el rojo, da la vuelta y termina en el azul.',
    'Come in slowly, they’re showing off. Start at red, walk all the way round and finish at blue.',
  ),
  questions: [
    ask(
      ['Qual ganhou o prêmio?', '¿Cuál ganó el premio?', 'Which one won the prize?'],
      [
        'O vaso da Grace, ali no meio. Ela diz que só conversa com ele. Eu já ouvi: são conversas longas.',
        'El florero de Grace, ahí en el medio. Ella dice que solo le habla. Yo la escuché: son charlas largas.',
        'Grace’s vase, there in the middle. She says all she does is talk to it. I’ve listened in. They’re long talks.',
      ],
    ),
    ask(
      ['Posso levar uma muda?', '¿Puedo llevarme un esqueje?', 'May I take a cutting?'],
      [
        'Na banca da praça há sementes. Aqui a gente só leva o cheiro.',
        'En el puesto de la plaza hay semillas. De aquí solo se lleva el perfume.',
        'There are seeds at the stall in the square. In here you only take the scent home.',
      ],
    ),
  ],
}));

/** Writes down what the neighbours decide. */
export const dora = character('dora', ({ say, ask }) => ({
  ...here,
  name: 'Dora',
  voice: 'nova',
  welcome: say(
    'Senta, que já vai começar. Na ata está escrito que já começou, mas eu arredondo.',
    'Siéntate, que ya empieza. En el acta dice que ya empezó, pero yo redondeo.',
    'Take a seat, we’re about to start. The minutes say we already have, but I round.',
  ),
  questions: [
    ask(
      ['Quero votar.', 'Quiero votar.', 'I’d like to vote.'],
      ['Caneta na mão. Qual?', 'Bolígrafo en mano. ¿Cuál?', 'Pen’s ready. Which one?'],
      {
        questions: [
          ask(
            ['A, o coral.', 'A, el coral.', 'A, the coral one.'],
            [
              'Anotado. O Tomás te pagou um café, foi?',
              'Anotado. Tomás te invitó a un café, ¿verdad?',
              'Noted. Tomás bought you a coffee, didn’t he?',
            ],
          ),
          ask(
            ['B, o verde.', 'B, el verde.', 'B, the green one.'],
            [
              'Anotado. Combina com as árvores, se alguém regar.',
              'Anotado. Combina con los árboles, si alguien los riega.',
              'Noted. It goes with the trees, if anybody waters them.',
            ],
          ),
          ask(
            ['C, o amarelo.', 'C, el amarillo.', 'C, the yellow one.'],
            [
              'Anotado. Sol até em dia de chuva.',
              'Anotado. Sol hasta cuando llueve.',
              'Noted. Sunshine even when it rains.',
            ],
          ),
          ask(
            ['D, o azul.', 'D, el azul.', 'D, the blue one.'],
            [
              'Anotado. É o meu também, mas a ata não tem opinião.',
              'Anotado. También es el mío, pero el acta no opina.',
              'Noted. Mine too, but the minutes have no opinion.',
            ],
          ),
        ],
      },
    ),
    ask(
      ['O que se decide hoje?', '¿Qué se decide hoy?', 'What’s being decided today?'],
      [
        'A cor do toldo novo. Olhe as quatro amostras na parede: A, B, C ou D. E quem rega as árvores em agosto.',
        'El color del toldo nuevo. Mira las cuatro muestras en la pared: A, B, C o D. Y quién riega los árboles en agosto.',
        'The colour of the new awning. See the four samples on the wall: A, B, C or D. And who waters the trees in August.',
      ],
    ),
    ask(
      ['Qual está ganhando?', '¿Cuál va ganando?', 'Which one’s ahead?'],
      [
        'A coral, por um voto. O do Tomás, que votou três vezes.',
        'El coral, por un voto. El de Tomás, que votó tres veces.',
        'Coral, by one vote. Tomás’s. He voted three times.',
      ],
    ),
  ],
}));

/** Looks after the cellar, and lets the wine take its time. */
export const baltasar = character('baltasar', ({ say, ask }) => ({
  ...here,
  name: 'Seu Baltasar',
  voice: 'onyx',
  welcome: say(
    'Fala baixo, o vinho está dormindo. Foi o bilhete do Nino, não foi? É sempre o bilhete do Nino.',
    'Habla bajo, el vino duerme. Fue la nota de Nino, ¿no? Siempre es la nota de Nino.',
    'Keep your voice down, the wine’s asleep. It was Nino’s note, wasn’t it? It’s always Nino’s note.',
  ),
  questions: [
    ask(
      ['O que tem no tonel grande?', '¿Qué hay en el tonel grande?', 'What’s in the big cask?'],
      [
        'Ninguém sabe. Fizeram a adega em volta dele. A gente abre quando a fonte secar.',
        'Nadie lo sabe. Hicieron la bodega a su alrededor. Lo abriremos cuando se seque la fuente.',
        'Nobody knows. They built the cellar round it. We’ll open it when the fountain runs dry.',
      ],
    ),
    ask(
      ['Tem algum segredo aqui?', '¿Hay algún secreto aquí?', 'Any secrets down here?'],
      [
        'Nenhum. E não empurra aquela caixa lá do fundo. Nem puxa a corda.',
        'Ninguno. Y no empujes esa caja del fondo. Ni tires de la cuerda.',
        'None. And don’t push that crate at the back. Or pull the rope.',
      ],
    ),
  ],
}));

/** Sits for Bia, and has been told not to move. */
export const dito = character('dito', ({ say, ask }) => ({
  ...here,
  name: 'Dito',
  voice: 'echo',
  welcome: say(
    'Oi! Não posso virar a cabeça: a Bia está no nariz. Fica à vontade, a casa é dela, mas o sofá é de todo mundo.',
    '¡Hola! No puedo girar la cabeza: Bia va por la nariz. Ponte cómodo, la casa es suya, pero el sofá es de todos.',
    'Hi! I can’t turn my head, Bia’s doing the nose. Make yourself at home. The house is hers, but the sofa’s everybody’s.',
  ),
  questions: [
    ask(
      ['De onde vieram os móveis?', '¿De dónde salieron los muebles?', 'Where’s the furniture from?'],
      [
        'Da estante: Editar, Esta sala, Mobiliar. Ela fez tudo numa tarde, e a tarde ainda não acabou.',
        'Del estante: Editar, Esta sala, Amueblar. Lo hizo todo en una tarde, y la tarde todavía no termina.',
        'Off the shelf: Edit, This room, Furnish. She did it all in one afternoon, and it isn’t over yet.',
      ],
    ),
  ],
}));

/** Lives next door to Lucía, and knows where the shade will be. */
export const paloma = character('paloma', ({ say, ask }) => ({
  ...here,
  name: 'Paloma',
  voice: 'shimmer',
  welcome: say(
    'A Lucía já volta. Foi medir uma sombra. Senta: às cinco, a boa é essa cadeira.',
    'Lucía ya vuelve. Fue a medir una sombra. Siéntate: a las cinco, la buena es esa silla.',
    'Lucía will be right back. She’s measuring a shadow. Sit down: at five o’clock that chair’s the good one.',
  ),
  questions: [
    ask(
      ['Posso ter uma casa assim?', '¿Puedo tener una casa así?', 'Could I have a house like this?'],
      [
        'Há terrenos à venda aqui do lado. Depois é só mobiliar. A sombra vem junto.',
        'Hay terrenos en venta aquí al lado. Después solo hay que amueblar. La sombra viene incluida.',
        'There are plots for sale right next door. After that you only furnish. Shade’s included.',
      ],
    ),
  ],
}));

/** Opens coconuts by the water, and tells the hour by its colour. */
export const tiao = character('tiao', ({ say, ask }) => ({
  ...here,
  name: 'Tião do Coco',
  voice: 'onyx',
  welcome: say(
    'Chegou na hora boa. Toda hora é boa aqui, só muda a cor.',
    'Llegaste en buena hora. Aquí todas lo son, solo cambia el color.',
    'You picked a good hour. They’re all good here, only the colour changes.',
  ),
  questions: [
    ask(
      ['Muda a cor?', '¿Cambia el color?', 'The colour changes?'],
      [
        'De manhã a areia é pêssego, ao meio-dia é areia mesmo, às seis pega fogo. De noite sobra o farolete. Volte mais tarde e confira.',
        'Por la mañana la arena es durazno, al mediodía es arena y a las seis se incendia. De noche queda el farito. Vuelve más tarde y compruébalo.',
        'In the morning the sand is peach, at noon it’s just sand, and at six it catches fire. At night there’s only the little light. Come back later and see.',
      ],
    ),
    ask(
      ['De quem é a bola?', '¿De quién es la pelota?', 'Whose ball is that?'],
      [
        'De quem chutar. Se cair na água, ela volta. O mar daqui é honesto.',
        'De quien la patee. Si cae al agua, vuelve. Este mar es honrado.',
        'Whoever kicks it. If it lands in the water it comes back. It’s an honest sea.',
      ],
    ),
  ],
}));

/** Teaches whoever sits down. */
export const lia = character('lia', ({ say, ask }) => ({
  ...here,
  company: 'feitoamao',
  name: 'Profa. Lia',
  voice: 'nova',
  welcome: say(
    'Entre, a aula começa quando você senta. Hoje: como medir sem mentir.',
    'Pasa, la clase empieza cuando te sientas. Hoy: cómo medir sin mentir.',
    'Come in, class begins when you sit down. Today: how to measure without lying.',
  ),
  questions: [
    ask(
      ['O que está na lousa?', '¿Qué hay en la pizarra?', 'What’s on the board?'],
      [
        'Um banco. Sessenta de largura, quarenta e cinco de altura. Quem erra a conta ganha um banco para formigas.',
        'Un banco. Sesenta de ancho, cuarenta y cinco de alto. Quien se equivoca gana un banco para hormigas.',
        'A bench. Sixty wide, forty-five high. Get the sum wrong and you’ve built one for ants.',
      ],
    ),
    ask(
      ['Posso tocar o sino?', '¿Puedo tocar la campana?', 'May I ring the bell?'],
      [
        'Pode. Mas aí é recreio, e eu vou junto.',
        'Puedes. Pero entonces es recreo, y yo voy también.',
        'You may. But then it’s break time, and I’m coming too.',
      ],
    ),
  ],
}));

/** Changes a tyre while others look for the spanner. */
export const rosa = character('rosa', ({ say, ask }) => ({
  ...here,
  name: 'Rosa dos Pneus',
  voice: 'shimmer',
  welcome: say(
    'Três segundos e dois décimos! Quatro pneus. O quinto era o meu chapéu.',
    '¡Tres segundos y dos décimas! Cuatro ruedas. La quinta era mi sombrero.',
    'Three point two seconds! Four tyres. The fifth was my hat.',
  ),
  questions: [
    ask(
      ['Qual é o segredo?', '¿Cuál es el secreto?', 'What’s the secret?'],
      [
        'Ninguém corre. Cada um sabe o seu parafuso.',
        'Nadie corre. Cada uno sabe cuál es su tornillo.',
        'Nobody runs. Everybody knows their own bolt.',
      ],
    ),
    ask(
      ['Posso dirigir?', '¿Puedo conducir?', 'Can I drive?'],
      [
        'A porta “Correr de novo” está logo atrás de você. Volte inteiro, de preferência com o carro.',
        'La puerta “Correr de novo” está detrás de ti. Vuelve entero, si puede ser con el coche.',
        'The door that says “Correr de novo” is right behind you. Come back in one piece, ideally with the car.',
      ],
    ),
  ],
}));
