/*
 * Draws three wordless lessons with one routine and offers them as three courses. Each call paints
 * a whole picture from the moment it is given and keeps no variables for the next, so moments can
 * be drawn in any order. The whole twelves in that moment choose the lesson, and the rest chooses
 * the scene and how far it has come. Helpers for movement, flat shapes and slanted blocks come
 * first, then one branch for each scene, and at the end a veil that hides the changes between
 * scenes.
 */
import type { Film } from './recorder';

/** Each course has twelve seconds of one long drawing, and its steps show moments of them. */
const SECONDS = 12;

/** How a chair, an edge and a notebook are made, by hand and without a word. */
const lessons: Film = {
  width: 960,
  height: 600,
  seconds: SECONDS,
  pictures: 15,
  bitsPerSecond: 110_000,
  wholeEvery: 12,
  from: [],
  draw(context, _images, seconds) {
    type Point = readonly [x: number, y: number];
    const { width, height } = context.canvas;
    // Second 29.2 is lesson 2 at 5.2. Moments have to stay below 36, since there is no ground and
    // there are no cuts for a lesson 3.
    const lesson = Math.floor(seconds / 12);
    const time = seconds % 12;
    // How far a movement has come, from 0 before `from` to 1 after `to`, slow at both ends. A
    // quarter of the way in time gives 0.0625 * 2.5, about 0.16 of the movement.
    const between = (from: number, to: number) => {
      const part = Math.min(1, Math.max(0, (time - from) / (to - from)));
      return part * part * (3 - 2 * part);
    };
    // The thin outline in the fill's own colour covers the hairlines that smoothed edges would
    // leave between adjoining faces. On an empty path the first `lineTo` only sets the starting
    // point.
    const shape = (points: readonly Point[], colour: string) => {
      context.beginPath();
      for (const [x, y] of points) context.lineTo(x, y);
      context.closePath();
      context.fillStyle = context.strokeStyle = colour;
      context.lineWidth = 1;
      context.fill();
      context.stroke();
    };
    const round = (x: number, y: number, w: number, h: number, r: number, colour: string) => {
      context.beginPath();
      context.roundRect(x, y, w, h, r);
      context.fillStyle = colour;
      context.fill();
    };
    const line = (points: readonly Point[], colour: string, thick: number) => {
      context.beginPath();
      for (const [x, y] of points) context.lineTo(x, y);
      Object.assign(context, { strokeStyle: colour, lineWidth: thick, lineCap: 'round', lineJoin: 'round' });
      context.stroke();
    };
    // Takes colours as #rrggbb only, because it reads pairs of digits at 1, 3 and 5. The limit
    // matters when brightening: 253 * 1.06 is 268 and stays at 255.
    const shade = (colour: string, by: number) => {
      const part = (at: number) => Math.min(255, parseInt(colour.slice(at, at + 2), 16) * by) | 0;
      return `rgb(${part(1)} ${part(3)} ${part(5)})`;
    };
    // Turns a place in space into one on the canvas: x runs right and down, y left and down, z
    // straight up, so 100 along x is 86.6 to the right and 50 lower. The origin lies 336 from the
    // top, but 420 while the chair is put together, which leaves room for its back.
    const at = (x: number, y: number, z: number): Point => [
      width / 2 + (x - y) * 0.866,
      height * (lesson === 0 && time >= 6 ? 0.7 : 0.56) + (x + y) * 0.5 - z,
    ];
    /** A block that stands on a corner towards the eye. */
    const block = (x: number, y: number, z: number, w: number, d: number, h: number, colour: string) => {
      // Only the three faces towards the eye are painted, each with its own brightness. Nothing
      // sorts the blocks by depth, so callers have to draw the farther and lower ones first.
      const [X, Y, Z] = [x + w, y + d, z + h];
      shape([at(x, Y, z), at(X, Y, z), at(X, Y, Z), at(x, Y, Z)], shade(colour, 0.86));
      shape([at(X, y, z), at(X, Y, z), at(X, Y, Z), at(X, y, Z)], shade(colour, 0.68));
      shape([at(x, y, Z), at(X, y, Z), at(X, Y, Z), at(x, Y, Z)], shade(colour, 1.06));
    };
    const shadow = (x: number, y: number, w: number, d: number) =>
      shape([at(x, y, 0), at(x + w, y, 0), at(x + w, y + d, 0), at(x, y + d, 0)], 'rgb(60 40 30 / 18%)');
    // Restoring undoes more than the turn: colours, widths and alpha set within `draw` are gone
    // afterwards too. As y runs down, a negative angle lifts the right-hand side.
    const turned = (x: number, y: number, angle: number, draw: () => void) => {
      context.save();
      context.translate(x, y);
      context.rotate(angle);
      draw();
      context.restore();
    };

    const [PINE, OAK, STEEL, RED, GREEN, BLUE] = [
      '#e9b877',
      '#c98a4b',
      '#c4ccd6',
      '#d9553b',
      '#2f7d6b',
      '#2c4aa0',
    ] as const;
    const ground = ['#f5e6cd', '#d9e8e4', '#f3d9cd'][lesson]!;
    // The ground has to hide the picture before it completely, so it is painted at full strength.
    context.globalAlpha = 1;
    context.fillStyle = ground;
    context.fillRect(0, 0, width, height);
    context.beginPath();
    context.ellipse(width / 2, height * 0.6, width * 0.4, height * 0.34, 0, 0, 7);
    context.fillStyle = `rgb(255 255 255 / ${lesson === 2 ? 22 : 45}%)`;
    context.fill();

    // The tip lies at 0, 0 and the handle to the right, so that `turned` puts the tip on its place
    // and tilts the tool around it.
    const chisel = () => {
      shape(
        [
          [0, 0],
          [34, -15],
          [190, -15],
          [190, 3],
          [8, 3],
        ],
        STEEL,
      );
      shape(
        [
          [0, 0],
          [34, -15],
          [42, -15],
          [8, 3],
        ],
        '#eef2f6',
      );
      round(188, -20, 26, 28, 5, '#d8a93c');
      round(212, -25, 150, 38, 17, RED);
      round(222, -19, 120, 8, 4, 'rgb(255 255 255 / 30%)');
    };

    // The limits of the scenes stand again in `cuts` at the end, which covers the jumps between
    // them; both have to change together.
    if (lesson === 0 && time < 3) {
      // One board rings when it is knocked on.
      for (const [i, colour] of ['#d9a468', PINE, '#c2935f'].entries()) {
        const lift = i === 1 ? 74 * between(0.3, 1.1) : 0;
        shadow(-190, -150 + i * 110, 390, 74);
        block(-190, -150 + i * 110, lift, 380, 70, 24, colour);
        for (const grain of [16, 34, 52])
          line(
            [at(-176, -150 + i * 110 + grain, lift + 24), at(176, -150 + i * 110 + grain, lift + 24)],
            shade(colour, 0.9),
            2.5,
          );
      }
      // The rings are a third of a cycle apart. Each grows and fades within about 0.77 seconds and
      // then starts anew, and none shows before second 1, when the board is nearly up.
      for (const ring of [0, 1, 2]) {
        const age = (time * 1.3 + ring / 3) % 1;
        context.globalAlpha = (1 - age) * between(1, 1.5);
        // 98 is the top of the lifted board: 74 of lift and 24 of thickness.
        const [x, y] = at(60, -5, 98);
        context.beginPath();
        context.ellipse(x, y, 24 + age * 130, 13 + age * 68, 0, 0, 7);
        Object.assign(context, { strokeStyle: RED, lineWidth: 7 });
        context.stroke();
      }
    } else if (lesson === 0 && time < 6) {
      // Along a line, and the end falls.
      const cut = between(3.4, 5);
      // The end starts to fall at 5, just when the cut is through. Until then the saw sinks from
      // 102 to 76, the underside of the board.
      const fall = between(5, 5.6);
      for (const x of [-170, 10]) block(x, -60, 0, 44, 130, 76, GREEN);
      block(-230, -34, 76, 340, 78, 24, PINE);
      block(116 + fall * 26, -34, 76 - fall * 76, 110, 78, 24, PINE);
      // The parts of the board end at 110 and begin at 116, so this line runs down the middle of
      // the gap.
      line([at(113, -34, 101), at(113, 44, 101)], '#3a2a20', 3);
      if (fall < 1) {
        const [x, y] = at(113, 5 + Math.sin(time * 9) * 34, 102 - cut * 26);
        context.globalAlpha = 1 - fall;
        turned(x, y, -0.52, () => {
          shape(
            [
              [-170, -8],
              [130, -8],
              [130, -74],
              [-170, -34],
            ],
            STEEL,
          );
          for (let tooth = -168; tooth < 128; tooth += 12)
            shape(
              [
                [tooth, -9],
                [tooth + 12, -9],
                [tooth + 6, 0],
              ],
              STEEL,
            );
          round(122, -92, 88, 96, 26, RED);
          round(146, -68, 40, 46, 18, ground);
        });
      }
    } else if (lesson === 0) {
      // Legs, seat, back: each comes down where it belongs.
      const drop = (from: number) => (1 - between(from, from + 0.7)) * 420;
      shadow(-86, -86, 196, 196);
      const leg = (x: number, y: number, from: number) => block(x, y, drop(from), 22, 22, 130, OAK);
      // The farthest leg comes first and the nearest last, as each is painted over those before
      // it.
      leg(-80, -80, 6.1);
      leg(62, -80, 6.3);
      leg(-80, 62, 6.3);
      leg(62, 62, 6.5);
      // `drop` is 420 until its start and 0 from 0.7 seconds later. The seat thus sinks from 550
      // to 130, the height of the legs, and lies still at 7.8, when the back sets out for 148, the
      // top of the seat.
      const seat = 130 + drop(7.1);
      block(-88, -88, seat, 180, 180, 18, PINE);
      const back = 148 + drop(7.8);
      block(-84, -84, back, 20, 20, 150, OAK);
      block(-84, 62, back, 20, 20, 150, OAK);
      // These last parts land at 9.1, shortly before the 9.2 that is one of the chair's steps.
      const rest = drop(8.4);
      block(-82, -64, 196 + rest, 14, 126, 28, PINE);
      block(-82, -64, 250 + rest, 14, 126, 34, PINE);
      // Sanded until the hand glides.
      const rub = between(9.6, 10);
      context.globalAlpha = rub;
      const way = Math.sin(time * 5) * 44;
      if (rub) block(-20 + way, -20, seat + 18, 62, 44, 24, RED);
      context.globalAlpha = rub * 0.8;
      // A grain falls for about 1.1 seconds and begins again. The shift of 0.37 from one to the
      // next keeps them from falling in a row.
      for (let dust = 0; dust < 14; dust += 1) {
        const age = (time * 0.9 + dust * 0.37) % 1;
        const [x, y] = at(100 + age * 60, -60 + dust * 14, 140 - age * 130);
        context.beginPath();
        context.arc(x, y, 3, 0, 7);
        context.fillStyle = OAK;
        context.fill();
      }
    } else if (lesson === 1 && time < 4) {
      // Water before everything else.
      shadow(-210, -92, 440, 200);
      block(-210, -90, 0, 420, 180, 34, GREEN);
      block(-170, -54, 34, 340, 108, 44, '#8d97a3');
      // Drives both the width of the water, up to 320, and its strength. The water lies at 78.5,
      // just over the stone's top at 34 + 44.
      const wet = between(0.6, 3);
      context.globalAlpha = 0.75 * wet;
      shape(
        [
          at(-160, -46, 78.5),
          at(-160 + 320 * wet, -46, 78.5),
          at(-160 + 320 * wet, 46, 78.5),
          at(-160, 46, 78.5),
        ],
        '#6fb3d9',
      );
      for (let drop = 0; drop < 6; drop += 1) {
        const age = (time * 0.8 + drop * 0.29) % 1;
        const [x, y] = at(-130 + drop * 52, (drop % 3) * 24 - 24, 78 + (1 - age) * 230);
        // Drops fade in the last quarter of their fall: at an age of 0.9 the alpha is 0.4.
        context.globalAlpha = Math.min(1, (1 - age) * 4);
        turned(x, y, 0, () => {
          context.beginPath();
          context.arc(0, 0, 10, 0, Math.PI);
          context.lineTo(0, -22);
          context.closePath();
          context.fillStyle = '#3f8fc4';
          context.fill();
        });
      }
    } else if (lesson === 1 && time < 8) {
      // One angle, all the way.
      const way = Math.sin((time - 4) * 2.6) * 120;
      const [x, y] = [360 + way, 396];
      round(140, 396, 680, 74, 10, '#8d97a3');
      round(140, 396, 680, 14, 7, '#7db9da');
      round(110, 468, 740, 34, 10, GREEN);
      // -0.436 radians are 25 degrees. The arc and the label below name the same angle, so all
      // three have to change together.
      turned(x, y, -0.436, chisel);
      context.beginPath();
      context.arc(x, y, 190, -0.436, 0);
      Object.assign(context, { strokeStyle: BLUE, lineWidth: 7, lineCap: 'round' });
      context.stroke();
      line(
        [
          [x + 40, y - 2],
          [x + 250, y - 2],
        ],
        BLUE,
        4,
      );
      context.fillStyle = BLUE;
      context.font = '700 52px system-ui, sans-serif';
      context.fillText('25°', x + 208, y - 26);
    } else if (lesson === 1) {
      // A sharp edge takes a curl off the wood.
      const way = between(8.3, 11.6);
      const x = 640 - way * 380;
      round(110, 404, 740, 92, 8, PINE);
      for (const grain of [428, 450, 474])
        line(
          [
            [130, grain],
            [830, grain],
          ],
          shade(PINE, 0.9),
          3,
        );
      // Wood behind the edge becomes 4 thinner: the ground's colour covers 398 to 408, and the
      // board begins at 404.
      round(x + 4, 398, 846 - x, 10, 0, ground);
      // The spiral runs to an angle of twice `turns`, where its radius nears 10 + turns * 9.2. Its
      // middle is raised by just that much, so the curl never sinks below 398 however far it
      // grows: with 8.2 turns both are 85.44.
      const turns = 1.2 + way * 7;
      const curl: Point[] = [];
      for (let angle = 0; angle < turns * 2; angle += 0.12) {
        const far = 10 + angle * 4.6;
        curl.push([x - 6 - Math.cos(angle) * far, 398 - (10 + turns * 9.2) + Math.sin(angle) * far]);
      }
      line(curl, shade(PINE, 1.08), 9);
      line(curl, OAK, 2);
      turned(x, 405, -0.3, chisel);
    } else if (time < 3.4) {
      // Sheets are folded in the middle.
      for (const sheet of [4, 3, 2, 1, 0]) {
        // Sheet 4 lies highest and folds first, from 0.4 to 1.3. Sheet 0 is painted over the
        // others and folds last, from 2.2 to 3.1, before the scene ends at 3.4.
        const fold = between(0.4 + (4 - sheet) * 0.45, 1.3 + (4 - sheet) * 0.45);
        const low = 430 - sheet * 9;
        const paper = ['#fffdf7', '#f4eee0'][sheet % 2]!;
        shape(
          [
            [480, low],
            [480, low - 220],
            [760, low - 250],
            [760, low - 30],
          ],
          shade(paper, 0.93),
        );
        // The left half swings around the fold at 480: its edge goes from 200 over 480 to 760,
        // where it meets the right half. The sine lifts it by 90 more on the way and by nothing at
        // either end.
        const edge = 480 - 280 * Math.cos(fold * Math.PI);
        const rise = 30 + Math.sin(fold * Math.PI) * 90;
        shape(
          [
            [480, low],
            [480, low - 220],
            [edge, low - 220 - rise],
            [edge, low - rise],
          ],
          paper,
        );
      }
      line(
        [
          [480, 434],
          [480, 168],
        ],
        '#cdbfa5',
        3,
      );
    } else if (time < 8.6) {
      // Five holes, and a thread through all of them.
      for (const booklet of [0, 1, 2, 3]) {
        round(170, 190 + booklet * 62, 620, 54, 20, booklet % 2 ? '#f4eee0' : '#fffdf7');
        line(
          [
            [190, 217 + booklet * 62],
            [770, 217 + booklet * 62],
          ],
          '#dccfb6',
          2,
        );
      }
      // Every other row is counted backwards, so the numbers follow the thread: hole 4 is at 720,
      // 217 and hole 5 right below it at 720, 279.
      const hole = (i: number): Point => {
        const row = Math.floor(i / 5);
        return [240 + (row % 2 ? 4 - (i % 5) : i % 5) * 120, 217 + row * 62];
      };
      const pricked = between(3.6, 5.2) * 20;
      for (let i = 0; i < pricked; i += 1) {
        context.beginPath();
        context.arc(...hole(i), 6, 0, 7);
        context.fillStyle = '#3a2a20';
        context.fill();
      }
      // Twenty holes have 19 stretches between them. At 6.25 the thread runs through holes 0 to 6
      // and a quarter of the way to hole 7; at 19 the limit on `next` keeps it at the last hole.
      const sewn = between(5.4, 8.3) * 19;
      const thread = Array.from({ length: Math.floor(sewn) + 1 }, (_, i) => hole(i));
      const [last, next] = [hole(Math.floor(sewn)), hole(Math.min(19, Math.floor(sewn) + 1))];
      const part = sewn % 1;
      const end: Point = [last[0] + (next[0] - last[0]) * part, last[1] + (next[1] - last[1]) * part];
      // Until the thread sets out at 5.4 this is 0, and the awl is shown at the hole it has
      // reached instead of the needle.
      if (sewn) {
        line([...thread, end], RED, 8);
        turned(...end, -0.7, () =>
          line(
            [
              [0, 0],
              [96, 0],
            ],
            '#7d8894',
            7,
          ),
        );
      } else
        turned(...hole(Math.min(19, Math.floor(pricked))), -0.9, () => {
          line(
            [
              [4, 0],
              [70, 0],
            ],
            '#7d8894',
            7,
          );
          round(66, -17, 104, 34, 17, OAK);
        });
    } else {
      // The cover closes, and a ribbon keeps the place.
      shadow(-130, -170, 280, 360);
      block(-130, -170, 0, 260, 340, 8, BLUE);
      block(-122, -162, 8, 246, 324, 46, '#fffdf7');
      for (const page of [18, 28, 38, 46]) line([at(-122, 162, page), at(124, 162, page)], '#dccfb6', 2);
      const closed = between(8.9, 10.3);
      // The cover sinks from 274 to 54, the top of the pages at 8 + 46.
      const lid = 54 + (1 - closed) * 220;
      block(-130, -170, lid, 260, 340, 9, BLUE);
      context.globalAlpha = closed;
      const [x, y] = at(0, -20, lid + 9);
      turned(x, y, 0, () => {
        // The same slant as in `at`, so the label, drawn flat, lies on the cover.
        context.transform(0.866, 0.5, -0.866, 0.5, 0, 0);
        round(-64, -34, 128, 68, 8, '#fffdf7');
        line(
          [
            [-40, -8],
            [40, -8],
          ],
          BLUE,
          6,
        );
        line(
          [
            [-40, 12],
            [16, 12],
          ],
          BLUE,
          6,
        );
      });
      context.globalAlpha = between(10.3, 10.9);
      line([at(70, 170, 30), at(70, 214, 2), at(62, 232, 0)], RED, 12);
    }
    // Scenes come out of the ground's colour and go back into it.
    const cuts = [
      [0, 3, 6, 12],
      [0, 4, 8, 12],
      [0, 3.4, 8.6, 12],
    ][lesson]!;
    // The veil is full at a cut and gone a quarter of a second to either side. In the chair's
    // lesson, 2.9 is 0.1 away from the cut at 3 and gives 0.6.
    context.globalAlpha = Math.max(...cuts.map((cut) => 1 - Math.abs(time - cut) / 0.25), 0);
    context.fillStyle = ground;
    context.fillRect(0, 0, width, height);
    context.globalAlpha = 1;
  },
};

/** The courses' films, and the moments that stand for their steps. */
export const courses: Record<string, { film: Film; steps: readonly number[] }> = {
  chair: { film: lessons, steps: [2.2, 4.4, 9.2, 10.6] },
  // Its colours fade into each other: with fewer bits they smear.
  edge: { film: { ...lessons, start: SECONDS, bitsPerSecond: 170_000 }, steps: [2.6, 5.1, 11.2] },
  notebook: { film: { ...lessons, start: 2 * SECONDS }, steps: [1.9, 5.1, 7.2, 11.4] },
};
