import { byArrival, SOMEBODY_LEFT, type RoulettePlayer, type RouletteResult } from '../../model/roulette';
import { TURN } from './wheel';

/** What a party does on the page. */
export interface Stage {
  /** The wheel turns to an option; the others began so many milliseconds ago. */
  turn(option: number, late: number): void;
  /** The wheel stands at an option, without a turn. */
  rest(option: number): void;
  somebodyLeft(): void;
  /** Somebody came or went, or it is another's turn. */
  changed(): void;
}

/** Whose turn it is, as this page knows it from what all pages share. */
export class Party {
  /** In the order of turns. */
  jogadores: RoulettePlayer[] = [];
  jogadorDaVez?: number;
  /** 0 until the first news: a page that has just opened takes the game as it finds it. */
  rodeiRoleta: 0 | 1 = 0;
  hasTurned = false;
  /** Who turned last. */
  private spinner = 0;
  /** The last turn that this page knows of, by its number. */
  private seen?: number;
  private hasShown = false;

  constructor(
    private readonly stage: Stage,
    /** Milliseconds by the clock that all pages share. */
    private readonly now: () => number,
  ) {}

  get next(): RoulettePlayer | undefined {
    return this.jogadores[this.jogadorDaVez ?? 0];
  }

  playersAre(players: RoulettePlayer[]): void {
    const spinner = this.jogadores[this.spinner]?.uid;
    this.jogadores = [...players].sort(byArrival);
    // Whoever turned has another place once somebody before them has left.
    if (spinner) this.spinner = this.jogadores.findIndex(({ uid }) => uid === spinner);
    this.stage.changed();
  }

  resultIs(result: RouletteResult | undefined): void {
    this.hasTurned = result !== undefined;
    if (!result) {
      this.rodeiRoleta = 1;
      return;
    }
    if (result.jogadorDaVez === SOMEBODY_LEFT) {
      this.jogadorDaVez = 0;
      this.rodeiRoleta = 0;
      this.stage.somebodyLeft();
    } else this.turnIs(result);
    this.stage.changed();
  }

  /** The names for the end of a turn; undefined when one of the two has gone. */
  outcome(): { spinner: RoulettePlayer; next: RoulettePlayer } | undefined {
    const [spinner, next] = [this.jogadores[this.spinner], this.next];
    return spinner && next && { spinner, next };
  }

  private turnIs(result: RouletteResult): void {
    const { turn, jogadorDaVez } = result;
    const isFirst = this.rodeiRoleta === 0;
    // What this page sent and the backend refused comes back as it was, and so does a turn after somebody has left.
    const isNews = turn === undefined ? !isFirst || !this.hasShown : turn !== this.seen;
    const isNext = !isFirst && (turn === undefined || turn === (this.seen ?? 0) + 1);
    const before = this.jogadorDaVez ?? 0;
    this.rodeiRoleta = 1;
    this.seen = turn;
    this.jogadorDaVez = jogadorDaVez;
    if (!isNews) return;
    this.hasShown = true;
    if (isFirst && !this.isTurning(result)) return this.stage.rest(result.result);
    this.spinner = isNext ? before : this.placeBefore(jogadorDaVez);
    this.stage.turn(result.result, Math.max(0, this.now() - (result.began ?? this.now())));
  }

  /** Who comes in the middle of a turn sees the rest of it. */
  private isTurning({ began = 0 }: RouletteResult): boolean {
    return this.now() - began < TURN;
  }

  private placeBefore(place: number): number {
    return place > 0 ? place - 1 : Math.max(0, this.jogadores.length - 1);
  }
}
