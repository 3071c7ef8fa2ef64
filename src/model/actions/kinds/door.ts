import type { StoredPoint } from '../../spacial';
import { readFields, say, type Capture, type Values, type ValuesOf } from '../fields/field';
import {
  choice,
  coordinate,
  flag,
  maybeFlag,
  maybeWords,
  pick,
  pickSpace,
  point,
  silent,
  text,
} from '../fields/fields';
import { record } from '../record';
import type { ActionParam } from '../types';

/**
 * One arrives where the user stands, or stood last in the room that the door leads to: the user goes there, stops at
 * the right place and comes back.
 */
const arriving: Capture = {
  caption: say('Usar o meu lugar', 'Usar mi sitio', 'Use my place'),
  missing: say(
    'Vá até a outra sala, pare onde se deve chegar e volte aqui.',
    'Ve a la otra sala, párate donde se debe llegar y vuelve aquí.',
    'Go to the other room, stop where people should arrive, and come back here.',
  ),
  fill({ user, stood }, { roomToGo }) {
    const isHere = !roomToGo || String(roomToGo) === user?.room;
    const place = isHere ? user : stood?.(String(roomToGo));
    return place && { ...place.position, roomToGo: place.room, space: place.space };
  },
};

/** Takes the user's place into three fields. The room and the space must be those where the user stands. */
const standing = (x: string, y: string, z: string): Capture => ({
  caption: say('Onde estou', 'Donde estoy', 'Where I stand'),
  fill({ user }) {
    if (!user) return undefined;
    const { position, room, space } = user;
    return { [x]: position.x, [y]: position.y, [z]: position.z, roomToGo: room, space };
  },
});

const leadsThrough = ({ kind }: Values) => kind === 'openClose';
const leadsAway = (values: Values) => !leadsThrough(values);

/** Whoever arrives faces the way that the user does now. */
const looking: Capture = {
  caption: say('Virado como eu agora', 'De frente como yo ahora', 'Facing as I do now'),
  missing: say(
    'Em salas vistas de cima ninguém escolhe para onde olha.',
    'En las salas vistas desde arriba nadie elige hacia dónde mira.',
    'In rooms seen from above, nobody chooses which way to look.',
  ),
  fill({ user, stood }, { kind, roomToGo }) {
    const isHere = kind === 'openClose' || !roomToGo || String(roomToGo) === user?.room;
    const { facing } = (isHere ? user : stood?.(String(roomToGo))) ?? {};
    // 0 says nothing: a whole turn looks the same way.
    return facing === undefined ? undefined : { nextAngle: facing || 2 * Math.PI };
  },
};

/** What says where a door leads that has no sides. */
const TARGET = ['kind', 'roomToGo', 'space', 'x', 'y', 'z'] as const;
const NO_SIDES = { xIn: 0, yIn: 0, zIn: 0, xOut: 0, yOut: 0, zOut: 0 };

/** Between two places that are one nobody gets anywhere. */
const apart = (_side: unknown, { xIn, yIn, xOut, yOut }: Values) =>
  coordinate.read(xIn) === coordinate.read(xOut) && coordinate.read(yIn) === coordinate.read(yOut)
    ? say(
        'Pare de um lado da porta e toque em “Onde estou”. Depois faça o mesmo do outro lado.',
        'Ponte a un lado de la puerta y toca «Donde estoy». Después haz lo mismo al otro lado.',
        'Stand on one side of the door and press “Where I stand”. Then do the same on the other side.',
      )
    : undefined;

export const door = record({
  caption: say('Abrir uma porta', 'Abrir una puerta', 'Open a door'),
  names: ['Porta'],
  line: say(
    'Leva a outra sala, ou ao outro lado.',
    'Lleva a otra sala, o al otro lado.',
    'Leads to another room, or to its other side.',
  ),
  icon: 'door',
  menus: { onClick: 10 },
  second: { kind: 'doorSecondAction', menu: 7 },
  fields: {
    kind: choice(
      say('Aonde leva', 'Adónde lleva', 'Where it leads'),
      {
        toRoom: say('A outra sala', 'A otra sala', 'To another room'),
        openClose: say('Ao outro lado', 'Al otro lado', 'To its other side'),
        teleport: say('A um ponto', 'A un punto', 'To a point'),
      },
      { missing: 'toRoom' },
    ),
    roomToGo: pick(say('Sala', 'Sala', 'Room'), 'rooms', { required: true, when: leadsAway }),
    space: pickSpace(say('Espaço', 'Espacio', 'Space'), {
      required: true,
      when: (values) => leadsAway(values) && !!values['roomToGo'],
    }),
    arrival: point(say('Ponto de chegada', 'Punto de llegada', 'Where people arrive'), ['x', 'y', 'z'], {
      when: leadsAway,
      capture: arriving,
    }),
    inside: point(
      say('Um lado da porta', 'Un lado de la puerta', 'One side of the door'),
      ['xIn', 'yIn', 'zIn'],
      {
        when: leadsThrough,
        capture: standing('xIn', 'yIn', 'zIn'),
        fault: apart,
      },
    ),
    outside: point(say('O outro lado', 'El otro lado', 'The other side'), ['xOut', 'yOut', 'zOut'], {
      when: leadsThrough,
      capture: standing('xOut', 'yOut', 'zOut'),
    }),
    password: text(say('Senha', 'Contraseña', 'Password'), {
      hint: say(
        'Vazia: entra quem quiser.',
        'Sin contraseña entra quien quiera.',
        'Without one, anybody can come in.',
      ),
    }),
    look: point(
      say(
        'Para onde se olha ao chegar, em graus',
        'Hacia dónde se mira al llegar, en grados',
        'Which way people look on arrival, in degrees',
      ),
      ['nextAngle'],
      { angle: true, capture: looking },
    ),
    nextAngle: coordinate,
    direct: flag(say('Sem perguntar', 'Sin preguntar', 'Without asking')),
    /** Older doors have it; nothing in them speaks or listens. */
    voice: silent(Boolean),
    /** Older doors: the arrival point, or several of which one is drawn. */
    teleport: silent((value) => (isPlace(value) ? value : false)),
    x: coordinate,
    y: coordinate,
    z: coordinate,
    xIn: coordinate,
    yIn: coordinate,
    zIn: coordinate,
    xOut: coordinate,
    yOut: coordinate,
    zOut: coordinate,
    locked: maybeFlag,
    key: maybeWords(say('Nome da chave', 'Nombre de la llave', 'Name of the key'), {
      hint: say(
        'Quem tem essa chave tranca e destranca a porta.',
        'Quien tiene esa llave cierra y abre la puerta.',
        'Whoever has that key locks and unlocks the door.',
      ),
    }),
    /** A quest given, or tested, before the door opens: its id, or a record that also names the job. */
    writ: silent((value): unknown => value),
    writTest: silent((value): unknown => value),
  },
  sections: [
    {
      caption: say('Mais', 'Más', 'More'),
      fields: ['key', 'look', 'direct'],
    },
  ],
  /** Doors to the other side have no arrival point, "teleport" doors no sides. */
  settle(door) {
    const teleport = typeof door.teleport === 'object' ? door.teleport : door.kind !== 'toRoom';
    if (door.kind === 'openClose') return { ...door, teleport, x: 0, y: 0, z: 0 };
    if (door.kind === 'teleport') return { ...door, teleport, ...NO_SIDES };
    return { ...door, teleport };
  },
  /** Older doors to another room have sides, which count where that is their own. Whoever says anew where one leads means that. */
  rewrite(made, before) {
    const leadsAsBefore = TARGET.every((name) => made[name] === before[name]);
    return made.kind === 'openClose' || leadsAsBefore ? made : { ...made, ...NO_SIDES };
  },
});

export type DoorParam = ValuesOf<typeof door.fields>;

export const readDoor = (param: ActionParam): DoorParam => door.settle!(readFields(door.fields, param));

function isPlace(value: unknown): value is boolean | StoredPoint | StoredPoint[] {
  return typeof value === 'object' && value !== null;
}
