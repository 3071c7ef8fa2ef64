/**
 * Large work gives way to others: it is done in pieces, and in each turn of the process's loop there is little time for
 * all such pieces together. Everybody's stands in a line of its own, so that whoever asks for much waits for themselves.
 */

/** Milliseconds in one turn of the loop. */
const SLICE = 5;

/** Does some of the work, until {@link isTimeUp}; true when nothing is left. */
export type Piece = () => boolean;

const lines = new Map<unknown, Piece[]>();
/** When the large work of this turn has to end; 0 as long as there was none. */
let end = 0;
/** Who has begun something in this turn though its time was up. */
const late = new Set<unknown>();

function begin(): void {
  end = performance.now() + SLICE;
  setImmediate(() => {
    end = 0;
    late.clear();
  });
}

export function isTimeUp(): boolean {
  if (!end) begin();
  return performance.now() > end;
}

/** Works at once as far as there is time. What is left comes as a promise, and behind what `whose` asked for before. */
export function inPieces(whose: unknown, piece: Piece): Promise<void> | undefined {
  if (mayBegin(whose) && piece()) return undefined;
  return new Promise((resolve, reject) =>
    inTurn(whose, () => {
      try {
        const done = piece();
        if (done) resolve();
        return done;
      } catch (error) {
        reject(error as Error);
        return true;
      }
    }),
  );
}

/** Whoever asks for little needn't wait because others ask for much: one piece is always done at once. */
function mayBegin(whose: unknown): boolean {
  if (lines.has(whose) || late.has(whose)) return false;
  if (isTimeUp()) late.add(whose);
  return true;
}

/** Works when it is the turn of `whose`, never at once. */
export function inTurn(whose: unknown, piece: Piece): void {
  const line = lines.get(whose);
  if (line) return void line.push(piece);
  lines.set(whose, [piece]);
  if (lines.size === 1) setImmediate(work);
}

/** Comes when others have had their turn, and what `whose` asked for before is done. */
export const turnOf = (whose: unknown): Promise<void> =>
  new Promise((resolve) =>
    inTurn(whose, () => {
      resolve();
      return true;
    }),
  );

function work(): void {
  begin();
  do next();
  while (lines.size && !isTimeUp());
  if (lines.size) setImmediate(work);
}

function next(): void {
  const [whose, line] = lines.entries().next().value!;
  try {
    if (line[0]!()) line.shift();
  } catch (error) {
    line.shift();
    console.error('Work that waited for its turn failed:', error);
  }
  // The others come first now.
  lines.delete(whose);
  if (line.length) lines.set(whose, line);
}
