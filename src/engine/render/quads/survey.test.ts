/*
 * Checks the drawing order and the inherited values that survey works out for flat worlds, without
 * drawing anything. Each test builds a small engine with an isometric ground, mounts entities on
 * it and compares either the sorted ids or one surveyed record.
 */
import { describe, expect, it } from 'vitest';
import { Engine, Entity, Scene, Text, TextureMap, Viewport } from '../../core';
import { inOrder, showing, survey } from './survey';

/** Names of all painted entities in the order in which they are drawn. */
function drawn(engine: Engine, flat = true): string[] {
  const shown = [...engine.painted].map(showing);
  for (const one of shown) survey(one, flat);
  return shown
    .filter(({ visible }) => visible)
    .sort(inOrder)
    .map(({ entity }) => entity.id);
}

/**
 * The text only makes the entity count as painted; its content plays no part in the order.
 */
const painted = (id: string, parent: Entity) => {
  const entity = new Entity(id).mount(parent);
  entity.paint = new Text(id);
  return entity;
};

function room() {
  const engine = new Engine();
  const viewport = new Viewport('view', true).mount(engine);
  const scene = (viewport.scene = new Scene('scene'));
  const ground = new TextureMap(100, 100, 'ground').mount(scene);
  // Makes things on the ground sort by x plus y instead of by y alone.
  ground.isometricMounts = true;
  return { engine, scene, ground };
}

describe('the drawing order of flat worlds', () => {
  it('puts people before and behind each other, each with what hangs on them', () => {
    const { engine, ground } = room();
    const front = painted('front', ground).translateToTile(2, 2);
    const back = painted('back', ground).translateToTile(-3, 1);
    painted('front name', front).depth = 2;
    painted('front box', front).depth = 1;
    painted('back name', back);
    expect(drawn(engine)).toEqual(['ground', 'back', 'back name', 'front', 'front box', 'front name']);
    back.translateToTile(5, 5);
    // Hiding a thing also hides what hangs on it, so its name and box vanish from the list too.
    front.hide();
    expect(drawn(engine)).toEqual(['ground', 'back', 'back name']);
  });

  it('draws whole layers over each other', () => {
    const { engine, scene, ground } = room();
    painted('person', ground).translateToTile(50, 50);
    const sky = new Scene('sky').mount(scene);
    sky.layer = 2;
    // Layer 2 adds 2000 to the rank, which is compared first, so the cloud stays on top however
    // far back its y of -900 would put it.
    painted('cloud', sky).translateTo(0, -900);
    const floor = painted('floor', scene);
    floor.depth = -1;
    expect(drawn(engine)).toEqual(['floor', 'ground', 'person', 'cloud']);
  });

  it('fades and scales what hangs on a thing together with it', () => {
    const { engine, ground } = room();
    const person = painted('person', ground).translateToTile(0, 0).scaleTo(2, 2, 2);
    person.opacity = 0.5;
    const name = painted('name', person).translateTo(0, -30);
    name.opacity = 0.5;
    const shown = showing(name);
    survey(shown, true);
    // The name's offset of -30 is doubled by the person's scale to -60, and the opacities
    // multiply: 0.5 times 0.5 is 0.25.
    expect(shown).toMatchObject({ x: 0, y: 50 - 60, scaleX: 2, opacity: 0.25 });
    expect(engine.painted.size).toBe(3);
  });
});
