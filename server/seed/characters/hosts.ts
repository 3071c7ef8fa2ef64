/*
 * Builds four characters who greet visitors and answer one question each. Every one is a call to
 * character with an id and a builder function; the builder receives the helpers say and ask and
 * returns a plain object that starts from the shared fields and adds a name, a voice, a welcome
 * and the questions. Texts travel as three strings told apart by position alone: Portuguese,
 * Spanish, English. No state passes between the characters, so one can be changed or moved without
 * touching the others.
 */
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { character } from './script';

/**
 * Spread first in each builder, so a key written after it would win for that character alone.
 * Marlene, for example, ends up with company 'praca', event DEFAULT_WORLD, name 'Dona Marlene' and
 * voice 'shimmer'. A change here reaches all four hosts at once. In say the three languages are
 * separate arguments, while ask takes one list of three for the question and another for the
 * answer; swapping two strings still type-checks as text but shows the wrong language. Several
 * lines point at furniture, such as the easel, the sofa or the stage, so they need rewording when
 * those things go.
 */
const here = { company: 'praca', event: DEFAULT_WORLD };

/** Picks Bia’s oranges, and counts each as a painting lesson. */
export const marlene = character('marlene', ({ say, ask }) => ({
  ...here,
  name: 'Dona Marlene',
  voice: 'shimmer',
  welcome: say(
    'Entra, entra! A Bia pinta, eu colho as laranjas. Hoje a gente trocou, e ninguém vai gostar do resultado.',
    '¡Pasa, pasa! Bia pinta y yo recojo las naranjas. Hoy cambiamos, y a nadie le va a gustar el resultado.',
    'Come in, come in! Bia paints and I pick the oranges. Today we’ve swapped, and nobody will like how it turns out.',
  ),
  questions: [
    ask(
      ['Posso pintar aqui?', '¿Puedo pintar aquí?', 'May I paint here?'],
      [
        'O cavalete está livre e a poltrona também. Comece por uma delas.',
        'El caballete está libre, y el sillón también. Empieza por uno de los dos.',
        'The easel’s free and so is the armchair. Start with either.',
      ],
    ),
  ],
}));

/** Serves at Tomás’ place, and knows the tram by its sigh. */
export const teo = character('teo', ({ say, ask }) => ({
  ...here,
  name: 'Téo',
  voice: 'echo',
  welcome: say(
    'Mesa dentro ou fora? Dentro tem sofá. Fora tem o bonde, que para só para olhar.',
    '¿Mesa adentro o afuera? Adentro hay sofá. Afuera está el tranvía, que solo para a mirar.',
    'A table inside or out? Inside there’s a sofa. Outside there’s the tram, which only stops to look.',
  ),
  questions: [
    ask(
      ['O que você recomenda?', '¿Qué me recomiendas?', 'What do you recommend?'],
      [
        'O café da casa, sem pressa. O Tomás cobra só de quem olha o relógio.',
        'El café de la casa, sin prisa. Tomás solo le cobra a quien mira el reloj.',
        'The house coffee, no hurry. Tomás only charges people who look at their watch.',
      ],
    ),
  ],
}));

/** Keeps time at Caio’s, on whatever is at hand. */
export const jurema = character('jurema', ({ say, ask }) => ({
  ...here,
  name: 'Jurema',
  voice: 'nova',
  welcome: say(
    'Chegou na hora! Na hora de quê, a gente vê depois. O microfone está ligado e o sofá é da plateia.',
    '¡Llegaste justo a tiempo! Para qué, lo vemos luego. El micrófono está encendido y el sofá es del público.',
    'Right on time! For what, we’ll see. The microphone’s on and the sofa’s for the audience.',
  ),
  questions: [
    ask(
      ['Quem toca hoje?', '¿Quién toca hoy?', 'Who’s playing tonight?'],
      [
        'Quem subir no palco. Ontem foi o vizinho, que só veio reclamar do barulho.',
        'Quien suba al escenario. Ayer fue el vecino, que solo vino a quejarse del ruido.',
        'Whoever gets up on the stage. Yesterday it was the neighbour, who’d only come to complain about the noise.',
      ],
    ),
  ],
}));

/** Learns from Kenji, and sharpens the pencils. */
export const hana = character('hana', ({ say, ask }) => ({
  ...here,
  name: 'Hana',
  voice: 'alloy',
  welcome: say(
    'Seja bem-vindo. O chá está quente, o papel está em branco. O Kenji diz que é a melhor parte.',
    'Te damos la bienvenida. El té está caliente y el papel, en blanco. Kenji dice que es la mejor parte.',
    'Welcome. The tea is hot and the paper’s blank. Kenji says that’s the best part.',
  ),
  questions: [
    ask(
      ['O que se aprende aqui?', '¿Qué se aprende aquí?', 'What does one learn here?'],
      [
        'A olhar. Eu levei um mês para desenhar a pedra do jardim. A pedra não reclamou.',
        'A mirar. Tardé un mes en dibujar la piedra del jardín. La piedra no se quejó.',
        'To look. It took me a month to draw the stone in the garden. The stone didn’t complain.',
      ],
    ),
  ],
}));
