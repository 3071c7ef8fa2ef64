import { Entity, Sprite, Text, Texture, type Vector } from '../../engine/core';
import { REACH } from '../../game/combat';
import { drawStar } from '../fights/star';
import { StreamedNpc } from './items/streamed';
import type { Character2D } from './people/character-2d';
import type { FlatPart } from './room';

/** Milliseconds that a blow is seen, and how far its number rises, in tiles. */
const SEEN = 900;
const RISES = 0.9;
/** At the chest, in tiles over the soles. */
const CHEST = 1.2;
/** So far beside whoever is hit, who would be hidden. */
const ASIDE = 0.85;
const STAR = 128;
/** A swing in parts of that time, from over the shoulder to before the other's chest, in radians from upright. */
const SWING = 0.45;
const FROM = -0.9;
const TO = 1.8;
/** A sword with its handle in the picture's middle, in tiles; and how far one steps into a blow, or back from it. */
const SWORD = 2.2;
const STEP = 0.22;
const COLOURS = { hit: '#ffb61e', beaten: '#f5f7ff' } as const;

/** Everybody sees who is hit, how hard, and who has lost: nobody has to read a rule. */
export const showBlows: FlatPart = ({ engine, people, notices }, { foreground, tile, isometric }, room) => {
  if (!room.combat) return undefined;
  const last = new Map<object, { points: number; at: Vector }>();
  const star = (colour: string) => drawn((pen) => drawStar(pen, STAR, colour));
  const stars = { hit: star(COLOURS.hit), beaten: star(COLOURS.beaten) };
  const sword = carve();

  const burst = ({ x, y, z }: Readonly<Vector>, kind: keyof typeof stars, words: string) => {
    const size = (kind === 'beaten' ? 2.4 : 1.1) * tile;
    const flash = new Entity().mount(foreground).translateTo(x, y, z + CHEST * tile);
    const number = new Entity().mount(flash);
    flash.depth = number.depth = 5;
    flash.paint = new Sprite(stars[kind]).size(size, size).origin(0.5, 0.5);
    number.paint = new Text(words, {
      font: `800 ${0.62 * tile}px 'Gabarito Variable', sans-serif`,
      colour: '#c9341c',
      strokeColour: '#fff',
      strokeWidth: 0.08 * tile,
    }).origin(0.5, 0.5);
    whileSeen(flash, (age) => {
      number.translateTo(0, 0, RISES * tile * Math.sqrt(age));
      flash.scaleTo(0.7 + 0.5 * age, 0.7 + 0.5 * age, 1);
      flash.opacity = Math.min(1, 2 * (1 - age));
    });
  };
  /** The way to the right, as one sees it. */
  const right = isometric ? { x: Math.SQRT1_2, y: -Math.SQRT1_2 } : { x: 1, y: 0 };
  const beside = ({ x, y, z }: Readonly<Vector>, tiles: number): Vector => ({
    x: x + right.x * tiles * tile,
    y: y + right.y * tiles * tile,
    z,
  });
  /** Somebody near swings at whoever is hit, and both bodies go with it. */
  const hit = (at: Readonly<Vector>, words: string) => {
    const far = ({ translation: { x, y } }: Entity) => Math.hypot(x - at.x, y - at.y);
    const [victim, by] = foreground.children.filter(isBody).sort((one, other) => far(one) - far(other));
    if (!victim || !by || far(by) > REACH) return burst(at, 'hit', words);
    const from = by.translation;
    const side = right.x * (at.x - from.x) + right.y * (at.y - from.y) < 0 ? -1 : 1;
    burst(beside(at, side * ASIDE), 'hit', words);
    const blade = new Entity().mount(foreground);
    const picture = new Sprite(sword).size(SWORD * tile, SWORD * tile).origin(0.5, 0.5);
    blade.depth = 4;
    blade.paint = picture;
    const { x, y, z } = beside(from, 0.35 * side);
    blade.translateTo(x, y, z + CHEST * tile);
    whileSeen(blade, (age) => {
      const part = Math.min(1, age / SWING);
      picture.turn = side * (FROM + (TO - FROM) * part ** 2);
      blade.opacity = Math.min(1, 3 * (1 - age));
      const way = beside({ x: 0, y: 0, z: 0 }, side * STEP * Math.sin(Math.PI * Math.min(1, 1.4 * age)));
      for (const { character } of [victim, by]) character.figure.translateTo(way.x, way.y, 0);
    });
  };
  const watch = (one: object, points: number, at: Readonly<Vector>) => {
    const before = last.get(one);
    last.set(one, { points, at: { x: at.x, y: at.y, z: at.z } });
    if (!before || points === before.points) return;
    const lost = Math.round(before.points - points);
    // Whoever is beaten begins anew elsewhere, with all their points.
    if (lost < 0) burst(before.at, 'beaten', '💫');
    else hit(at, `−${Math.max(1, lost)}`);
  };
  const stepped = engine.on('stepped', () => {
    for (const [uid, { translation }] of people.streamed) {
      const person = people.find(uid);
      if (person?.fight) watch(person, person.fight.hitPoints, translation);
    }
    for (const npc of foreground.children)
      if (npc instanceof StreamedNpc && npc.hostile && npc.hitPoints !== undefined)
        watch(npc, npc.hitPoints, npc.translation);
  });
  const beaten = people.on('beaten', (uid) => uid === people.uid && notices.toast('beatenOnTiles'));
  return () => {
    engine.off(stepped);
    people.off(beaten);
  };
};

type Body = Entity & { readonly character: Character2D };
const isBody = (one: Entity): one is Body => 'character' in one && !one.hidden;

/** Tells how much of its time has passed, from 0 to 1; then it is over. */
function whileSeen(one: Entity, show: (age: number) => void): void {
  let age = 0;
  one.addBehaviour((_one, delta) => {
    age = Math.min(1, age + delta / SEEN);
    show(age);
    if (age === 1) one.destroy();
  });
}

/** A wooden sword that points up, its handle in the middle. */
function carve(): Texture {
  return drawn((pen) => {
    const part = (colour: string, x: number, y: number, width: number, height: number) => {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.roundRect(x, y, width, height, 2);
      pen.fill();
      pen.stroke();
    };
    Object.assign(pen, { strokeStyle: '#6b4020', lineWidth: 1.5 });
    part('#d8a15e', -3.5, -60, 7, 54);
    part('#c9341c', -11, -8, 22, 5);
    part('#c9341c', -2.5, -3, 5, 12);
  });
}

/** A square picture, drawn about its middle. */
function drawn(draw: (pen: CanvasRenderingContext2D) => void): Texture {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = STAR;
  const pen = canvas.getContext('2d')!;
  pen.translate(STAR / 2, STAR / 2);
  draw(pen);
  const texture = new Texture('');
  texture.settle(canvas);
  return texture;
}
