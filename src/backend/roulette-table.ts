import { documents } from '../catalogue';
import {
  afterTurn,
  optionsIn,
  SOMEBODY_LEFT,
  turnOf,
  type RouletteOption,
  type RoulettePlayer,
  type RouletteResult,
} from '../model/roulette';
import type { Backend } from './connect';
import { PlainDocuments } from './plain-documents';
import { RecordStore } from './stores/record-store';

/** The fastest of so many answers tells the time best; more are asked for while none was fast, in milliseconds. */
const [ASKED, AT_MOST, FAST] = [5, 12, 20];
/** An answer that can't be further off than this needs no second one. */
const EXACT = 10;

/** One party's wheel, as all its pages share it. */
export class RouletteTable {
  private readonly records: RecordStore;
  private readonly plain: PlainDocuments;
  private readonly players;
  private readonly result;
  /** The backend's clock is so many milliseconds ahead of this device's. */
  private ahead = 0;

  constructor(
    backend: Backend,
    readonly id: string,
  ) {
    this.records = new RecordStore(backend);
    this.plain = new PlainDocuments(backend);
    this.players = documents.roulettePlayers(id);
    this.result = documents.rouletteResult(id);
  }

  /** Milliseconds by the backend's clock, which all pages of the party go by. */
  now(): number {
    return Date.now() + this.ahead;
  }

  /** Until it has been done, this device's own clock counts. */
  async setClock(): Promise<void> {
    let best = Infinity;
    for (let i = 0; i < ASKED || (best > FAST && i < AT_MOST); i++) {
      const { ahead, within } = await this.plain.compareClocks(this.result);
      if (within < best) [best, this.ahead] = [within, ahead];
      if (best <= EXACT) return;
    }
  }

  async options(): Promise<RouletteOption[] | undefined> {
    return optionsIn(await this.records.read(documents.roulettes().at(this.id)));
  }

  watchPlayers(told: (players: RoulettePlayer[]) => void): () => void {
    return this.records.watchList(this.players, told);
  }

  watchResult(told: (result: RouletteResult | undefined) => void): () => void {
    return this.records.watch(this.result, told);
  }

  /** Whose page ended without a word still has their place. */
  async join(uid: string, name: string): Promise<void> {
    await this.records.edit<RoulettePlayer>(this.players.at(uid), (there) =>
      there ? undefined : { uid, name, data: Math.round(this.now()) },
    );
  }

  /** False when it is no longer this player's turn, as after a second click. */
  async spin(uid: string, option: number, players: readonly RoulettePlayer[]): Promise<boolean> {
    const drawn = await this.records.edit<RouletteResult>(this.result, (last) => {
      const place = turnOf(last);
      if (players[place]?.uid !== uid) return undefined;
      return {
        id: this.id,
        result: option,
        jogadorDaVez: afterTurn(place, players.length),
        turn: (last?.turn ?? 0) + 1,
        began: Math.round(this.now()),
      };
    });
    return drawn !== undefined;
  }

  /** Gives the turn back to the first player, unless somebody has done so and the game goes on. */
  async beginAnew(): Promise<void> {
    await this.records.edit<RouletteResult>(this.result, (last) =>
      last?.jogadorDaVez === SOMEBODY_LEFT ? { ...last, jogadorDaVez: 0 } : undefined,
    );
  }

  /** `hasTurned`: the wheel has been turned before, so the order of turns begins anew. Works as the page goes, too. */
  async remove(uid: string, hasTurned: boolean): Promise<void> {
    const anew = { change: this.result, fields: { jogadorDaVez: SOMEBODY_LEFT } };
    await this.plain.commit([...(hasTurned ? [anew] : []), { remove: this.players.at(uid) }]);
  }
}
