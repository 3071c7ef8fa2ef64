/*
 * Runs the game from the first ball to the last cup. Each ball takes two clicks: reshoot waits for
 * the one that fixes the height, shootY for the one that fixes the side, and shootX then throws
 * and judges. Two timers started by the throw show the verdict and afterwards the button for the
 * next ball or a new game. The ball's class tells which stage it is in, and cupsOut, which holds
 * the cups already hit, decides when the game is won.
 */
import { CircleQuestionMark, Info } from 'lucide';
import { reload } from '../../backend/server-back';
import { throwConfetti } from '../play/confetti';
import { icon, iconButton, make, type Shapes } from '../play/elements';
import { fillHead } from '../play/head';
import { tell } from '../play/notices';
import { Sounds } from '../play/sounds';
import { cupAt, CUPS, FLIGHT, missOf, type Cup } from './aim';
import { texts } from './texts';

/** Milliseconds from a throw until its cup falls, and until the next can begin. */
const LANDS = 1000;
/**
 * Later than LANDS, so that the verdict is shown before a button takes the focus.
 */
const ENDS = 1500;

const find = <E extends HTMLElement>(id: string) => document.getElementById(id) as E;
const isControl = ({ target }: Event) =>
  target instanceof Element && target.closest('button, a, dialog') !== null;

/** Six cups and a ball: one click chooses how far it flies, another where to. */
export class Cups {
  readonly cupsOut: string[] = [];
  private readonly began = performance.now();
  private readonly root = document.documentElement;
  private readonly ball = find('ball');
  private readonly sounds = new Sounds(['throw', 'splash', 'knock']);
  /** What the next click on the page does. */
  private aim?: AbortController;

  start(): void {
    const help = iconButton(texts.instructions, CircleQuestionMark as Shapes, () => this.showInstructions());
    fillHead(document.querySelector('header')!, texts.page, help, this.sounds.button());
    document.querySelector('.hand')!.before(...CUPS.map(drawn));
    for (const [id, caption, act] of [
      ['reshoot', texts.again, () => this.reshoot()],
      ['restart', texts.restart, () => this.resetGame()],
    ] as const) {
      find(id).textContent = caption;
      find(id).addEventListener('click', act);
    }
    document.body.dataset['quick'] = '';
    this.holdStill();
    addEventListener('keydown', (event) => {
      // A key held down must not choose height and side in one go, and buttons, links and dialogs
      // keep their own use of Enter and Space.
      if (event.repeat || isControl(event) || !['Enter', ' '].includes(event.key)) return;
      event.preventDefault();
      // A click on the body bubbles through the root to the document, so it reaches whichever of
      // the two is waiting.
      document.body.click();
    });
    this.reshoot();
  }

  /** The height is chosen: from now on the ball goes from side to side. */
  shootY(): void {
    // Read before the class changes and then set inline, so the ball keeps the height it had at
    // the click while it moves sideways.
    const { top } = getComputedStyle(this.ball);
    this.ball.classList.replace('shootY', 'shootX');
    this.ball.style.top = top;
    this.say(texts.aimSide);
    this.onClick(this.root, () => this.shootX(top));
  }

  shootX(height: string): void {
    // Both are pixels from the hand. With a top of -112 and a left of 20 the ball flies to -437,
    // and cupAt finds cup 5, whose ranges are 85 to 140 and 15 to 80.
    const top = parseFloat(height);
    const left = parseFloat(getComputedStyle(this.ball).left);
    this.ball.classList.remove('shootX');
    this.root.style.setProperty('--top', `${top}px`);
    this.root.style.setProperty('--top325', `${top - FLIGHT}px`);
    this.ball.classList.add('marginTop');
    Object.assign(this.ball.style, { top: `${top - FLIGHT}px`, left: `${left}px` });
    this.say('');
    this.sounds.play('throw', { loud: 0.5 });
    const cup = cupAt(top, left);
    // Must be settled before removeCup, which notes the number: afterwards every hit would look
    // like a cup that is already down.
    const isNew = cup !== undefined && !this.cupsOut.includes(cup.number);
    if (cup) this.removeCup(cup.number);
    setTimeout(() => {
      // The results of missOf are themselves keys of the texts.
      this.say(isNew ? texts.hit : cup ? texts.gone : texts[missOf(top, left)]);
      this.ball.classList.toggle('in', isNew);
      this.sounds.play(isNew ? 'splash' : 'knock');
    }, LANDS);
    setTimeout(() => this.throwEnded(), ENDS);
  }

  removeCup(number: string): void {
    // Noted at once and only once, though the cup fades when the ball lands. The count is compared
    // with the number of cups, so a duplicate would end the game too early.
    if (!this.cupsOut.includes(number)) this.cupsOut.push(number);
    setTimeout(() => find(`cup${number}`).classList.add('fadeAway'), LANDS);
  }

  /** Whole seconds since the game began. */
  timer(): number {
    return Math.floor((performance.now() - this.began) / 1000);
  }

  resetGame(): void {
    void reload();
  }

  showInstructions(): void {
    const { instructions: title, turns, balls, nextOne, winner } = texts;
    const picture = make('span', 'sign', icon(Info as Shapes));
    void tell({ title, picture, text: [turns, balls, nextOne, winner] });
  }

  /** Another ball, at the cups that still stand. */
  private reshoot(): void {
    find('reshoot').hidden = true;
    this.ball.className = 'shootY';
    this.ball.removeAttribute('style');
    this.say(texts.aimHeight);
    this.onClick(document, () => this.shootY());
  }

  private throwEnded(): void {
    const isWon = this.cupsOut.length === CUPS.length;
    const next = find(isWon ? 'restart' : 'reshoot');
    if (isWon) {
      find('time').textContent = `${this.timer()}${texts.seconds}`;
      find('time').hidden = false;
      throwConfetti(innerWidth / 2, innerHeight / 2);
    }
    next.hidden = false;
    // With the focus here, Enter or Space presses the button, and the page's own key listener
    // leaves it alone.
    next.focus();
  }

  private onClick(place: Document | HTMLElement, act: () => void): void {
    // Only one click is waited for at a time: a new wait ends the one before.
    this.aim?.abort();
    const aim = (this.aim = new AbortController());
    const click = (event: Event) => {
      // The click on the button for another ball bubbles on to the document, where reshoot has
      // just begun to listen. Without this check it would choose the height right away.
      if (isControl(event)) return;
      // Takes the listener away, so clicks while the ball flies do nothing.
      aim.abort();
      act();
    };
    place.addEventListener('click', click, { signal: aim.signal });
  }

  /** What counts is where the ball was when it was touched, not when the finger left. */
  private holdStill(): void {
    const hold = (state: '' | 'paused') => (this.ball.style.animationPlayState = state);
    addEventListener('pointerdown', (event) => {
      if (!isControl(event) && /shoot/.test(this.ball.className)) hold('paused');
    });
    // The click follows pointerup, so letting go waits for a later task. Otherwise the ball could
    // move on before its place is read.
    for (const end of ['pointerup', 'pointercancel']) addEventListener(end, () => setTimeout(() => hold('')));
  }

  private say(text: string): void {
    find('verdict').textContent = text;
  }
}

/** Stands where a ball comes down that is aimed at its middle. */
function drawn({ number, top, left }: Cup): HTMLElement {
  // Cup 1 has its middle at 157.5 up and 92.5 to the left, so it is moved by -92.5 and -482.5
  // pixels. A ball aimed at -157.5 ends at the same height, 325 further up.
  const middle = ([above, below]: readonly [number, number]) => (above + below) / 2;
  const cup = make('div', 'cup');
  cup.id = `cup${number}`;
  cup.style.translate = `${middle(left)}px ${-middle(top) - FLIGHT}px`;
  return cup;
}
