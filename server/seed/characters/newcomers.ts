/*
 * Builds three characters whose talk reaches beyond plain questions and answers. Ventania's
 * dialogue is a small state machine: an answer's link names another list on the same object, so
 * the visitor moves from questions to lies, stays there on a wrong guess, and reaches caught on
 * the right one, where a trigger can carry them to the plaza. Otília's first answer is tied to the
 * staff quest. Lume is marked as an AI and gets, besides two questions to choose from, a body of
 * knowledge built from the table KNOWN.
 */
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { rooms } from '../rooms';
import { STAFF_QUEST, UMBRELLA_QUEST } from '../story/ids';
import { character, type Line } from './script';

/**
 * Spread first into all three characters. In Ventania's script each link must match a key of the
 * same object, 'lies' or 'caught', so rename both together. Two wrong guesses link back to 'lies'
 * and carry a writAssociation; the one marked isRight carries a writTest instead. All three name
 * UMBRELLA_QUEST and job 6, so renumbering that job means changing three places. KNOWN stays above
 * lume, because a builder run while the module loads would fail on a const not yet initialised.
 * Each of its pairs becomes ask(question, answer) with no options, so an entry there can hold
 * words but no action.
 */
const here = { company: 'praca', event: DEFAULT_WORLD };

/** The rogue. Has sold the umbrella twice and never owned it. */
export const ventania = character('ventania', ({ say, ask, back }) => ({
  ...here,
  name: 'Ventania',
  voice: 'fable',
  welcome: say(
    'Psiu! Guarda-chuva amarelo, quase sem chuva. Faço um preço. Aliás, já fiz dois.',
    '¡Psst! Paraguas amarillo, casi sin lluvia. Te hago precio. De hecho, ya hice dos.',
    'Psst! Yellow umbrella, hardly rained on. I’ll give you a price. In fact I’ve already given two.',
  ),
  questions: [
    ask(
      ['Esse guarda-chuva não é seu.', 'Ese paraguas no es tuyo.', 'That umbrella isn’t yours.'],
      [
        'Como não? Foi minha avó que fez, ponto por ponto. Comprei ontem, em Paris. E ele se chama Alberto. Qual é a parte que você não acredita?',
        '¿Cómo que no? Lo hizo mi abuela, puntada a puntada. Lo compré ayer, en París. Y se llama Alberto. ¿Qué parte no te crees?',
        'How dare you? My grandmother made it, stitch by stitch. I bought it yesterday, in Paris. And its name is Albert. Which part don’t you believe?',
      ],
      { noBack: true, link: 'lies' },
    ),
    ask(
      ['Quanto custa?', '¿Cuánto cuesta?', 'How much is it?'],
      [
        'Para você? O dobro. Brincadeira: o triplo. Você tem cara de quem reconhece qualidade.',
        '¿Para ti? El doble. Es broma: el triple. Tienes cara de reconocer la calidad.',
        'For you? Twice as much. I’m joking: three times. You look like somebody who knows quality.',
      ],
    ),
    ask(
      ['Por que te chamam de Ventania?', '¿Por qué te dicen Ventania?', 'Why do they call you Ventania?'],
      [
        'Porque quando eu passo, as coisas mudam de lugar. Some coisa também. É o vento.',
        'Porque cuando paso, las cosas cambian de sitio. Algunas desaparecen. Es el viento.',
        'It means “gale”. When I pass, things change places. Some vanish. It’s the wind.',
      ],
    ),
  ],
  lies: [
    ask(
      ['Você nunca esteve em Paris.', 'Nunca estuviste en París.', 'You’ve never been to Paris.'],
      [
        'Paris, no Texas. Ninguém pergunta qual. Tenta outra.',
        'París, en Texas. Nadie pregunta cuál. Prueba otra.',
        'Paris, Texas. Nobody ever asks which. Try again.',
      ],
      { noBack: true, link: 'lies', writAssociation: { writ: UMBRELLA_QUEST, job: 6 } },
    ),
    ask(
      [
        'Se a sua avó fez, você não comprou ontem.',
        'Si lo hizo tu abuela, no lo compraste ayer.',
        'If your grandmother made it, you didn’t buy it yesterday.',
      ],
      [
        '…Olha. Você é bom nisso. Leva, leva. Mas diz para a Cida que fui eu que guardei da chuva, tá? E põe um boné: a Gigi não perdoa cabeça molhada.',
        '…Mira. Eres bueno en esto. Llévatelo. Pero dile a Cida que fui yo quien lo cuidó de la lluvia, ¿eh? Y ponte una gorra: Gigi no perdona una cabeza mojada.',
        '…Look at that. You’re good at this. Take it, take it. But tell Cida I kept it dry, will you? And wear a cap: Gigi won’t forgive a wet head.',
      ],
      {
        isRight: true,
        noBack: true,
        link: 'caught',
        writTest: { group: UMBRELLA_QUEST, job: 6 },
      },
    ),
    ask(
      ['Guarda-chuva não tem nome.', 'Los paraguas no tienen nombre.', 'Umbrellas don’t have names.'],
      [
        'Agora você magoou o Alberto. Tenta outra.',
        'Ahora ofendiste a Alberto. Prueba otra.',
        'Now you’ve hurt Albert’s feelings. Try again.',
      ],
      { noBack: true, link: 'lies', writAssociation: { writ: UMBRELLA_QUEST, job: 6 } },
    ),
    back('Acredito em tudo.', 'Me lo creo todo.', 'I believe every word.'),
  ],
  caught: [
    ask(
      ['Me leva de volta à praça?', '¿Me llevas de vuelta a la plaza?', 'Take me back down to the square?'],
      ['Com o vento a favor!', '¡Con el viento a favor!', 'With the wind behind us!'],
      { trigger: { kind: 'roomTeleport', param: { roomToGo: rooms.plaza } } },
    ),
    back('Até a próxima, Ventania.', 'Hasta la próxima, Ventania.', 'See you around, Ventania.'),
  ],
}));

/** Welcomes those who begin to work here. */
export const otilia = character('otilia', ({ say, ask }) => ({
  ...here,
  name: 'Otília',
  voice: 'nova',
  welcome: say(
    'Você deve ser da equipe nova! Eu sou a Otília, cuido de quem cuida da praça.',
    '¡Tú debes de ser del equipo nuevo! Soy Otília, cuido a quienes cuidan la plaza.',
    'You must be new on the team! I’m Otília: I look after those who look after the square.',
  ),
  questions: [
    ask(
      ['É o meu primeiro dia.', 'Es mi primer día.', 'It’s my first day.'],
      [
        'Então vamos sem pressa. Conhece o Horizonte, se apresenta à Sol e lê os combinados. Quinze minutos, e depois café.',
        'Entonces, sin prisa. Conoce el Horizonte, preséntate a Sol y lee los acuerdos. Quince minutos, y después café.',
        'Then let’s take it easy. See the Horizonte, introduce yourself to Sol and read what we’ve agreed on. Fifteen minutes, then coffee.',
      ],
      { writ: { writ: STAFF_QUEST, job: 0 } },
    ),
    ask(
      ['A quem eu peço ajuda?', '¿A quién le pido ayuda?', 'Whom do I ask for help?'],
      [
        'À Helena, sempre. Ao Tomás, se for urgente: café resolve quase tudo.',
        'A Helena, siempre. A Tomás, si es urgente: el café resuelve casi todo.',
        'Helena, always. Tomás, if it’s urgent: coffee solves nearly everything.',
      ],
    ),
    ask(
      ['Onde vejo a agenda?', '¿Dónde veo la agenda?', 'Where do I find the calendar?'],
      [
        'No celular daqui, no calendário. E na lousa da entrada, para quem gosta de giz.',
        'En el celular de aquí, en el calendario. Y en la pizarra de la entrada, para quien prefiere la tiza.',
        'On the phone you have here, in the calendar. And on the board by the entrance, for those who like chalk.',
      ],
    ),
  ],
}));

/** What the guide knows beside what one can choose. */
const KNOWN: [question: Line, answer: Line][] = [
  [
    ['O que é este lugar?', '¿Qué es este lugar?', 'What is this place?'],
    [
      'Uma praça que não fecha. As pessoas são de verdade, a chuva é combinada.',
      'Una plaza que no cierra. La gente es de verdad, la lluvia está acordada.',
      'A square that never closes. The people are real, the rain is by arrangement.',
    ],
  ],
  [
    ['Como eu ando e corro?', '¿Cómo camino y corro?', 'How do I walk and move around?'],
    [
      'Clique no chão, ou use as setas. No celular, arraste o círculo do canto.',
      'Haz clic en el suelo, o usa las flechas. En el celular, arrastra el círculo de la esquina.',
      'Click on the ground, or use the arrow keys. On a phone, drag the circle in the corner.',
    ],
  ],
  [
    [
      'Como consigo um lugar meu, um terreno para a minha escola?',
      '¿Cómo consigo un lugar mío, un terreno para mi escuela?',
      'How do I get a place of my own, a plot for my school?',
    ],
    [
      'Em “Mais”, “Meus lugares”: escolha um terreno. Depois é mobiliar e mandar o link.',
      'En «Más», «Mis lugares»: elige un terreno. Después, amuéblalo y manda el enlace.',
      'Under “More”, “My places”: pick a plot. Then furnish it and send people the link.',
    ],
  ],
  [
    ['Como sento num banco?', '¿Cómo me siento en un banco?', 'How do I sit down on a bench?'],
    [
      'Clique nele. Levantar é só andar.',
      'Haz clic en él. Para levantarte, camina.',
      'Click on it. To get up, just walk.',
    ],
  ],
  [
    [
      'Onde tem música, um show, um palco?',
      '¿Dónde hay música, un concierto, un escenario?',
      'Where is there music, a concert, a stage?',
    ],
    [
      'No Horizonte, atrás da porta amarela. Caio toca às sextas, às oito.',
      'En el Horizonte, detrás de la puerta amarilla. Caio toca los viernes a las ocho.',
      'At the Horizonte, behind the yellow door. Caio plays on Fridays at eight.',
    ],
  ],
  [
    [
      'Onde aprendo marcenaria, a fazer uma cadeira?',
      '¿Dónde aprendo carpintería, a hacer una silla?',
      'Where can I learn carpentry, or build a chair?',
    ],
    [
      'Na oficina, atrás da porta verde. Diga a Don Julián que veio trabalhar, não olhar.',
      'En el taller, detrás de la puerta verde. Dile a Don Julián que vienes a trabajar, no a mirar.',
      'In the workshop, behind the green door. Tell Don Julián you’ve come to work, not to look.',
    ],
  ],
  [
    [
      'Onde tem madeira, uma tábua de cedro?',
      '¿Dónde hay madera, una tabla de cedro?',
      'Where is there wood, a plank of cedar?',
    ],
    [
      'Na oficina, empilhada na entrada. Pegue quantas quiser: árvore caída não falta.',
      'En el taller, apilada en la entrada. Toma las que quieras: árboles caídos no faltan.',
      'In the workshop, stacked by the door. Take as many as you like: trees keep falling.',
    ],
  ],
  [
    ['Onde tem um boné, um chapéu?', '¿Dónde hay una gorra, un sombrero?', 'Where is there a cap, a hat?'],
    [
      'Com a Gigi, no quiosque de sorvete. Ela tem sempre mais um.',
      'Con Gigi, en el quiosco de helados. Siempre le queda una.',
      'Ask Gigi at the ice cream kiosk. She always has one more.',
    ],
  ],
  [
    ['Quem é a Dona Cida?', '¿Quién es Doña Cida?', 'Who is Dona Cida?'],
    [
      'A memória da praça, de avental. Se ela disser que perdeu alguma coisa, desconfie com carinho.',
      'La memoria de la plaza, con delantal. Si dice que perdió algo, desconfía con cariño.',
      'The square’s memory, in an apron. If she says she’s lost something, doubt her kindly.',
    ],
  ],
  [
    [
      'Onde está o guarda-chuva amarelo?',
      '¿Dónde está el paraguas amarillo?',
      'Where is the yellow umbrella?',
    ],
    [
      'Quem olha a praça de cima vê melhor o amarelo. Eu não disse mais nada.',
      'Quien mira la plaza desde arriba ve mejor el amarillo. No he dicho nada más.',
      'Yellow is easier to spot from above. I’ve said too much already.',
    ],
  ],
  [
    [
      'Como ganho moedas, dinheiro, zintels?',
      '¿Cómo gano monedas, dinero, zintels?',
      'How do I earn coins, money, zintels?',
    ],
    [
      'Ajudando quem pede. Comece pela Dona Cida: ela sempre pede.',
      'Ayudando a quien lo pide. Empieza por Doña Cida: siempre pide.',
      'By helping whoever asks. Start with Dona Cida: she always asks.',
    ],
  ],
  [
    [
      'Como mudo minha roupa ou meu avatar?',
      '¿Cómo cambio mi ropa o mi avatar?',
      'How do I change my clothes or avatar?',
    ],
    [
      'Abra o seu perfil. E peça um boné à Gigi: ela tem sempre mais um.',
      'Abre tu perfil. Y pídele una gorra a Gigi: siempre le queda una.',
      'Open your profile. And ask Gigi for a cap: she always has one more.',
    ],
  ],
  [
    [
      'As pessoas me escutam? Meu microfone é privado?',
      '¿La gente me oye? ¿Mi micrófono es privado?',
      'Can people hear me? Is my microphone private?',
    ],
    [
      'Só quem está a poucos passos. Desligue o microfone na barra, e ninguém.',
      'Solo quien está a pocos pasos. Apaga el micrófono en la barra, y nadie.',
      'Only those a few steps away. Switch the microphone off in the bar, and nobody can.',
    ],
  ],
  [
    ['Como convido meus amigos?', '¿Cómo invito a mis amigos?', 'How do I invite my friends?'],
    [
      'Com o botão de convidar: ele copia o caminho até aqui.',
      'Con el botón de invitar: copia el camino hasta aquí.',
      'With the invite button: it copies the way here.',
    ],
  ],
  [
    [
      'Vai chover? Como está o tempo?',
      '¿Va a llover? ¿Cómo está el tiempo?',
      'Will it rain? How’s the weather?',
    ],
    [
      'Sexta, segundo o sorvete de limão da Gigi. Ele nunca erra.',
      'El viernes, según el helado de limón de Gigi. Nunca falla.',
      'On Friday, according to Gigi’s lemon sorbet. It’s never wrong.',
    ],
  ],
  [
    ['Qual é o sentido da vida?', '¿Cuál es el sentido de la vida?', 'What is the meaning of life?'],
    [
      'Ter onde sentar e com quem. O resto são detalhes de iluminação.',
      'Tener dónde sentarse y con quién. El resto son detalles de iluminación.',
      'Somewhere to sit and somebody to sit with. The rest is lighting.',
    ],
  ],
];

/** A guide that answers whatever is typed or said. */
export const lume = character('lume', ({ say, ask }) => ({
  ...here,
  name: 'Lume',
  voice: 'alloy',
  isAI: true,
  assistantId: 'lume',
  welcome: say(
    'Oi, eu sou Lume. Sei quase tudo desta praça e invento muito pouco. Pode perguntar, na língua que quiser.',
    'Hola, soy Lume. Sé casi todo de esta plaza e invento muy poco. Pregunta, en el idioma que quieras.',
    'Hi, I’m Lume. I know nearly everything about this square and make up very little. Ask away, in whatever language you like.',
  ),
  questions: [
    ask(
      ['O que eu faço primeiro?', '¿Qué hago primero?', 'What should I do first?'],
      [
        'Fale com a Dona Cida, ali adiante. Ela perdeu uma coisa amarela, e é assim que toda história boa começa.',
        'Habla con Doña Cida, ahí adelante. Perdió algo amarillo, y así empiezan todas las buenas historias.',
        'Talk to Dona Cida, just over there. She’s lost something yellow, which is how every good story starts.',
      ],
    ),
    ask(
      ['Quem mais mora aqui?', '¿Quién más vive aquí?', 'Who else lives here?'],
      [
        'Nino faz o café, Gigi batiza sorvetes, Sol escolhe sofás, Don Julián corrige cadeiras. E Ventania… conte seus botões depois.',
        'Nino hace el café, Gigi bautiza helados, Sol elige sofás, Don Julián corrige sillas. Y Ventania… cuenta tus botones después.',
        'Nino makes the coffee, Gigi names ice creams, Sol picks sofas, Don Julián corrects chairs. And Ventania… count your buttons afterwards.',
      ],
    ),
  ],
  knowledge: KNOWN.map(([question, answer]) => ask(question, answer)),
}));
