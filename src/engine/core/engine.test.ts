/*
 * Exercises the entity tree, the step loop and the conversion between tiles, world and screen. The
 * clock is never started: the tests on a live world pass times to `step` by hand, so each delta is
 * exact. Those tests build their own engine and share no entities, while the placement tests work
 * on trees that hang on no engine at all.
 */
import { describe, expect, it, vi } from 'vitest';
import {
  Component,
  Engine,
  Entity,
  placeInWorld,
  placeOnScreen,
  Scene,
  TileMap,
  Velocity,
  vector,
} from './index';

class Counter extends Component<{ counted: [number] }> {
  static override readonly componentId = 'counter';
  count = 0;
  override update() {
    // The count rises before it is emitted, so the first step delivers 1.
    this.emit('counted', (this.count += 1));
  }
}

const world = () => {
  const engine = new Engine();
  // A step taken while the engine's time is 0 has a delta of 0. Spending it here makes the next
  // one count: `step(1010)` then gives 10 ms.
  engine.step(1000);
  return engine;
};

describe('the tree', () => {
  it('finds entities by id only while their tree hangs on the engine', () => {
    const engine = world();
    const house = new Entity('house');
    const room = new Entity('room').mount(house);
    expect(engine.find('room')).toBeNull();
    house.mount(engine);
    expect(engine.find('room')).toBe(room);
    house.unMount();
    expect(engine.find('room')).toBeNull();
    // Only the link between house and engine is cut; the room leaves the engine's index but stays
    // mounted on the house.
    expect(room.parent).toBe(house);
  });

  it('refuses a second entity of the same id and a circle, and stays whole', () => {
    const engine = world();
    const first = new Entity('one').mount(engine);
    const group = new Entity('group');
    new Entity('one').mount(group);
    // The group is admitted before its child clashes, so `mount` has to take it back out. The
    // clashing child never got an engine, so undoing the mount doesn't remove the first "one" from
    // the index.
    expect(() => group.mount(engine)).toThrow('one');
    expect(engine.find('one')).toBe(first);
    expect(engine.find('group')).toBeNull();
    expect(engine.children).toEqual([first]);
    const child = new Entity('child').mount(first);
    expect(() => first.mount(child)).toThrow('own child');
  });

  it('destroys with everything on it and leaves nothing that runs or listens', () => {
    const engine = world();
    const house = new Entity('house').mount(engine);
    const lamp = new Entity('lamp').mount(house);
    const counter = lamp.addComponent(Counter);
    const counted = vi.fn();
    counter.on('counted', counted);
    const heard = vi.fn();
    const listener = engine.on('stepped', heard);
    // The listener sits on the engine, which outlives the lamp, so dropping the lamp's own
    // listeners wouldn't end it.
    lamp.keep(() => engine.off(listener));
    engine.step(1020);
    expect(counted).toHaveBeenCalledOnce();
    house.destroy();
    engine.step(1040);
    expect(counted).toHaveBeenCalledOnce();
    expect(heard).toHaveBeenCalledOnce();
    expect(engine.hears('stepped')).toBe(false);
    expect(counter.hears('counted')).toBe(false);
    expect(engine.find('lamp')).toBeNull();
    expect(() => lamp.mount(engine)).toThrow('destroyed');
  });
});

describe('a step', () => {
  it('lets entities leave and join while it runs', () => {
    const engine = world();
    const ran: string[] = [];
    const add = (id: string, act: () => void) =>
      new Entity(id).mount(engine).addBehaviour(() => {
        ran.push(id);
        act();
      });
    // The second entity's place in the running list becomes null, so the loop passes over it in
    // this same step.
    add('first', () => engine.find('second')?.destroy());
    add('second', () => {});
    // The third runs in both steps; without the lookup its second run would mount another "late"
    // and throw.
    add('third', () => engine.find('late') ?? add('late', () => {}));
    engine.step(1010);
    expect(ran).toEqual(['first', 'third']);
    engine.step(1020);
    expect(ran.slice(2)).toEqual(['first', 'third', 'late']);
  });

  it('goes on when one entity fails, and says so once', () => {
    const engine = world();
    const error = vi.spyOn(console, 'error').mockImplementation(() => {});
    const after = vi.fn();
    new Entity('broken').mount(engine).addBehaviour(() => {
      throw new Error('broken');
    });
    new Entity('fine').mount(engine).addBehaviour(after);
    engine.step(1010);
    engine.step(1020);
    expect(after).toHaveBeenCalledTimes(2);
    expect(error).toHaveBeenCalledOnce();
    error.mockRestore();
  });

  it('tells who moved, once each, and caps the time of a page that slept', () => {
    const engine = world();
    const runner = new Entity('runner').mount(engine);
    new Entity('stone').mount(engine);
    // Mounting marks both entities as moved. This step clears that list, so the stone doesn't show
    // up in the lists gathered below.
    engine.step(1010);
    runner.addComponent(Velocity).set(100, 0);
    const moved: string[][] = [];
    // The ids are copied during the event because the engine empties `moved` at the end of the
    // step.
    engine.on('stepped', () => moved.push(engine.moved.map(({ id }) => id)));
    engine.step(1110);
    expect(runner.translation.x).toBeCloseTo(10);
    // 60,000 ms have passed, but the step is capped at 250 ms: at 100 per second that adds 25 to
    // the earlier 10.
    engine.step(61_110);
    expect(runner.translation.x).toBeCloseTo(35);
    expect(moved).toEqual([['runner'], ['runner']]);
  });
});

describe('places', () => {
  it('adds up through moved and scaled parents', () => {
    const parent = new Entity().translateTo(10, 20, 30).scaleTo(2, 2, 2);
    const child = new Entity().mount(parent).translateTo(1, 2, 3);
    // Scale applies to the child's offset before the parent's place is added: 10 + 2 × 1 = 12
    // along x.
    expect(placeInWorld(child, vector())).toEqual({ x: 12, y: 24, z: 36 });
  });

  // Tile 3, 1 has its centre at 448, 192 on the ground. Isometric, that is seen at 448 - 192 = 256
  // across and (448 + 192) / 2 = 320 down, each then shifted by the map's own 100, 50.
  it.each([
    { isometric: false, tile: { x: 3, y: 1 }, seen: { x: 100 + 448, y: 50 + 192 } },
    { isometric: true, tile: { x: 3, y: 1 }, seen: { x: 100 + 256, y: 50 + 320 } },
    { isometric: true, tile: { x: -2, y: -5 }, seen: { x: 100 + 384, y: 50 - 384 } },
  ])('shows a tile where the pointer finds it again: %o', ({ isometric, tile, seen }) => {
    const map = new TileMap(128).mount(new Scene());
    map.isometricMounts = isometric;
    map.translateTo(100, 50);
    // The stone is mounted first because `translateToTile` looks for the tile size among its
    // parents and throws when it finds none.
    const stone = new Entity().mount(map).translateToTile(tile.x, tile.y);
    const place = placeOnScreen(stone, vector());
    expect(place).toMatchObject(seen);
    expect(map.tileAt(place)).toEqual(tile);
    // Just inside the tile's upper corner, and just beyond it.
    const corner = { x: place.x - (isometric ? 0 : 63), y: place.y - 63, z: 0 };
    expect(map.tileAt(corner)).toEqual(tile);
    // The tile's edge lies 64 above its centre in both views, so 63 is still inside and 65 is
    // beyond it.
    expect(map.tileAt({ ...corner, y: corner.y - 2 })).not.toEqual(tile);
  });
});
