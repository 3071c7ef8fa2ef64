/*
 * Checks how ways are found, how they are walked and how steps are named. The search runs on small
 * maps drawn as text; the walk runs in an engine whose time is handed to `step` by the test, so
 * nothing depends on a real clock.
 */
import { describe, expect, it } from 'vitest';
import { compass, Engine, Entity, Path, PathFinder, TileMap, type Tile } from './index';

/** Reads "S..#" rows: S start, T target, # wall, + a mark that one may cross. */
function drawn(...rows: string[]) {
  const map = new TileMap(10);
  map.columns = rows[0]!.length;
  map.rows = rows.length;
  const found: Record<string, Tile> = {};
  rows.forEach((row, y) =>
    [...row].forEach((sign, x) => {
      // Only 1 is a wall to `isOpen`, so the 7 occupies a tile that stays open.
      if (sign === '#' || sign === '+') map.occupy(x, y, 1, 1, sign === '#' ? 1 : 7);
      found[sign] = { x, y };
    }),
  );
  // Drawings without a T leave `to` undefined; those cases bring their own target.
  return { map, from: found.S!, to: found.T! };
}

describe('finding a path', () => {
  it.each([
    { name: 'around a wall, not cutting its corners', rows: ['S#T', '.#.', '...'], length: 6 },
    { name: 'straight over marks', rows: ['S++T'], length: 3 },
    { name: 'not between two walls that touch at a corner', rows: ['S.#', '.#.', '#.T'], length: 0 },
    { name: 'not into a wall', rows: ['S.#'], to: { x: 2, y: 0 }, length: 0 },
    { name: 'nowhere when it is there', rows: ['S'], to: { x: 0, y: 0 }, length: 0 },
    { name: 'diagonally over open ground', rows: ['S...', '....', '...T'], length: 3 },
    { name: 'in right angles when told to', rows: ['S...', '....', '...T'], diagonal: false, length: 5 },
  ])('goes $name', ({ rows, length, to, diagonal }) => {
    const { map, ...ends } = drawn(...rows);
    const target = to ?? ends.to;
    const way = new PathFinder(1000).find(map, ends.from, target, diagonal);
    expect(way).toHaveLength(length);
    if (length) expect(way.at(-1)).toEqual(target);
    let at = ends.from;
    for (const tile of way) {
      // The way leaves out the start, so the first tile is measured from there. Exactly 1 means
      // that no step stands still or skips a tile.
      expect(Math.max(Math.abs(tile.x - at.x), Math.abs(tile.y - at.y))).toBe(1);
      at = tile;
    }
  });

  it('gives up at its limit instead of searching endless ground', () => {
    const map = new TileMap(10);
    // Walls fill 48 to 52 both ways and only the middle is freed. The target has to be open, or
    // `find` would return at once without searching.
    map.occupy(48, 48, 5, 5);
    map.free(50, 50);
    expect(new PathFinder(5000).find(map, { x: 0, y: 0 }, { x: 50, y: 50 })).toEqual([]);
  });
});

describe('walking a path', () => {
  const walker = () => {
    const engine = new Engine();
    const map = new TileMap(10).mount(engine);
    // Tiles are 10 units wide and figures stand in their middle: tile (0, 0) is at (5, 5), tile
    // (2, 1) at (25, 15).
    const entity = new Entity().mount(map).translateToTile(0, 0);
    const path = entity.addComponent(Path, map);
    path.speed = 4;
    // Brings the engine to 1000 first, from where the tests count on.
    engine.step(1000);
    return { engine, entity, path };
  };

  it('takes the time its speed says, however the steps fall, and tells of every point', () => {
    for (const every of [7, 40, 250]) {
      const { engine, entity, path } = walker();
      const told: unknown[] = [];
      path.on('pointComplete', (...point) => told.push(point));
      path.add(2, 0);
      path.add(2, 1);
      path.start();
      expect(path.direction).toBe('E');
      let time = 1000;
      while (path.active) engine.step((time += every));
      // Three tiles at 4 a second take 750 ms. The last step may overshoot by up to its own
      // length: steps of 7 arrive at 756.
      expect(time - 1000).toBeGreaterThanOrEqual(750);
      expect(time - 1000).toBeLessThan(750 + every + 1);
      expect(told).toEqual([[0, false], [1, false], [2, true]]); // prettier-ignore
      expect(entity.translation).toMatchObject({ x: 25, y: 15 });
    }
  });

  it('can be sent elsewhere from within its own events', () => {
    const { engine, entity, path } = walker();
    path.on('pointComplete', () => {
      // The new way reports its points too. Its last one is (0, 0), so the handler stops here
      // instead of starting over each time.
      if (path.points.at(-1)?.x !== 5) return;
      path.clear().add(0, 0);
      path.start();
    });
    path.add(5, 0);
    path.start();
    // Long enough for the five tiles, which take 1250 ms, so a walker that wasn't turned back
    // would be found at the far end.
    for (let time = 1000; time < 3000; time += 100) engine.step(time);
    expect(entity.translation).toMatchObject({ x: 5, y: 5 });
  });

  it.each([
    [1, 0, 'E', 'SE'], [0, 1, 'S', 'SW'], [-1, 0, 'W', 'NW'], [0, -1, 'N', 'NE'],
    [1, -1, 'NE', 'E'], [-1, 1, 'SW', 'W'], [-1, -1, 'NW', 'N'], [1, 1, 'SE', 'S'],
  ] as const)('names the step %i, %i %s, and %s on isometric ground', (x, y, flat, isometric) => {
    // y grows downwards, so (0, 1) is south. Isometric names lie an eighth of a turn further
    // clockwise.
    expect([compass(x, y), compass(x, y, true)]).toEqual([flat, isometric]);
  }); // prettier-ignore
});
