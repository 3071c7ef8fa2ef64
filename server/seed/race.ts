/*
 * Sets up a racing game: a track, a pit stop that follows the finish, a quest whose answers count
 * during the race, and the doors that join them to the plaza. `writeRace` stores both rooms and
 * the quest, then lets `gate` add to the plaza and `party` furnish the pit stop. People go from
 * the gate to the track, on to the pit stop, and from there back to the track or the plaza. The
 * ids of the two rooms and of the quest are what tie the parts together.
 */
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { RoomRecord } from '../../src/model/room';
import type { Book } from './book';
import { action, nameSign, putInto, saying, standing, type Put } from './items';
import { characterSpot, placeFiles } from './places';
import { npcItem } from './room-items';
import { quest } from './quests';
import { place3D, rooms, small } from './rooms';
import { modelOf, pictureOf } from './things';

const TRACK = '1644803653201';
const PIT = '1644803653202';
/**
 * Serves as the name of the quest's document and as its group; the track repeats it in `writ` and
 * in its triggers.
 */
const QUEST = 'equipe-de-boxes';

/** Two laps against twenty cars. What the team has packed helps on the way, or doesn't; the finish leads to the pit stop. */
export function writeRace(book: Book): void {
  book.document(`rooms/${TRACK}`, track());
  book.document(`rooms/${PIT}`, pitStop());
  book.document(`writs/${QUEST}`, team);
  // Binds the room, so that `gate` and `party` only hand over items and don't know where these go.
  const into = (room: string) => putInto(book, room);
  gate(into(rooms.plaza));
  party(into(PIT));
}

/**
 * The order of the checks matters: the track's triggers name them by index, 0 for the tyres and 1
 * for the tank. `answer: false` makes leaving the box empty the right choice, and the texts for
 * the tyres are written that way round. Each `viewPt` equals the number of places its texts speak
 * of, 2 and 3, so text and value have to change together.
 */
const team = quest(QUEST, ({ say }) => ({
  name: say('Equipe de boxes', 'Equipo de boxes', 'Pit crew'),
  jobs: [
    {
      kind: 'check',
      name: say('O que vai no carro?', '¿Qué va en el coche?', 'What goes in the car?'),
      description: say(
        'Hoje faz sol, e são duas voltas. Marque antes de largar: na pista, cada escolha vale posições.',
        'Hoy hace sol y son dos vueltas. Marca antes de salir: en la pista, cada elección vale puestos.',
        'It’s sunny, and there are two laps to go. Tick before you start: on the track each choice is worth places.',
      ),
      check: [
        {
          question: say('Pneus de chuva', 'Neumáticos de lluvia', 'Rain tyres'),
          answer: false,
          viewPt: 2,
          onSuccess: say(
            'Pista seca, pneu certo: você passa dois carros na curva.',
            'Pista seca, neumático correcto: adelantas a dos coches en la curva.',
            'Dry track, right tyres: you pass two cars in the bend.',
          ),
          onFail: say(
            'Pneu de chuva no sol escorrega: dois carros passam você.',
            'Con sol, el neumático de lluvia patina: dos coches te adelantan.',
            'Rain tyres slip in the sun: two cars pass you.',
          ),
        },
        {
          question: say('Tanque cheio', 'Depósito lleno', 'A full tank'),
          answer: true,
          viewPt: 3,
          onSuccess: say(
            'Os outros param para abastecer, você não: três posições a mais.',
            'Los demás paran a repostar y tú no: ganas tres puestos.',
            'The others stop for fuel, you don’t: three places up.',
          ),
          onFail: say(
            'O tanque estava pela metade: você para, e três carros passam.',
            'El depósito estaba a medias: paras y te adelantan tres coches.',
            'The tank was half empty: you stop, and three cars go by.',
          ),
        },
      ],
    },
  ],
}));

/**
 * `satisfies` checks these fields against the record without widening them, so that the compiler
 * still knows which ones a spread brings along.
 */
const common = {
  event: DEFAULT_WORLD,
  company: 'praca',
  user: 'kenji',
  admin: ['helena', 'kenji'],
  father: rooms.plaza,
} satisfies Partial<RoomRecord>;

/**
 * Laps count from 0: the tyres are settled in the first lap at 420,000, the tank in the second at
 * 600,000, and the way to the pit stop opens at the end of the second. In `writAssociation`, `id`
 * is the job's number as text and `idx` the check within that job.
 */
const track = (): RoomRecord => ({
  ...common,
  id: TRACK,
  roomName: 'Grande Prêmio da Praça',
  name: 'corrida',
  view: 'RACE',
  gamepath: '',
  multiplayer: 0,
  photo: '/assets/race/poster.jpg',
  description: 'Duas voltas, vinte carros e uma equipe esperando nos boxes.',
  keyWords: 'corrida, jogo, carros',
  menuConfig: { noEmoji: true, noZoom: true, noBag: true, noCell: true },
  textures: { background: 'background@2x', sprites: 'sprites@3x' },
  writ: { id: QUEST, job: 0 },
  triggers: [
    { position: 420_000, lap: 0, writAssociation: { group: QUEST, id: '0', idx: 0 } },
    { position: 600_000, lap: 1, writAssociation: { group: QUEST, id: '0', idx: 1 } },
    // Just as the car reaches the black line.
    { position: 1_339_700, lap: 1, kind: 'popup', room: PIT },
  ],
});

/**
 * Later spreads win: what `common` says replaces the same fields of the place and of `small`, and
 * the fields below replace all three. The place has to stay the one that `party` asks for the
 * crew's spot.
 */
function pitStop(): RoomRecord {
  return {
    ...place3D('garage'),
    ...small,
    ...common,
    id: PIT,
    roomName: 'Pit stop',
    name: 'boxes',
    description: 'O portão dá para a pista: aqui se troca pneu e se comemora até o último lugar.',
  };
}

/**
 * Sets no `nextAngle`, unlike the door on the mat that leads to the plaza. The gate and the door
 * for another race each get an action of their own, not a shared object.
 */
const toTrack = () =>
  action('door', { kind: 'toRoom', roomToGo: TRACK, space: 0, x: 0, y: 0, z: 0, teleport: false });

function gate(put: Put): void {
  put({
    ...standing({ x: 4.7, y: -5.8, z: 0, yaw: 2.75 }, 2.1, 1.5, 3.2),
    name: 'Grande Prêmio da Praça',
    model: modelOf('race-gate'),
    thumbnail: pictureOf('medal'),
    triggers: {
      onClick: [toTrack()],
      onClose: [
        saying(
          {
            pt: 'Grande Prêmio da Praça\nDuas voltas contra vinte carros.\nEntre e acelere!',
            es: 'Gran Premio de la Plaza\nDos vueltas contra veinte coches.\n¡Entra y acelera!',
            en: 'The Square’s Grand Prix\nTwo laps against twenty cars.\nCome in and step on it!',
          },
          3.9,
          9,
        ),
      ],
    },
  });
}

/** The crew, the car and its balloons, a way back, and one to the next race. */
function party(put: Put): void {
  // If the garage has no spot called `crew`, `characterSpot` throws, and the pit stop stays empty
  // although its room is already stored.
  put(
    npcItem('rosa', characterSpot('garage', 'crew'), {
      pt: 'Troca de pneu?\nPisca e já foi.',
      es: '¿Cambio de ruedas?\nParpadea y listo.',
      en: 'New tyres?\nBlink and it’s done.',
    }),
  );
  // Shared by the pole and its flag, so that moving it moves both.
  const pole = { x: 4.2, y: -3.4, z: 0, yaw: 0 };
  put({
    ...standing(pole, 0.4, 0.4, 2.7),
    name: 'Mastro',
    model: modelOf('pole'),
    thumbnail: pictureOf('wood'),
  });
  // The flag is an item of its own, with the pole's x and y but z raised to 3, just above the
  // pole's 2.7.
  put({
    ...standing({ ...pole, z: 3 }, 1),
    name: 'Bandeirada',
    thumbnail: pictureOf('flag'),
    triggers: { onClose: [action('cloth', { dx: 14, dy: 14, pinch: 1 })] },
  });
  // Of the things put in here, only the car sets `collision`.
  put({
    ...standing({ x: 0.2, y: -0.6, z: 0, yaw: 2.7 }, 1.7, 3.5, 1),
    name: 'O carro amarelo',
    model: modelOf('race-car'),
    thumbnail: pictureOf('medal'),
    collision: true,
    triggers: {
      onClose: [
        saying(
          {
            pt: 'Que corrida!\nO motor ainda está quente.',
            es: '¡Qué carrera!\nEl motor sigue caliente.',
            en: 'What a race!\nThe engine is still warm.',
          },
          1.9,
          6,
        ),
      ],
    },
  });
  const colours = ['red', 'yellow', 'teal'];
  // The colours go round by index: four balloons get red, yellow, teal and red again. The pairs
  // are typed as plain number arrays, hence the `!` on x and y.
  for (const [i, [x, y]] of [
    [-1.9, 1.2],
    [-1.6, -2.4],
    [1.9, -2.6],
    [2.1, 1.4],
  ].entries())
    put({
      ...standing({ x: x!, y: y!, z: 0, yaw: 0 }, 0.4, 0.4, 1.8),
      name: 'Balão da equipe',
      model: modelOf(`balloon-${colours[i % colours.length]}`),
      thumbnail: pictureOf('gift'),
    });
  put({
    ...standing({ x: 2.6, y: 5.4, z: 0, yaw: -0.5 }, 1.36, 0.2, 2.4),
    name: 'Correr de novo',
    model: modelOf('cinema-door'),
    thumbnail: pictureOf('medal'),
    triggers: {
      onClick: [toTrack()],
      onClose: [saying({ pt: 'Mais uma corrida?', es: '¿Otra carrera?', en: 'Another race?' }, 2.9, 5)],
    },
  });
  // Whoever goes back arrives where the plaza's place file says, turned by its yaw, so a change in
  // that file needs none here.
  const { x, y, z, yaw } = placeFiles('plaza').defaultPlace;
  put({
    ...standing({ x: 0, y: 6.3, z: 0, yaw: 0 }, 1.5, 0.8, 0.03),
    name: 'Praça da Fonte',
    model: modelOf('mat'),
    thumbnail: pictureOf('door'),
    triggers: {
      onClick: [
        action('door', {
          kind: 'toRoom',
          roomToGo: rooms.plaza,
          space: 0,
          x,
          y,
          z,
          nextAngle: yaw,
          teleport: false,
        }),
      ],
      onClose: [nameSign('Praça da Fonte', 4, 2.9)],
    },
  });
}
