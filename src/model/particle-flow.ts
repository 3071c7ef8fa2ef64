/*
 * Moves the particles of one system through time and works out how each looks at its age. Whoever
 * draws them calls `step` with the seconds passed, then reads `particles` and asks `look` for
 * each. A step carries the living, drops those whose life is over and adds new ones, which `exit`
 * gives a place and a direction by the system's shape. Size and colour at birth stay in the
 * particle; curves over its lifetime are applied only in `look`.
 */
import type { ParticleSystem } from './actions/kinds/particles';
import { valueAt, type Curve } from './actions/fields/curve';
import type { Range } from './actions/fields/fields';
import type { Rgb } from './actions/fields/rgb';

/** In metres from where they come, z up; speeds in metres a second, angles in radians. */
export interface Particle {
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  age: number;
  life: number;
  size: number;
  turn: number;
  spin: number;
  colour: Rgb;
  /** Lets each drift its own way. */
  seed: number;
}

export interface ParticleLook {
  size: number;
  opacity: number;
  colour: Rgb;
}

const RADIANS = Math.PI / 180;
const between = ({ min, max }: Range) => min + (max - min) * Math.random();

/** What the particles of one system do: born, carried along, and gone. Whoever draws them asks how each looks. */
export class ParticleFlow {
  readonly particles: Particle[] = [];
  /**
   * Births owed, with the fraction kept between steps. At 20 a second and steps of 0.016 s, 0.32
   * is added each time: the fourth step reaches 1.28, bears one and keeps 0.28.
   */
  private due = 0;
  private time = 0;

  constructor(private readonly system: ParticleSystem) {}

  step(seconds: number): void {
    const { emission, maxParticles, looping, duration } = this.system;
    this.time += seconds;
    for (const particle of this.particles) this.carry(particle, seconds);
    const alive = this.particles.filter(({ age, life }) => age < life);
    // Without looping, births end when the duration is reached, but particles already there live
    // out their time.
    if (looping || this.time < duration) this.due += emission.rateOverTime * seconds;
    // What is owed is counted down even when the system is full. Otherwise the missed births would
    // pile up and come in a burst.
    for (; this.due >= 1; this.due--) if (alive.length < maxParticles) alive.push(this.born());
    // Changed in place, so whoever holds the array goes on seeing the current particles.
    this.particles.splice(0, Infinity, ...alive);
  }

  look({ age, life, size, colour }: Particle): ParticleLook {
    const at = age / life;
    // A curve that is switched off counts as 1 and leaves the value from birth as it is.
    const over = (isActive: boolean, curve: Curve) =>
      isActive ? valueAt(curve.bezierPoints, at) * curve.scale : 1;
    const { sizeOverLifetime, opacityOverLifetime, colorOverLifetime } = this.system;
    const { isActive, r, g, b } = colorOverLifetime;
    return {
      size: size * over(sizeOverLifetime.isActive, sizeOverLifetime.size),
      opacity: Math.min(1, Math.max(0, over(opacityOverLifetime.isActive, opacityOverLifetime.opacity))),
      colour: {
        r: colour.r * over(isActive, r),
        g: colour.g * over(isActive, g),
        b: colour.b * over(isActive, b),
      },
    };
  }

  private carry(particle: Particle, seconds: number): void {
    const { gravity, noise } = this.system;
    particle.age += seconds;
    // Speed changes before the place does, so gravity already acts on the way made in this step.
    particle.vz -= gravity * seconds;
    particle.x += particle.vx * seconds;
    particle.y += particle.vy * seconds;
    particle.z += particle.vz * seconds;
    particle.turn += particle.spin * seconds;
    if (!noise.isActive) return;
    // The seed keeps neighbours from swaying together, and the height lets the drift change as a
    // particle rises.
    const phase = particle.seed + this.time * noise.scrollSpeed + particle.z * noise.frequency;
    particle.x += Math.sin(phase) * noise.strength * seconds;
    particle.y += Math.cos(phase * 1.3) * noise.strength * seconds;
  }

  private born(): Particle {
    const { startSpeed, startLifetime, startSize, startRotation, startColor, rotationOverLifetime } =
      this.system;
    const { place, way } = this.exit();
    const speed = between(startSpeed);
    // One number for all three channels keeps the colour on the straight line between the two.
    // Separate ones would give mixtures that belong to neither.
    const mix = Math.random();
    const part = (name: keyof Rgb) =>
      startColor.min[name] + (startColor.max[name] - startColor.min[name]) * mix;
    return {
      x: place[0],
      y: place[1],
      z: place[2],
      vx: way[0] * speed,
      vy: way[1] * speed,
      vz: way[2] * speed,
      age: 0,
      life: between(startLifetime),
      size: between(startSize),
      turn: between(startRotation) * RADIANS,
      spin: rotationOverLifetime.isActive ? between(rotationOverLifetime.angularVelocity) * RADIANS : 0,
      colour: { r: part('r'), g: part('g'), b: part('b') },
      seed: Math.random() * 2 * Math.PI,
    };
  }

  private exit(): { place: Triple; way: Triple } {
    const { shape, cone } = this.system.shape;
    const around = Math.random() * 2 * Math.PI;
    const [cos, sin] = [Math.cos(around), Math.sin(around)];
    // The root spreads points evenly over the disc: half the radius holds a quarter of the area,
    // and so a quarter of the points.
    const out = Math.sqrt(Math.random()) * cone.radius;
    if (shape === 'BOX') {
      const side = () => (Math.random() * 2 - 1) * cone.radius;
      return { place: [side(), side(), side()], way: [0, 0, 1] };
    }
    if (shape === 'CIRCLE') return { place: [cos * out, sin * out, 0], way: [cos, sin, 0] };
    if (shape === 'CONE') {
      const tilt = Math.random() * cone.angle;
      const way: Triple = [cos * Math.sin(tilt), sin * Math.sin(tilt), Math.cos(tilt)];
      return { place: [cos * out, sin * out, 0], way };
    }
    // A sphere uses heights from -1 to 1, any shape left over only the upper half. Even heights
    // spread directions evenly over the surface.
    const up = shape === 'SPHERE' ? Math.random() * 2 - 1 : Math.random();
    // Makes the direction one long, so `speed` alone sets the pace: with `up` at 0.6 this is 0.8.
    const flat = Math.sqrt(1 - up * up);
    const way: Triple = [cos * flat, sin * flat, up];
    return { place: [way[0] * out, way[1] * out, way[2] * out], way };
  }
}

type Triple = [number, number, number];
