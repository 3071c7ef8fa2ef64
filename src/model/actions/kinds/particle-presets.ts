/*
 * Holds the pictures that particles can wear and the ready-made effects a person can start from.
 * The small helpers below build pieces of a configuration, and each preset puts them together when
 * its `param` is called. A preset names only what differs from the defaults in `particles.ts`,
 * which are a fire. Those defaults switch several effects on, so a preset that does not want one
 * has to switch it off by name.
 */
import { curveOf, type Points } from '../fields/curve';
import { say, type Caption, type Values } from '../fields/field';
import type { Rgb } from '../fields/rgb';

/** Pictures that come with the platform: file, name, and the columns and rows of those that are sheets. */
const PICTURES: readonly (readonly [file: string, name: Caption, ...tiles: number[]])[] = [
  ['point', say('Ponto', 'Punto', 'Dot')],
  ['gradient-point', say('Ponto suave', 'Punto suave', 'Soft dot')],
  ['circle', say('Anel', 'Aro', 'Ring')],
  ['cloud', say('Nuvem', 'Nube', 'Cloud')],
  ['flame', say('Chama', 'Llama', 'Flame')],
  ['flare', say('Brilho', 'Destello', 'Flare')],
  ['star', say('Estrela', 'Estrella', 'Star')],
  ['star-toon', say('Estrela de desenho', 'Estrella de dibujo', 'Cartoon star')],
  ['plus', say('Cruz', 'Cruz', 'Plus')],
  ['plus-toon', say('Cruz de desenho', 'Cruz de dibujo', 'Cartoon plus')],
  ['moon', say('Lua', 'Luna', 'Moon')],
  ['raindrop', say('Gota', 'Gota', 'Raindrop')],
  ['leaf-toon', say('Folha', 'Hoja', 'Leaf')],
  ['snowflake', say('Floco de neve', 'Copo de nieve', 'Snowflake')],
  ['snowflake-detailed', say('Floco detalhado', 'Copo detallado', 'Fine snowflake')],
  ['numbers', say('Números', 'Números', 'Numbers'), 5, 2],
  ['numbers-toon', say('Números de desenho', 'Números de dibujo', 'Cartoon numbers'), 5, 2],
  ['confetti', say('Confete', 'Confeti', 'Confetti'), 5, 2],
  ['confetti-toon', say('Confete de desenho', 'Confeti de dibujo', 'Cartoon confetti'), 5, 2],
  ['magic-explosion', say('Explosão mágica', 'Explosión mágica', 'Magic burst'), 5, 2],
  ['feather', say('Pena', 'Pluma', 'Feather')],
  ['skull', say('Caveira', 'Calavera', 'Skull')],
  ['heart', say('Coração', 'Corazón', 'Heart')],
  ['square', say('Quadrado', 'Cuadrado', 'Square')],
  ['rocks', say('Pedras', 'Piedras', 'Rocks'), 5, 2],
  ['light-streak', say('Raio de luz', 'Rayo de luz', 'Light streak')],
  ['radial-brust', say('Clarão', 'Resplandor', 'Burst of light')],
  ['starbust', say('Explosão de estrela', 'Estallido de estrella', 'Starburst')],
  ['soft-smoke', say('Fumaça suave', 'Humo suave', 'Soft smoke')],
  ['vortex', say('Redemoinho', 'Remolino', 'Swirl')],
  ['bubbles', say('Bolhas', 'Burbujas', 'Bubbles')],
];

/**
 * Takes the bare file name: 'heart' gives 'assets/particles/textures/heart.webp'. The default
 * picture in `particles.ts` is built here too.
 */
export const particlePicture = (name: string) => `assets/particles/textures/${name}.webp`;

/**
 * `tiles` appears only on sheets. The rest pattern gives an empty list for 'heart', and spreading
 * its length of 0 adds nothing, whereas 'rocks' gets `tiles: [5, 2]`.
 */
export const PARTICLE_PICTURES = PICTURES.map(([file, name, ...tiles]) => ({
  name,
  url: particlePicture(file),
  ...(tiles.length && { tiles }),
}));

/**
 * A function and not a plain object, so that each call builds a new configuration. `UNTINTED` and
 * `SOLID` are the exception: the same two objects go into every result that uses them, so change a
 * copy and not the result itself.
 */
export interface ParticlePreset {
  id: string;
  caption: Caption;
  /** What it has not, it takes from the defaults. */
  param(): Values;
}

const range = (min: number, max: number) => ({ min, max });
const colours = (min: Rgb, max: Rgb) => ({ min, max });
/**
 * `blue` falls back to `value`, so `grey(1)` is white, while `grey(0.22, 0.24)` is a dark grey
 * with a touch of blue.
 */
const grey = (value: number, blue = value): Rgb => ({ r: value, g: value, b: blue });

/** All three colours run alike. */
function tint(points: Points) {
  // With equal curves the hue stays the same and only the brightness changes. `curveOf` runs once
  // for each colour.
  return { isActive: true, r: curveOf(points), g: curveOf(points), b: curveOf(points) };
}

/**
 * Has to be said outright: a preset that leaves out `colorOverLifetime` gets the default, which is
 * active and runs through the colours of the fire.
 */
const UNTINTED = { isActive: false };
/**
 * Each point is a moment of the particle's life, from 0 to 1, followed by the share of its
 * starting size.
 */
const size = (...points: Points) => ({ isActive: true, size: curveOf(points) });
const opacity = (...points: Points) => ({ isActive: true, opacity: curveOf(points) });
/**
 * Fades in during the first tenth of the life, stays full until 0.85 and fades out by the end. For
 * a particle that lives 2 seconds, that is 0.2 seconds in and the last 0.3 seconds out.
 */
const SOLID = opacity([0, 0], [0.1, 1], [0.85, 1], [1, 0]);
/**
 * Does not look up `PICTURES`, so a sheet needs its columns and rows passed in, equal to those in
 * the table. They are copied, because the parameter is read-only.
 */
const picture = (name: string, blending: string, tiles?: readonly number[]) => ({
  texture: particlePicture(name),
  blending,
  ...(tiles && { textureTiles: [...tiles] }),
});

/**
 * The empty `param` of 'fire' is on purpose: with nothing set, every default applies, and
 * `isUsualFire` holds for it.
 */
export const PARTICLE_PRESETS: readonly ParticlePreset[] = [
  { id: 'fire', caption: say('Fogo', 'Fuego', 'Fire'), param: () => ({}) },
  {
    id: 'smoke',
    caption: say('Fumaça', 'Humo', 'Smoke'),
    // At 60 a second and at most 6 seconds of life, up to 360 particles exist at once. The default
    // limit of 300 could cut that short; 400 leaves room.
    param: () => ({
      maxParticles: 400,
      duration: 8,
      startLifetime: range(3, 6),
      startSpeed: range(0.15, 0.5),
      startSize: range(0.8, 1.8),
      startColor: colours(grey(0.22, 0.24), grey(0.42, 0.45)),
      colorOverLifetime: tint([
        [0, 1],
        [1, 0.6],
      ]),
      sizeOverLifetime: size([0, 0.25], [1, 1]),
      opacityOverLifetime: opacity([0, 0], [0.2, 0.35], [0.7, 0.25], [1, 0]),
      emission: { rateOverTime: 60 },
      gravity: 0.25,
      rotationOverLifetime: { isActive: true, angularVelocity: range(-25, 25) },
      shape: { shape: 'CONE', cone: { angle: 0.7, radius: 0.35 } },
      noise: { isActive: true, strength: 1.2, frequency: 0.6, scrollSpeed: 0.8, octaves: 3 },
      renderer: picture('cloud', 'normal'),
    }),
  },
  {
    id: 'sparks',
    caption: say('Faíscas', 'Chispas', 'Sparks'),
    // A weight of 6, five times the default, pulls the sparks down quickly. Turbulence is on by
    // default and so is switched off by name. Opacity is not mentioned and follows the default
    // curve.
    param: () => ({
      startLifetime: range(0.5, 1.2),
      startSpeed: range(2, 4.5),
      startSize: range(0.06, 0.16),
      startColor: colours({ r: 1, g: 0.93, b: 0.6 }, { r: 1, g: 0.6, b: 0.15 }),
      colorOverLifetime: UNTINTED,
      sizeOverLifetime: size([0, 1], [1, 0.2]),
      emission: { rateOverTime: 70 },
      gravity: 6,
      shape: { shape: 'CONE', cone: { angle: 0.6, radius: 0.05 } },
      noise: { isActive: false },
      renderer: picture('flare', 'additive'),
    }),
  },
  {
    id: 'snow',
    caption: say('Neve', 'Nieve', 'Snow'),
    // Sets no emission, so the default of 90 a second applies. With lives of up to 5 seconds that
    // makes 450 flakes, more than the default limit of 300, hence 500. Size is switched off
    // because the default curve would shrink the flakes.
    param: () => ({
      maxParticles: 500,
      startLifetime: range(3, 5),
      startSpeed: range(0, 0.1),
      startSize: range(0.08, 0.2),
      startColor: colours(grey(1), { r: 0.86, g: 0.93, b: 1 }),
      colorOverLifetime: UNTINTED,
      sizeOverLifetime: { isActive: false },
      opacityOverLifetime: SOLID,
      gravity: 0.1,
      rotationOverLifetime: { isActive: true, angularVelocity: range(-40, 40) },
      // It falls from all over the thing, not out of it.
      shape: { shape: 'HEMISPHERE', cone: { angle: 0, radius: 2.5 } },
      noise: { isActive: true, strength: 0.3, frequency: 0.5 },
      renderer: picture('snowflake', 'normal'),
    }),
  },
  {
    id: 'bubbles',
    caption: say('Bolhas', 'Burbujas', 'Bubbles'),
    // The negative weight makes them rise. They swell to 1.1 times their starting size, so the
    // largest end at 0.385. Turbulence is not mentioned and stays on as in the defaults.
    param: () => ({
      startLifetime: range(2, 4),
      startSpeed: range(0.2, 0.6),
      startSize: range(0.12, 0.35),
      startColor: colours({ r: 0.75, g: 0.95, b: 1 }, { r: 1, g: 0.85, b: 0.97 }),
      colorOverLifetime: UNTINTED,
      sizeOverLifetime: size([0, 0.3], [0.3, 1], [1, 1.1]),
      opacityOverLifetime: SOLID,
      emission: { rateOverTime: 14 },
      gravity: -0.2,
      shape: { shape: 'CONE', cone: { angle: 0.4, radius: 0.4 } },
      renderer: picture('bubbles', 'normal'),
    }),
  },
  {
    id: 'hearts',
    caption: say('Corações', 'Corazones', 'Hearts'),
    // A rotation from 0 to 0 keeps the hearts upright; left out, the default would turn each by
    // anything from 0 to 360 degrees.
    param: () => ({
      startLifetime: range(1.5, 2.5),
      startSpeed: range(0.5, 1),
      startSize: range(0.18, 0.34),
      startRotation: range(0, 0),
      startColor: colours({ r: 1, g: 0.3, b: 0.45 }, { r: 1, g: 0.55, b: 0.7 }),
      colorOverLifetime: UNTINTED,
      sizeOverLifetime: size([0, 0.2], [0.25, 1], [1, 0.8]),
      opacityOverLifetime: SOLID,
      emission: { rateOverTime: 10 },
      gravity: -0.3,
      shape: { shape: 'CONE', cone: { angle: 0.5, radius: 0.25 } },
      renderer: picture('heart', 'normal'),
    }),
  },
  {
    id: 'confetti',
    caption: say('Confete', 'Confeti', 'Confetti'),
    // White at both ends and no tint over time leave the colours to the picture. It is a sheet of
    // 5 by 2, ten pieces in all, and has to be passed as such. At up to 180 degrees a second
    // either way, a piece that lives 3.5 seconds turns by 630 degrees at most.
    param: () => ({
      startLifetime: range(2, 3.5),
      startSpeed: range(2.5, 4),
      startSize: range(0.1, 0.2),
      startColor: colours(grey(1), grey(1)),
      colorOverLifetime: UNTINTED,
      sizeOverLifetime: { isActive: false },
      opacityOverLifetime: SOLID,
      emission: { rateOverTime: 45 },
      gravity: 2.5,
      rotationOverLifetime: { isActive: true, angularVelocity: range(-180, 180) },
      shape: { shape: 'CONE', cone: { angle: 0.5, radius: 0.1 } },
      renderer: picture('confetti', 'normal', [5, 2]),
    }),
  },
];
