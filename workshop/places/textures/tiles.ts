/*
 * Paints the surface pictures that places ask for by name, and keeps them for later askers. Each
 * recipe is a function from u and v to a colour, which `painted` calls for every pixel; the leaves
 * are drawn from vector markup instead. The stone, wood and wall patterns use whole numbers of
 * cells and noise that wraps, so they join up at their edges when repeated. Most recipes work
 * alike: find the stone or board a point belongs to, give it a shade of its own, then darken it
 * towards the joint.
 */
import { cellValue, cloudNoise, softNoise, stones } from './noise';
import { dim, drawn, mix, painted, rgb, type Rgb, type Tile } from './canvas';
import { randomFrom } from '../kit/random';

/**
 * Rises softly from 0 to 1 between the two limits and stays flat beyond them. With `low` above
 * `high` it falls instead: smooth(1, 0.55, v) is 1 up to 0.55 and 0 at 1. The limits must differ,
 * or it divides by zero.
 */
const smooth = (low: number, high: number, value: number) => {
  const t = Math.max(0, Math.min(1, (value - low) / (high - low)));
  return t * t * (3 - 2 * t);
};

/** Small limestone setts, hand-laid. One repeat is 24 stones wide. */
const setts = () =>
  painted(1024, 1024, (u, v) => settColor(u, v, 24, [rgb('#efe7d6'), rgb('#ddd2bd')], 0), 86);

function settColor(
  u: number,
  v: number,
  cells: number,
  [light, dark]: readonly [Rgb, Rgb],
  seed: number,
): Rgb {
  // `edge` is the lead of the nearest stone over the second nearest, so it is 0 in the middle of a
  // joint. Below 0.02 there is nothing but joint colour, above 0.16 nothing but stone.
  const { edge, which } = stones(u, v, cells, 0.42, seed);
  const stone = mix(light, dark, cellValue(which, 7, seed));
  const worn = dim(stone, 0.95 + 0.08 * cloudNoise(u, v, 32, 2, seed + 3));
  return mix(mix(rgb('#a89c86'), dark, 0.3), worn, smooth(0.02, 0.16, edge));
}

/** White and dark waves of small stones, as old squares have them. */
const waves = () =>
  painted(
    1024,
    1024,
    (u, v) => {
      const { which } = stones(u, v, 28, 0.35, 5);
      // Goes back from the stone's number to its column and row, so that a stone takes its colour
      // from its middle and is never cut by the wave. Number 57 is column 1, row 2, and lies at
      // 1.5 / 28 and 2.5 / 28.
      const middle = [((which % 28) + 0.5) / 28, (Math.floor(which / 28) + 0.5) / 28] as const;
      const bend = Math.sin(middle[0] * Math.PI * 2) * 0.13;
      // Doubling gives two light and two dark bands a repeat. Adding 1 and taking the remainder
      // again brings negative values into 0 to 1, as the bend can reach below zero.
      const phase = ((((middle[1] + bend) * 2) % 1) + 1) % 1;
      const colors =
        phase < 0.5
          ? ([rgb('#f1eadb'), rgb('#e0d6c3')] as const)
          : ([rgb('#5d6673'), rgb('#4a525f')] as const);
      const { edge } = stones(u, v, 28, 0.35, 5);
      const worn = dim(
        mix(colors[0], colors[1], cellValue(which, 3)),
        0.95 + 0.08 * cloudNoise(u, v, 32, 2, 9),
      );
      return mix(mix(rgb('#8f8676'), colors[1], 0.4), worn, smooth(0.02, 0.16, edge));
    },
    86,
  );

/** Boards with grain, four to a repeat. Nearly white, so that the piece's own colour stains it. */
const boards = () =>
  painted(512, 512, (u, v) => {
    const board = Math.floor(u * 4);
    const inside = u * 4 - board;
    // Slides the grain of each board by its own amount, so that it does not run on across the gap.
    // The noise wraps, so the slide leaves the repeat whole.
    const shift = cellValue(board, 1, 4);
    // Many cells across and few along stretch the noise into fibres that follow the board.
    const grain = softNoise(u, v + shift, 64, 3, 3) * 0.6 + softNoise(u, v + shift, 160, 8, 5) * 0.4;
    const rings = 0.5 + 0.5 * Math.sin((inside * 5 + softNoise(u, v + shift, 8, 6, 3) * 5) * Math.PI * 2);
    // Distance to the nearer side of the board: 0 at the seam, full from 0.035 of a board's width.
    const gap = smooth(0, 0.035, Math.min(inside, 1 - inside));
    const tone = (0.9 + 0.1 * cellValue(board, 2, 4)) * (0.84 + 0.12 * grain + 0.05 * rings);
    return dim(mix(rgb('#8a7a68'), rgb('#fffaf2'), gap), tone * (0.6 + 0.4 * gap));
  });

/** Painted plaster with faint clouds. */
const plaster = () =>
  painted(
    256,
    256,
    (u, v) => dim(rgb('#fffdf8'), 0.9 + 0.06 * cloudNoise(u, v, 4, 3, 2) + 0.045 * softNoise(u, v, 90, 6)),
    70,
  );

/** Painted brick: sixteen courses of six. */
const bricks = () =>
  painted(
    512,
    512,
    (u, v) => {
      const row = Math.floor(v * 16);
      // Odd courses move by half a brick. The brick cut by the right edge goes on at the left, so
      // its number has to wrap: in row 1, u = 0.99 gives 6.44 and u = 0.01 gives 0.56, both brick
      // 0.
      const along = u * 6 + (row % 2) / 2;
      const brick = Math.floor(along) % 6;
      // Bricks are wider than high, so the distance across is scaled by 2.4 to make upright and
      // level joints look about equally thick.
      const gap = Math.min(
        Math.min(along % 1, 1 - (along % 1)) * 2.4,
        Math.min((v * 16) % 1, 1 - ((v * 16) % 1)),
      );
      const own = 0.86 + 0.14 * cellValue(brick, row, 12);
      const rough = 0.93 + 0.1 * cloudNoise(u, v, 40, 2, 14);
      return dim(
        mix(rgb('#d9d0c4'), rgb('#fffaf2'), smooth(0.03, 0.13, gap)),
        own * rough * (0.82 + 0.18 * smooth(0.02, 0.16, gap)),
      );
    },
    82,
  );

/** Half-round roof tiles: eight rows of eight. */
const roofTiles = () =>
  painted(512, 512, (u, v) => {
    const row = Math.floor(v * 8);
    const inRow = v * 8 - row;
    const across = (u * 8) % 1;
    // 0 at the sides of a tile and 1 along its crown, which shades it like a half pipe.
    const round = Math.sin(across * Math.PI);
    const own = 0.82 + 0.18 * cellValue(Math.floor(u * 8), row, 8);
    // Dark at the lower end of every row, as if the row there cast its shadow on it.
    const edge = 0.55 + 0.45 * smooth(0, 0.16, inRow);
    return dim(
      rgb('#ffe9dc'),
      own * edge * (0.55 + 0.45 * Math.sqrt(round)) * (0.92 + 0.08 * cloudNoise(u, v, 16, 2)),
    );
  });

/** A spray of leaves on a clear ground: many of them make a crown. */
const leaves = () => {
  // Seeded in here, so that the spray comes out the same each time. The order of the draws inside
  // `leaf` is part of the picture.
  const random = randomFrom(21);
  const leaf = (): string => {
    const angle = random() * Math.PI * 2;
    // The root spreads the leaves evenly over a disc. At most 196 from the middle plus a half
    // length of 56 makes 252, so no leaf is cut by the edge at 256.
    const far = Math.sqrt(random()) * 196;
    const [x, y] = [256 + Math.cos(angle) * far, 256 + Math.sin(angle) * far];
    const size = 34 + random() * 22;
    // Points the tip outwards, give or take 55 degrees.
    const turn = (angle * 180) / Math.PI + 90 + (random() - 0.5) * 110;
    const shade = 175 + Math.round(random() * 80);
    const fill = `rgb(${shade},${shade},${Math.round(shade * 0.93)})`;
    const vein = `rgba(255,255,235,${0.25 + random() * 0.25})`;
    return (
      `<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${turn.toFixed(1)}) scale(${(size / 50).toFixed(3)})">` +
      `<path d="M0-50C26-28 26 16 0 50C-26 16-26-28 0-50Z" fill="${fill}"/>` +
      `<path d="M0-44V46" stroke="${vein}" stroke-width="3"/></g>`
    );
  };
  const all = Array.from({ length: 150 }, leaf).join('');
  return drawn(`<svg xmlns="http://www.w3.org/2000/svg" width="512" height="512">${all}</svg>`, 70);
};

/** Sky all around: u runs round the compass, v from the horizon up. */
const sky = () =>
  painted(
    1024,
    256,
    (u, v) => {
      // Stretches the part near the horizon, where the colour changes fastest: v = 0.1 already
      // counts as 0.24.
      const height = v ** 0.62;
      const clear = mix(
        mix(rgb('#e8f1f5'), rgb('#a9d3ee'), smooth(0, 0.42, height)),
        rgb('#4f97d6'),
        smooth(0.3, 1, height),
      );
      // Over the end of streets that run south stand only thin clouds.
      const thick = cloudNoise((u + 0.3) % 1, Math.min(0.999, v * 1.1), 6, 5, 31, 4);
      // Clouds need dense noise, and they fade out towards the horizon and the zenith. At v = 1
      // nothing is left, so the top row of pixels shows hardly a trace of them.
      const cover = smooth(0.53, 0.72, thick) * smooth(0.03, 0.2, v) * smooth(1, 0.55, v);
      return mix(clear, mix(rgb('#ffffff'), rgb('#dbe7f1'), smooth(0.6, 0.85, thick)), cover * 0.92);
    },
    80,
  );

/** The same sky hours later: thin clouds, and light of the town low down. */
const nightSky = () =>
  painted(
    1024,
    256,
    (u, v) => {
      const height = v ** 0.62;
      const clear = mix(
        mix(rgb('#6b4a74'), rgb('#2b3468'), smooth(0, 0.4, height)),
        rgb('#10163c'),
        smooth(0.3, 1, height),
      );
      // The noise has the seed and cells of the day sky, without its shift round the compass.
      // Holding v below 1 keeps the noise from wrapping round to its lowest row near the top.
      const thick = cloudNoise(u, Math.min(0.999, v * 1.1), 6, 5, 31, 4);
      const cover = smooth(0.5, 0.8, thick) * smooth(0.03, 0.2, v) * smooth(0.8, 0.4, v);
      return mix(clear, rgb('#6a6291'), cover * 0.55);
    },
    84,
  );

/** Rough blocks of stone in courses, as cellars are walled with. */
const blocks = () =>
  painted(
    512,
    512,
    (u, v) => {
      const row = Math.floor(v * 8);
      const bend = (softNoise(u, v, 12, 41) - 0.5) * 0.16;
      const along = u * 5 + cellValue(row, 0, 42) + bend;
      // The bend can push `along` below zero, so the remainder is brought back into 0 to 4. At
      // -0.03 the stone is number 4, the same one that ends at the right edge.
      const stone = ((Math.floor(along) % 5) + 5) % 5;
      const [across, up] = [along - Math.floor(along), Math.min(0.999, Math.max(0, v * 8 - row + bend))];
      // A block is a fifth wide and an eighth high; the factor 8 / 5 makes both kinds of joint
      // equally thick.
      const gap = Math.min(Math.min(across, 1 - across) * 1.6, Math.min(up, 1 - up));
      const own = 0.74 + 0.26 * cellValue(stone, row, 43);
      const rough = 0.82 + 0.26 * cloudNoise(u, v, 18, 4, 44);
      const round = 0.8 + 0.2 * smooth(0.02, 0.2, gap);
      return dim(mix(rgb('#b3a797'), rgb('#fbf4e8'), smooth(0.015, 0.07, gap)), own * rough * round);
    },
    82,
  );

/**
 * The keys are the names that `tile` accepts. They hold functions, so a picture costs nothing
 * until it is asked for.
 */
const tiles: Record<string, () => Promise<Tile>> = {
  setts,
  waves,
  boards,
  plaster,
  bricks,
  roofTiles,
  leaves,
  sky,
  nightSky,
  blocks,
};

/**
 * Holds promises rather than finished pictures, so a second request that comes while the first is
 * still painting shares its work.
 */
const made = new Map<string, Promise<Tile>>();

/** The tile picture of that name; each is painted once. */
export function tile(name: string): Promise<Tile> {
  const paint = tiles[name];
  // Thrown at once, not through the promise, because `tile` is not async.
  if (!paint) throw new Error(`No tile picture is called ${name}.`);
  const known = made.get(name) ?? paint();
  made.set(name, known);
  return known;
}
