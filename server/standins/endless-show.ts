import { readFile } from 'node:fs/promises';
import { KEPT, parted, type Seen } from './film-pieces';

const FILM = new URL('../../assets/public/films/stage.mp4', import.meta.url);
/** How long each of its pieces is. */
const SECONDS = 2;
const BEGAN = Date.UTC(2024, 0, 1);

/** A film that is shown over and over, to everybody at the same point. It goes on where the clock says, also after a restart. */
export function endlessShow(now = Date.now): () => Promise<Seen> {
  let film: Promise<{ head: Buffer; pieces: Buffer[] }> | undefined;
  let seen: Seen = { head: Buffer.alloc(0), pieces: [], gone: 0 };
  return async () => {
    const { head, pieces } = await (film ??= readFile(FILM).then(cut));
    const gone = Math.floor((now() - BEGAN) / 1000 / SECONDS) - KEPT;
    if (gone === seen.gone) return seen;
    const before = seen;
    seen = {
      head,
      gone,
      pieces: Array.from(
        { length: KEPT },
        (_, at) =>
          before.pieces[gone + at - before.gone] ?? { seconds: SECONDS, bytes: pieceAt(gone + at, pieces) },
      ),
    };
    return seen;
  };
}

function cut(film: Buffer): { head: Buffer; pieces: Buffer[] } {
  const [head, rest] = parted(film).map((part) => Buffer.from(part)) as [Buffer, Buffer];
  const pieces: Buffer[] = [];
  for (let at = 0; at < rest.length;) {
    // A piece is described first, and then it comes.
    const described = at + rest.readUInt32BE(at);
    const end = described + rest.readUInt32BE(described);
    pieces.push(rest.subarray(at, end));
    at = end;
  }
  return { head, pieces };
}

/** Players put pieces together by the time that is written in each. */
function pieceAt(number: number, pieces: readonly Buffer[]): Buffer {
  const timeIn = (piece: Buffer) => piece.indexOf('tfdt') + 8;
  const length = pieces[1]!.readBigUInt64BE(timeIn(pieces[1]!));
  const piece = Buffer.from(pieces[number % pieces.length]!);
  piece.writeBigUInt64BE(BigInt(number) * length, timeIn(piece));
  return piece;
}
