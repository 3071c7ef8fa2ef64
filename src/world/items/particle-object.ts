import { Entity, Sprite, type Texture } from '../../engine/core';
import { fileAddress } from '../../catalogue';
import { readParam, type ParamOf, type TriggerMap } from '../../model/actions';
import { isUsualFire } from '../../model/actions/kinds/particles';
import type { ItemDocument } from '../../model/item';
import { mediaAddress, parseMediaReference } from '../../model/media-reference';
import { safeUrl } from '../../model/safe-url';
import { pointOf } from '../../model/spacial';
import { ParticleEmitter } from '../actions/particle-emitter';
import type { Client } from '../client/client';
import { ItemEntity } from './item-entity';
import { defineItemKind } from './kinds';

/** A thing without pictures of its own burns. */
const FIRE = ['icons/fire.png', 'icons/smoke.png'];
/** The store's pictures are white, so that they can take any colour. From young to old. */
const GLOW = [
  [255, 226, 130],
  [255, 158, 40],
  [226, 78, 24],
] as const;
const ASH = [[96, 92, 98]] as const;

/** How the particles of one picture move, in metres, seconds, and parts of the thing's width. */
interface Drift {
  count: number;
  life: number;
  rise: number;
  spread: number;
  from: number;
  to: number;
  opacity: number;
}
const FLAMES: Drift = { count: 20, life: 0.9, rise: 0.65, spread: 0.95, from: 1.25, to: 0.35, opacity: 0.95 };
const SMOKE: Drift = { count: 6, life: 3.2, rise: 1.7, spread: 0.5, from: 0.6, to: 2.4, opacity: 0.3 };

/** Pictures that rise and fade, one after the other. The first of the list are bright, the others drift off. */
export class ParticleObject extends ItemEntity {
  static override readonly classId: string = 'ParticleObject';
  private pictures = '';
  private width = 1;
  private particles: Particle[] = [];
  private emitter?: ParticleEmitter;

  constructor(
    private readonly client: Client,
    /** The room has been seen: its picture doesn't wait for what rises in it. */
    private readonly seen: Promise<unknown>,
    record: ItemDocument,
  ) {
    super();
    this.updateItemFromDb(record);
  }

  override get isUseful(): boolean {
    return false;
  }

  override updateItemFromDb(record: ItemDocument): void {
    super.updateItemFromDb(record);
    this.width = record.dimension?.x || 1;
    const { x, y, z } = pointOf(record.position);
    this.translateTo(x, y, z);
    const { url } = record.param ?? {};
    const named = (Array.isArray(url) ? url : []).filter((each) => typeof each === 'string' && each !== '');
    // Icons of the room are named the other way round: their smoke comes first.
    const own = named.every((each) => parseMediaReference(each as string)) ? named.reverse() : named;
    const setUp = ownParticles(this.triggers);
    const pictures = JSON.stringify([own, setUp]);
    if (pictures === this.pictures) return;
    this.pictures = pictures;
    void this.seen.then(() => {
      if (this.destroyed || pictures !== this.pictures) return;
      this.emitter?.destroy();
      this.emitter = setUp && new ParticleEmitter(this.client, setUp).mount(this);
      if (setUp) this.putOut();
      else this.light(own as string[]);
    });
  }

  override update(delta: number): void {
    if (this.hidden) return;
    for (const particle of this.particles) particle.drift(delta / 1000, this.width);
  }

  private putOut(): void {
    for (const particle of this.particles) particle.destroy();
    this.particles = [];
  }

  private light(own: readonly string[]): void {
    const { engine, page, room } = this.client;
    this.putOut();
    const addresses = own.length
      ? own.map((each) => safeUrl(mediaAddress(room, each, 'icons')))
      : FIRE.map((path) => fileAddress(page.config, path));
    this.particles = addresses.flatMap((address, place) => {
      if (!address) return [];
      const picture = engine.textures.load(address);
      const colours = place ? ASH : GLOW;
      const ages = own.length ? [picture] : colours.map((colour) => tinted(picture, colour));
      const drift = place ? SMOKE : FLAMES;
      return Array.from({ length: drift.count }, (_, i) =>
        new Particle(ages, drift, i / drift.count, place).mount(this),
      );
    });
  }
}

/** What the owner has set up; none for the usual fire, which burns in this file's own way. */
function ownParticles({ onClose }: TriggerMap): ParamOf<'particles'> | undefined {
  const action = onClose?.find(({ kind }) => kind === 'particles');
  if (!action) return undefined;
  const param = readParam('particles', action.param);
  return param.url.length || !isUsualFire(action.param) ? param : undefined;
}

function tinted(picture: Texture, colour: readonly [number, number, number]): Texture {
  const copy = picture.copy();
  copy.overlay = { colour, opacity: 1 };
  return copy;
}

class Particle extends Entity {
  private readonly sprite: Sprite;
  private x = 0;
  private y = 0;

  constructor(
    private readonly ages: readonly Texture[],
    private readonly way: Drift,
    /** How much of its life is over, 0 to 1. */
    private age: number,
    place: number,
  ) {
    super();
    // Smoke lies behind the flames.
    this.depth = -place;
    this.paint = this.sprite = new Sprite(ages[0]!);
    this.begin();
  }

  drift(seconds: number, width: number): void {
    const { way, ages, sprite } = this;
    this.age += seconds / way.life;
    if (this.age >= 1) {
      this.age %= 1;
      this.begin();
    }
    const { age } = this;
    const size = (way.from + (way.to - way.from) * age) * width;
    // What rises is drawn together.
    const inwards = way.to < way.from ? 1 - age * 0.8 : 1 + age;
    this.translateTo(this.x * inwards * width, this.y * inwards * width, way.rise * age);
    sprite.texture = ages[Math.floor(age * ages.length)]!;
    sprite.size(size, size);
    this.opacity = way.opacity * Math.min(1, age * 6) * (1 - age);
  }

  private begin(): void {
    const angle = Math.random() * 2 * Math.PI;
    const far = (Math.sqrt(Math.random()) * this.way.spread) / 2;
    this.x = Math.cos(angle) * far;
    this.y = Math.sin(angle) * far;
  }
}

defineItemKind('particle', (client, { settled }, record) => new ParticleObject(client, settled, record));
