/*
 * Runs the shared wheel of one party, from connecting to the backend until the page is left. After
 * start has connected, reported players and results go to the party, which calls back to turn or
 * rest the wheel and to redraw the list. A click on the wheel therefore turns nothing by itself:
 * it sends the drawn option to the table, and the turn comes through those callbacks. When the
 * wheel reports spin:end, the party is asked for the outcome, which is announced and marked in the
 * list. The table and backend are unset until start has made them.
 */
import { CircleQuestionMark, List, Share2, UserPlus } from 'lucide';
import { reload } from '../../backend/server-back';
import { Accounts } from '../../backend/accounts';
import { call } from '../../backend/call';
import { connectBackend, type Backend } from '../../backend/connect';
import { RouletteTable } from '../../backend/roulette-table';
import { RecordStore } from '../../backend/stores/record-store';
import { documents, fileAddress } from '../../catalogue';
import { defaultOptions, type RoulettePlayer } from '../../model/roulette';
import { timeNow } from '../../model/time-now';
import type { UserRecord } from '../../model/user';
import { throwConfetti } from '../play/confetti';
import { button, icon, iconButton, make, type Shapes } from '../play/elements';
import { fillHead } from '../play/head';
import { language } from '../play/language';
import { closeNotices, mention, tell } from '../play/notices';
import { Sounds } from '../play/sounds';
import { spinnerTabela, spinnerTutorial, tellResult } from './messages';
import { Party } from './party';
import { texts } from './texts';
import { RouletteWheel } from './wheel';

const RESULTS = 'jogo/roleta/resultados.png';
const LONGEST_NAME = 30;

const find = (selector: string) => document.querySelector<HTMLElement>(selector)!;
const report = (error: unknown) => console.error(error);

/** The page of one party's wheel. */
export class Roulette {
  private myUid = '';
  private myName = '';
  private backend?: Backend;
  private table?: RouletteTable;
  private readonly sounds = new Sounds(['tick', 'fanfare']);
  private readonly wheel = new RouletteWheel(find('.roulette'), [], texts.spin);
  private readonly party: Party = new Party(
    {
      turn: (option, late) => this.wheel.turn(option, late),
      rest: (option) => this.wheel.rest(option),
      somebodyLeft: () => this.somebodyLeft(),
      changed: () => this.montarListaFront(this.party.jogadores, this.myId, this.myName),
    },
    () => this.table?.now() ?? timeNow(),
  );
  private readonly joining = button(
    'button main',
    () => void this.join(),
    icon(UserPlus as Shapes),
    texts.join,
  );

  constructor(
    readonly myId: string,
    /** Whom the address says the page is for. */
    private readonly uid: string,
  ) {}

  /**
   * Ends early, with a notice, when there is no connection. Later failures of options, clock or
   * automatic joining are only reported, and the page goes on without them.
   */
  async start(): Promise<void> {
    this.furnish();
    try {
      this.backend = await this.initializeFirebase();
    } catch (error) {
      report(error);
      mention(texts.lost);
      return;
    }
    const { backend, myId } = this;
    const table = (this.table = new RouletteTable(backend, myId));
    this.myUid = (await new Accounts(backend).current()) ?? '';
    // Needs the table, which its listeners use without a check, and comes before the automatic
    // joining so that a player who leaves is taken off.
    this.endWithPage();
    this.wheel.items = (await table.options().catch(report)) ?? defaultOptions(language);
    this.wheel.render();
    table.watchPlayers((players) => this.party.playersAre(players));
    // All pages go by one clock before they hear of a turn.
    await table.setClock().catch(report);
    table.watchResult((result) => this.party.resultIs(result));
    this.wheel.bindEvents(() => void this.spin());
    // Joins without asking only if the address names the account that is signed in, as it does
    // after a reload, since joinAs puts the uid there. If this fails, the button to join is still
    // offered.
    if (this.myUid && this.uid === this.myUid) await this.joinAsKnown().catch(report);
    this.joining.hidden = this.isIn;
  }

  initializeFirebase(): Promise<Backend> {
    return connectBackend();
  }

  obterDadosDoUsuario(uid: string): Promise<UserRecord | undefined> {
    return new RecordStore(this.backend!).read(documents.users().at(uid));
  }

  adicionarJogadorAoBD(_roulette: string, name: string, uid: string): Promise<void> {
    return this.table!.join(uid, name);
  }

  /** Shows who plays, in the order of turns. */
  montarListaFront(players: readonly RoulettePlayer[], roulette: string, name: string): void {
    // Each button keeps the name that the list was drawn with. Before joining that name is empty,
    // and deletarJogador refuses until the list is drawn again.
    const entries = players.map((player) => {
      const remove = button(
        'classeBotaoDeletar',
        () => void this.deletarJogador(player.uid, roulette, name),
        'X',
      );
      remove.title = texts.remove + player.name;
      remove.setAttribute('aria-label', `X: ${remove.title}`);
      const entry = make('li', 'classeJogador', make('span', 'name', player.name), remove);
      entry.id = `Jogador_${player.uid}`;
      // Compares objects and not uids, so next has to be an element of this same list.
      if (player === this.party.next) entry.setAttribute('aria-current', 'true');
      return entry;
    });
    find('#listaJogadores').replaceChildren(...entries);
    find('aside').classList.toggle('watching', !this.isIn);
    this.joining.hidden = this.isIn;
    this.sayWhoseTurn();
  }

  /** Whoever plays may send somebody away who has gone without a word. */
  async deletarJogador(uid: string, roulette: string, name: string): Promise<void> {
    if (!name) return console.warn(`Only who plays at ${roulette} may remove somebody.`);
    await this.table!.remove(uid, this.party.hasTurned).catch(report);
  }

  async spin(): Promise<void> {
    const { items } = this.wheel;
    // An index from 0 to length - 1: with 12 options, a random 0.5 gives 6 and 0.999 gives 11.
    const drawn = Math.floor(Math.random() * items.length);
    // Without a next player the uid is undefined and matches nobody, so this refuses as well.
    if (this.party.next?.uid !== this.myUid || !this.isIn) {
      await tell({ title: texts.notYours, text: [texts.waitForYours] });
      return;
    }
    await this.table!.spin(this.myUid, drawn, this.party.jogadores).catch((error: unknown) => {
      report(error);
      mention(texts.lost);
    });
  }

  private get isIn(): boolean {
    return this.party.jogadores.some(({ uid }) => uid === this.myUid);
  }

  /**
   * Runs before there is a connection, so the button to join is hidden at first: its click needs
   * the backend.
   */
  private furnish(): void {
    fillHead(
      find('header'),
      texts.page,
      iconButton(texts.tutorial, CircleQuestionMark as Shapes, spinnerTutorial),
      iconButton(texts.table, List as Shapes, () => this.showTable()),
      this.sounds.button(),
    );
    find('aside h2').textContent = texts.players;
    find('#listaJogadores').dataset['empty'] = texts.nobody;
    const share = button('button', () => void this.share(), icon(Share2 as Shapes), texts.share);
    this.joining.hidden = true;
    find('.doors').append(this.joining, share);
    // Segments are measured in pixels, so a new width needs a new drawing. Before the options have
    // arrived, render returns at once.
    new ResizeObserver(() => this.wheel.render()).observe(this.wheel.element);
    this.wheel.passed = () => this.sounds.play('tick', { loud: 0.35 });
    // The wheel sets its busy class before this event and removes it before spin:end, so
    // sayWhoseTurn reads the right state in both.
    this.wheel.addEventListener('spin:start', () => {
      closeNotices();
      this.sayWhoseTurn();
    });
    this.wheel.addEventListener('spin:end', () => this.turnEnded());
  }

  private showTable(): void {
    spinnerTabela(this.wheel.items, this.backend ? fileAddress(this.backend.config, RESULTS) : '');
  }

  private turnEnded(): void {
    const outcome = this.party.outcome();
    // Comes before the return, so that the text stops saying that the wheel is turning even when
    // there is no outcome.
    this.sayWhoseTurn();
    if (!outcome) return;
    const { spinner, next } = outcome;
    tellResult(spinner.name, this.wheel.items[this.wheel._index]!, next.name);
    this.sounds.play('fanfare', { loud: 0.7 });
    throwConfetti(innerWidth / 2, innerHeight / 2);
    for (const { uid } of this.party.jogadores)
      document.getElementById(`Jogador_${uid}`)?.classList.toggle('next', uid === next.uid);
  }

  private sayWhoseTurn(): void {
    const { next } = this.party;
    const isMine = next?.uid === this.myUid;
    const isTurning = this.wheel.element.classList.contains('busy');
    // A turning wheel comes first, then one's own turn, then the next player's: with Ana next, the
    // others read "Next up: Ana" in English.
    const said = isTurning ? texts.turning : isMine ? texts.yourTurn : next ? texts.turnOf + next.name : '';
    find('#vez').textContent = said;
    this.wheel.element.classList.toggle('mine', isMine && !isTurning);
  }

  private somebodyLeft(): void {
    void this.table!.beginAnew().catch(report);
    void tell({ title: texts.left, text: [texts.beginsAnew] });
  }

  /**
   * Takes the first word of the full name, so Ana Maria joins as Ana. A record without a name
   * throws, which start reports.
   */
  private async joinAsKnown(): Promise<void> {
    const name = (await this.obterDadosDoUsuario(this.myUid))?.full_name;
    if (name === undefined) throw new Error(`Nobody knows what ${this.myUid} is called.`);
    await this.joinAs(name.split(' ')[0]!);
  }

  /** Who came by a link that somebody passed on. Those without an account say what they are called. */
  private async join(): Promise<void> {
    try {
      // Once set it is kept, so a second try after a failed join does not open another guest
      // session.
      this.myUid ||= await this.signInAsGuest();
      const known = this.myName || (await this.obterDadosDoUsuario(this.myUid))?.full_name?.split(' ')[0];
      // Asked only if neither an earlier try nor the record gives a name; an empty answer joins
      // nobody.
      const name = known || (await tell({ title: texts.yourName, ask: { longest: LONGEST_NAME } }));
      if (name) await this.joinAs(name);
    } catch (error) {
      report(error);
      mention(texts.lost);
    }
  }

  private async joinAs(name: string): Promise<void> {
    // Set before the write, because a list drawn in answer to it hands this name to its buttons.
    this.myName = name;
    await this.adicionarJogadorAoBD(this.myId, name, this.myUid);
    const address = new URL(location.href);
    address.searchParams.set('uid', this.myUid);
    history.replaceState(null, '', address);
  }

  private async signInAsGuest(): Promise<string> {
    const { token } = await call('guestSession');
    const { user } = await new Accounts(this.backend!).signInWithToken(token);
    return user.uid;
  }

  private async share(): Promise<void> {
    // Built anew from the id, because after joining the page's own address also carries this
    // player's uid.
    const url = `${location.origin}${location.pathname}?${new URLSearchParams({ id: this.myId })}`;
    const isPhone = matchMedia('(pointer: coarse)').matches;
    if (isPhone && navigator.canShare?.({ url }))
      return navigator.share({ title: texts.page, url }).catch(() => undefined);
    await navigator.clipboard.writeText(url).then(
      () => mention(texts.copied),
      // Where pages may not write there, it can be copied by hand.
      () => tell({ title: texts.share, text: [url] }),
    );
  }

  private endWithPage(): void {
    addEventListener('beforeunload', (event) => {
      if (!this.isIn) return;
      event.preventDefault();
      void tell({ title: texts.saved });
    });
    addEventListener('pagehide', () => {
      // Leaving is done here and not in beforeunload, where the user may still decide to stay.
      if (this.isIn) void this.table!.remove(this.myUid, this.party.hasTurned).catch(() => undefined);
    });
    // Browsers keep pages for those who go back: this one has left the game.
    addEventListener('pageshow', ({ persisted }) => persisted && void reload());
  }
}
