/*
 * Describes the action that gives off particles, and with it the whole configuration of the
 * particle library. `SYSTEM` holds the library's settings as nested groups, each with its label,
 * limits and default; `particles` spreads them among its own fields and adds what belongs to the
 * room. `readFields` runs stored values through these fields and fills the gaps, so reading an
 * empty object yields the complete fire. `isUsualFire` reads both sides through `SYSTEM` alone, so
 * the added fields, such as `url` and `density`, play no part in that comparison.
 */
import { readFields, say, type Values, type ValuesOf } from '../fields/field';
import { curve, type Points } from '../fields/curve';
import { choice, flag, group, number, pick, pickMany, range, silent, silentText } from '../fields/fields';
import { text as words } from '../fields/read';
import { rgb } from '../fields/rgb';
import { record } from '../record';
import { particlePicture, PARTICLE_PRESETS } from './particle-presets';

/**
 * One label for the switches of five groups. The default is set at each switch, not here: four
 * start on, while `rotationOverLifetime` has no `missing` of its own.
 */
const ACTIVE = say('Ligado', 'Activo', 'On');
/**
 * Labels both `startSize` and the curve in `sizeOverLifetime`. The first is a range of sizes at
 * birth, the second how that size changes afterwards.
 */
const SIZE = say('Tamanho', 'Tamaño', 'Size');

/**
 * The default colours over a particle's life, as pairs of moment and amount. Read together with
 * `GREEN` and `BLUE`, they start at 1, 0.7 and 0, an orange, and end at 0 for all three. As the
 * default blending adds light, black adds nothing and the flame dies away.
 */
const RED: Points = [
  [0, 1],
  [0.3, 0.9],
  [0.65, 0.35],
  [1, 0],
];
/**
 * Falls faster than `RED`, so the flame reddens as it ages: green is 0.7 of red at birth, but at
 * 0.65 of the life it is 0.1 against 0.35, less than a third.
 */
const GREEN: Points = [
  [0, 0.7],
  [0.3, 0.5],
  [0.65, 0.1],
  [1, 0],
];
/**
 * Stays at 0 from start to end. The curve is still needed, since the three colours are separate
 * fields and each has to have a default.
 */
const BLUE: Points = [
  [0, 0],
  [1, 0],
];

/** The configuration that the particle library takes. Its defaults are a fire. */
const SYSTEM = {
  renderer: group(undefined, {
    texture: {
      ...pick(say('Partícula', 'Partícula', 'Particle'), 'particlePictures'),
      // Has to come after the spread, because it replaces the `read` that `pick` brings along.
      // Where nothing is stored, the texture becomes 'assets/particles/textures/flame.webp', which
      // goes with the other defaults of the fire.
      read: (value: unknown) => words(value) || particlePicture('flame'),
    },
    blending: choice(
      say('Mistura', 'Mezcla', 'Blending'),
      {
        additive: say('Luz', 'Luz', 'Light'),
        normal: say('Normal', 'Normal', 'Normal'),
        multiply: say('Sombra', 'Sombra', 'Shadow'),
        subtractive: say('Subtração', 'Sustracción', 'Subtraction'),
      },
      { missing: 'additive' },
    ),
    transparent: flag(say('Transparente', 'Transparente', 'Transparent'), { missing: true }),
    depthWrite: flag(say('Cobre o que está atrás', 'Cubre lo de atrás', 'Covers what is behind')),
    rendererType: choice(
      say('Forma de desenhar', 'Forma de dibujar', 'Drawn as'),
      {
        INSTANCED: say('Rápida', 'Rápida', 'Fast'),
        MESH: say('Malha', 'Malla', 'Mesh'),
        BILLBOARD: say('De frente', 'De frente', 'Facing'),
        STRETCHED_BILLBOARD: say('Esticada', 'Estirada', 'Stretched'),
      },
      { missing: 'INSTANCED' },
    ),
    /** Columns and rows of a picture sheet. */
    textureTiles: silent((value) =>
      Array.isArray(value) && value.length === 2
        ? ([Number(value[0]), Number(value[1])] as [number, number])
        : undefined,
    ),
  }),
  startColor: group(say('Cores ao nascer', 'Colores al aparecer', 'Colours at the start'), {
    min: rgb(say('Entre', 'Entre', 'Between'), { r: 1, g: 0.85, b: 0.2 }),
    max: rgb(say('E', 'Y', 'And'), { r: 1, g: 0.4, b: 0 }),
  }),
  startSize: range(SIZE, [0.5, 1.1], { min: 0, max: 100 }),
  startSpeed: range(say('Velocidade', 'Velocidad', 'Speed'), [0.6, 1.6], { min: 0, max: 100 }),
  startLifetime: range(say('Vida, em segundos', 'Vida, en segundos', 'Lifetime, in seconds'), [0.6, 1.4], {
    min: 0.01,
    max: 120,
  }),
  startRotation: range(say('Giro, em graus', 'Giro, en grados', 'Rotation, in degrees'), [0, 360], {
    min: 0,
    max: 360,
  }),
  gravity: number(say('Peso', 'Peso', 'Weight'), {
    missing: 1.2,
    min: -50,
    max: 50,
    hint: say('Abaixo de 0 sobem.', 'Por debajo de 0 suben.', 'Below 0 they rise.'),
  }),
  emission: group(undefined, {
    rateOverTime: number(say('Partículas por segundo', 'Partículas por segundo', 'Particles per second'), {
      missing: 90,
      min: 0,
      max: 5000,
    }),
  }),
  maxParticles: number(say('No máximo', 'Como máximo', 'At most'), {
    missing: 300,
    min: 0,
    max: 20_000,
    whole: true,
  }),
  duration: number(say('Duração, em segundos', 'Duración, en segundos', 'Duration, in seconds'), {
    missing: 5,
    min: 0.1,
    max: 600,
  }),
  looping: flag(say('Sem parar', 'Sin parar', 'Never stops'), { missing: true }),
  simulationSpace: choice(
    say('Quando a coisa se move', 'Cuando la cosa se mueve', 'When the thing moves'),
    {
      WORLD: say('Ficam para trás', 'Se quedan atrás', 'They stay behind'),
      LOCAL: say('Vão junto', 'Van con ella', 'They come along'),
    },
    { missing: 'WORLD' },
  ),
  shape: group(say('Saída', 'Salida', 'Where they come from'), {
    shape: choice(
      say('Forma', 'Forma', 'Shape'),
      {
        CONE: say('Cone', 'Cono', 'Cone'),
        SPHERE: say('Esfera', 'Esfera', 'Sphere'),
        BOX: say('Caixa', 'Caja', 'Box'),
        CIRCLE: say('Círculo', 'Círculo', 'Circle'),
        HEMISPHERE: say('Meia esfera', 'Media esfera', 'Half a sphere'),
      },
      { missing: 'CONE' },
    ),
    cone: group(undefined, {
      angle: number(say('Abertura do cone', 'Apertura del cono', 'Width of the cone'), {
        missing: 0.25,
        min: 0,
        max: 3.1416,
        step: 0.01,
        slider: true,
      }),
      radius: number(say('Raio', 'Radio', 'Radius'), { missing: 0.15, min: 0, max: 100 }),
    }),
  }),
  colorOverLifetime: group(say('Cor ao longo da vida', 'Color con el tiempo', 'Colour over time'), {
    isActive: flag(ACTIVE, { missing: true }),
    r: curve(say('Vermelho', 'Rojo', 'Red'), RED),
    g: curve(say('Verde', 'Verde', 'Green'), GREEN),
    b: curve(say('Azul', 'Azul', 'Blue'), BLUE),
  }),
  sizeOverLifetime: group(say('Tamanho ao longo da vida', 'Tamaño con el tiempo', 'Size over time'), {
    isActive: flag(ACTIVE, { missing: true }),
    size: curve(SIZE, [
      [0, 0.35],
      [0.4, 1],
      [1, 0.1],
    ]),
  }),
  opacityOverLifetime: group(
    say('Opacidade ao longo da vida', 'Opacidad con el tiempo', 'Opacity over time'),
    {
      isActive: flag(ACTIVE, { missing: true }),
      opacity: curve(say('Opacidade', 'Opacidad', 'Opacity'), [
        [0, 0],
        [0.15, 1],
        [1, 0],
      ]),
    },
  ),
  rotationOverLifetime: group(say('Giro ao longo da vida', 'Giro con el tiempo', 'Rotation over time'), {
    isActive: flag(ACTIVE),
    angularVelocity: range(say('Graus por segundo', 'Grados por segundo', 'Degrees per second'), [0, 0], {
      min: -3600,
      max: 3600,
    }),
  }),
  noise: group(say('Turbulência', 'Turbulencia', 'Turbulence'), {
    isActive: flag(ACTIVE, { missing: true }),
    strength: number(say('Força', 'Fuerza', 'Strength'), { missing: 0.6, min: 0, max: 20 }),
    frequency: number(say('Finura', 'Detalle', 'Detail'), { missing: 1.2, min: 0.01, max: 100 }),
    scrollSpeed: number(say('Velocidade', 'Velocidad', 'Speed'), { missing: 1.5, min: -100, max: 100 }),
    octaves: number(say('Camadas', 'Capas', 'Layers'), { missing: 2, min: 1, max: 8, whole: true }),
  }),
};
/**
 * Derived from `SYSTEM`, so a setting added there shows up in the type without a second edit. It
 * describes values after reading, with the defaults filled in, not what a preset or a stored
 * action may hold.
 */
export type ParticleSystem = ValuesOf<typeof SYSTEM>;

/**
 * `sections` refers to fields by name, so a renamed field has to be renamed there too.
 * `startColor`, `startSize` and `emission` stand in no section, and neither does `text`, which has
 * no caption. `density` defaults to 1, while `closeness` names no default of its own. `presets`
 * offers the ready-made effects, whose partial settings are completed by the defaults of these
 * same fields.
 */
export const particles = record({
  caption: say('Soltar partículas', 'Soltar partículas', 'Give off particles'),
  names: ['particles'],
  line: say(
    'Fogo, fumaça, neve ou faíscas.',
    'Fuego, humo, nieve o chispas.',
    'Fire, smoke, snow or sparks.',
  ),
  icon: 'particles',
  menus: { onClose: 10, onHandClick: 3 },
  nearInDepth: true,
  hands: true,
  preview: 'particles',
  presets: PARTICLE_PRESETS,
  fields: {
    ...SYSTEM,
    /** Room icons used as pictures of the particles. */
    url: pickMany(say('Ícones da sala', 'Iconos de la sala', 'The room’s icons'), 'icons'),
    text: silentText,
    closeness: number(say('Proximidade', 'Cercanía', 'Closeness'), {
      min: 0,
      max: 1,
      step: 0.05,
      slider: true,
    }),
    density: number(say('Densidade', 'Densidad', 'Density'), { missing: 1, min: 0.1, max: 10 }),
  },
  sections: [
    { caption: say('Imagem', 'Imagen', 'Picture'), fields: ['renderer', 'url'] },
    {
      caption: say('Ao nascer', 'Al aparecer', 'At the start'),
      fields: ['startSpeed', 'startLifetime', 'startRotation'],
    },
    {
      caption: say('Quantas', 'Cuántas', 'How many'),
      fields: ['maxParticles', 'density', 'closeness', 'duration', 'looping'],
    },
    {
      caption: say('Movimento', 'Movimiento', 'Movement'),
      fields: ['gravity', 'shape', 'noise', 'rotationOverLifetime', 'simulationSpace'],
    },
    {
      caption: say('Ao longo da vida', 'Con el tiempo', 'Over time'),
      fields: ['colorOverLifetime', 'sizeOverLifetime', 'opacityOverLifetime'],
    },
  ],
  // The library has settings that no form shows.
  open: true,
  // Gives 'particle', in the singular, and not the name 'particles' under which the action is
  // stored. That holds only for coming near; for 'onHandClick', the other trigger in `menus`, the
  // result is undefined.
  itemKind: (trigger) => (trigger === 'onClose' ? 'particle' : undefined),
});

/**
 * Wider than `ParticleSystem`: it also has `url`, `text`, `closeness` and `density`, which the
 * action adds to the library's own settings.
 */
export type ParticlesParam = ValuesOf<typeof particles.fields>;

/** What a new particles action starts with. */
export const defaultParticleParam = (): ParticlesParam => readFields(particles.fields, {});

/** Whether the particles are those that an action starts with. */
export const isUsualFire = (param: Values): boolean =>
  JSON.stringify(readFields(SYSTEM, param)) === JSON.stringify(readFields(SYSTEM, {}));
