/*
 * Runs a particle simulation and shows its state with a pool of sprites mounted on the emitter.
 * Each update steps the flow, adds sprites until there are enough, and then writes every
 * particle's look onto the sprite of the same index. Tinted textures are cached by picture and
 * rounded colour, so they are shared between particles and frames.
 */
import { Entity, Sprite, type Texture } from '../../engine/core';
import type { ParamOf } from '../../model/actions';
import type { Rgb } from '../../model/actions/fields/rgb';
import { mediaAddress } from '../../model/media-reference';
import { ParticleFlow } from '../../model/particle-flow';
import { safeUrl } from '../../model/safe-url';
import type { Client } from '../client/client';

/** More than these are too many for small computers. */
const MOST = 200;
/**
 * In seconds, while update gets milliseconds: after a stall of 300 ms the flow moves on by 0.05 s
 * only, instead of leaping.
 */
const LONGEST_STEP = 0.05;
/**
 * Seconds simulated in the constructor, about 40 steps, so that the first frame shows a flow
 * already under way.
 */
const HEAD_START = 2;
/** Steps of red, green and blue: each shade is a texture of its own. */
const SHADES = 5;
const GLOWS: Record<string, Sprite['glow']> = { additive: 1, multiply: -1, subtractive: -1 };

/** Particles as their owner has set them up, in metres over where they are mounted. */
export class ParticleEmitter extends Entity {
  private readonly flow: ParticleFlow;
  private readonly sprites: Entity[] = [];
  private readonly shades = new Map<string, Texture>();
  /** Each particle shows one of them. */
  private readonly pictures: readonly Texture[];
  private readonly glow: Sprite['glow'];

  constructor(client: Client, param: ParamOf<'particles'>) {
    super();
    this.flow = new ParticleFlow({ ...param, maxParticles: Math.min(MOST, param.maxParticles) });
    const { texture, textureTiles = [1, 1], blending } = param.renderer;
    this.glow = GLOWS[blending] ?? 0;
    const { textures } = client.engine;
    // An icon without a usable address gives an empty list, which flatMap drops; if none is left,
    // the renderer's own texture is used.
    const own = param.url.flatMap((icon) => safeUrl(mediaAddress(client.room, icon, 'icons')) ?? []);
    const usual = safeUrl(/^assets\//.test(texture) ? `/${texture}` : texture) ?? '';
    this.pictures = own.length
      ? own.map((address) => textures.load(address))
      : [textures.load(usual, ...textureTiles)];
    for (let time = 0; time < HEAD_START; time += LONGEST_STEP) this.flow.step(LONGEST_STEP);
  }

  override update(delta: number): void {
    if (this.hidden) return;
    this.flow.step(Math.min(LONGEST_STEP, delta / 1000));
    const { particles } = this.flow;
    while (this.sprites.length < particles.length) this.sprites.push(this.addSprite());
    this.sprites.forEach((entity, place) => {
      const particle = particles[place];
      // The pool never shrinks: sprites beyond the living particles are hidden until they are
      // needed again.
      if (!particle) return entity.hide();
      const { size, opacity, colour } = this.flow.look(particle);
      const sprite = entity.paint as Sprite;
      // Drawn from the seed and not anew each frame, so the picture doesn't flicker. A seed of
      // 0.437 gives 437: with three pictures that is index 2, with four cells it is cell 2, as
      // cells count from 1.
      const draw = Math.floor(particle.seed * 1000);
      sprite.texture = this.shade(draw % this.pictures.length, colour);
      sprite.cell = 1 + (draw % sprite.texture.cells);
      sprite.size(size, size);
      sprite.turn = particle.turn;
      entity.translateTo(particle.x, particle.y, particle.z);
      entity.opacity = opacity;
      entity.show();
    });
  }

  private addSprite(): Entity {
    const entity = new Entity();
    const sprite = new Sprite(this.pictures[0]!);
    sprite.glow = this.glow;
    entity.paint = sprite;
    return entity.mount(this);
  }

  private shade(picture: number, { r, g, b }: Rgb): Texture {
    // Rounding keeps the cache small, at six levels a channel: 0.5 becomes step 3, which is
    // painted as 153.
    const [red, green, blue] = [r, g, b].map((part) => Math.round(Math.min(1, Math.max(0, part)) * SHADES));
    const key = [picture, red, green, blue].join();
    let texture = this.shades.get(key);
    if (!texture) {
      // The overlay goes on a copy, because the loaded picture is the source of all its other
      // shades.
      texture = this.pictures[picture]!.copy();
      const part = (steps = 0) => (steps / SHADES) * 255;
      // White leaves pictures their own colours: confetti has many.
      const isWhite = red === SHADES && green === SHADES && blue === SHADES;
      texture.overlay = { colour: [part(red), part(green), part(blue)], opacity: isWhite ? 0 : 1 };
      this.shades.set(key, texture);
    }
    return texture;
  }
}
