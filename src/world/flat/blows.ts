import { Entity, Sprite, Text, Texture, type Vector } from '../../engine/core';
import { StreamedNpc } from './items/streamed';
import type { FlatPart } from './room';

/** Milliseconds that a blow is seen, and how far its number rises, in tiles. */
const SEEN = 900;
const RISES = 0.9;
/** At the chest, in tiles over the soles. */
const CHEST = 1.2;
const STAR = 128;
const COLOURS = { hit: '#ffb61e', beaten: '#f5f7ff' } as const;

/** Everybody sees who is hit, how hard, and who has lost: nobody has to read a rule. */
export const showBlows: FlatPart = ({ engine, people }, { foreground, tile }, room) => {
  if (!room.combat) return undefined;
  const last = new Map<object, { points: number; at: Vector }>();
  const stars = { hit: star(COLOURS.hit), beaten: star(COLOURS.beaten) };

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
    let age = 0;
    flash.addBehaviour((_one, delta) => {
      age += delta / SEEN;
      number.translateTo(0, 0, RISES * tile * Math.sqrt(age));
      flash.scaleTo(0.7 + 0.5 * age, 0.7 + 0.5 * age, 1);
      flash.opacity = Math.min(1, 2 * (1 - age));
      if (age >= 1) flash.destroy();
    });
  };
  const watch = (one: object, points: number, at: Readonly<Vector>) => {
    const before = last.get(one);
    last.set(one, { points, at: { x: at.x, y: at.y, z: at.z } });
    if (!before || points === before.points) return;
    const lost = Math.round(before.points - points);
    // Whoever is beaten begins anew elsewhere, with all their points.
    if (lost < 0) burst(before.at, 'beaten', '💫');
    else burst(at, 'hit', `−${Math.max(1, lost)}`);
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
  return () => engine.off(stepped);
};

/** A cartoon's burst. */
function star(colour: string): Texture {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = STAR;
  const pen = canvas.getContext('2d')!;
  pen.translate(STAR / 2, STAR / 2);
  pen.beginPath();
  for (let point = 0; point < 20; point += 1) {
    const far = (point % 2 ? 0.3 : 0.46) * STAR;
    pen.lineTo(Math.cos((point * Math.PI) / 10) * far, Math.sin((point * Math.PI) / 10) * far);
  }
  pen.closePath();
  Object.assign(pen, { fillStyle: colour, strokeStyle: '#fff', lineWidth: 5, lineJoin: 'round' });
  pen.fill();
  pen.stroke();
  const texture = new Texture('');
  texture.settle(canvas);
  return texture;
}
