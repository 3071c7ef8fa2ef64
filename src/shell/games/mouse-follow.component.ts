/*
 * Runs the duck game as a loop on a timer. Touching the duck or pressing an arrow key starts a
 * round, and each tick moves the duck along its path, compares its place with the player's and
 * counts the ticks spent close by. Pointer and arrow keys write to the same pointerPosition, so
 * the tick need not know which is in use. Once the duck is past the end, the share of close ticks
 * decides the next path, and a dialog offers another round. Places are in pixels of the area,
 * while paths and arrow steps are in percent.
 */
import {
  Component,
  type ElementRef,
  inject,
  NgZone,
  type OnDestroy,
  type OnInit,
  signal,
  viewChild,
} from '@angular/core';
import { IconComponent } from '../kit/icon/icon.component';
import { ModalComponent } from '../kit/modal/modal.component';
import type { TextKey } from '../texts/keys';
import { TranslateModule } from '../texts/translate.module';
import { Page } from '../services/page';
import './games.texts';
import { deviation, inPixels, isPast, PATHS, type PathPoint, type Place, placeAt } from './path';
import { GameSounds } from './sounds';

const STEP = 100;
/** Further off than this is lost; nearer than that is by its side. */
const [LOST, BESIDE] = [0.1, 0.012];
/** Whoever has been by its side for so much of the way gets a harder one. */
const GOOD = 0.7;
/** What an arrow key moves in a step, in percent of the area. */
const ARROW = 3.5;

/**
 * On an area of 800 by 500, one step is 28 pixels sideways or 17.5 up or down.
 */
const ARROWS: Readonly<Record<string, Place>> = {
  ArrowLeft: { x: -ARROW, y: 0 },
  ArrowRight: { x: ARROW, y: 0 },
  ArrowUp: { x: 0, y: -ARROW },
  ArrowDown: { x: 0, y: ARROW },
};

/** A duck swims across a pond, and the player keeps the pointer on it. */
@Component({
  selector: 'mouse-follow-modal',
  imports: [IconComponent, ModalComponent, TranslateModule],
  templateUrl: './mouse-follow.component.html',
  styleUrl: './mouse-follow.component.css',
})
export class MouseFollowModal implements OnInit, OnDestroy {
  /** The first two make the path. */
  points: readonly PathPoint[] = PATHS[0]!;
  startMilis = 0;
  /**
   * Measured when a round starts and kept until the next, so that duck, player and end of the path
   * are reckoned in one size.
   */
  divSize?: Place;
  intendedPosition?: Place;
  moveHandler?: ReturnType<typeof setInterval>;
  pointerPosition?: Place;

  protected readonly said = signal<TextKey>('FOLLOW_BEGIN');
  protected readonly ends = signal<readonly PathPoint[]>([]);
  private readonly area = viewChild.required<ElementRef<HTMLElement>>('area');
  private readonly tint = viewChild.required<ElementRef<HTMLElement>>('tint');
  private readonly target = viewChild.required<ElementRef<HTMLElement>>('target');
  private readonly pointer = viewChild.required<ElementRef<HTMLElement>>('pointer');
  private readonly zone = inject(NgZone);
  private readonly page = inject(Page);
  protected readonly sounds = new GameSounds();
  /**
   * Keys that are down now. Several at once add up to a slanting move.
   */
  protected readonly held = new Set<string>();
  private steps = 0;
  private beside = 0;
  private level = 0;

  /**
   * Only the signal is set here, as the required view children cannot be read before the view
   * exists.
   */
  ngOnInit(): void {
    this.ends.set(this.points.slice(0, 2));
  }

  ngOnDestroy(): void {
    this.stop();
  }

  startAction(): void {
    // Ends a timer that may still run, else two would move the duck and count steps.
    this.stop();
    this.startMilis = performance.now();
    this.divSize = this.measure();
    this.steps = this.beside = 0;
    this.moveTarget(inPixels(this.points[0]!, this.divSize));
    this.said.set('FOLLOW_GOOD');
    this.sounds.play('splash');
    this.area().nativeElement.focus();
    // Ten times a second, which is nothing to the rest of the shell.
    this.zone.runOutsideAngular(() => (this.moveHandler = setInterval(() => this.move(), STEP)));
  }

  async endAction(): Promise<void> {
    // The tick counts its step before it ends the round, so this does not divide by zero. With 80
    // close ticks of 101 the part is 0.79, shown as 79%, and the level goes up, at most to the
    // last path.
    const part = this.beside / this.steps;
    const isGood = part >= GOOD;
    if (isGood) this.sounds.play('fanfare');
    if (isGood) this.level = Math.min(this.level + 1, PATHS.length - 1);
    this.points = PATHS[this.level]!;
    const { confirmed } = await this.page.dialogs.ask({
      title: this.page.text('FOLLOW_RESULT').replace('{part}', String(Math.round(part * 100))),
      text: this.page.text(isGood ? 'FOLLOW_FASTER' : 'FOLLOW_SAME'),
      picture: { src: '/assets/items/duck.webp' },
      confirm: this.page.text('FOLLOW_AGAIN'),
      cancel: this.page.text('CLOSE'),
    });
    // The points are those of the next round by now, so the duck and the marked ends move to the
    // new path.
    this.reset();
    if (confirmed) this.area().nativeElement.focus();
  }

  /** The duck waits at the start. */
  protected reset(): void {
    this.stop();
    this.ends.set(this.points.slice(0, 2));
    this.said.set('FOLLOW_BEGIN');
    this.tint().nativeElement.style.opacity = '0';
    this.pointerPosition = undefined;
    this.pointer().nativeElement.hidden = true;
    this.moveTarget(inPixels(this.points[0]!, this.measure()));
  }

  protected stop(): void {
    clearInterval(this.moveHandler);
    this.moveHandler = undefined;
    this.held.clear();
  }

  protected follow({ clientX, clientY }: PointerEvent): void {
    const { left, top } = this.area().nativeElement.getBoundingClientRect();
    // From window coordinates to those of the area, whose corner is 0, 0 for the duck as well.
    this.pointerPosition = { x: clientX - left, y: clientY - top };
    this.pointer().nativeElement.hidden = true;
  }

  protected touch(): void {
    if (!this.moveHandler) this.startAction();
  }

  protected press(event: KeyboardEvent): void {
    if (!(event.key in ARROWS)) return;
    event.preventDefault();
    // Has to come before the key is added: starting a round calls stop, which empties `held`.
    this.touch();
    this.held.add(event.key);
    // Without a pointer so far, the player begins on the duck. It is a copy because moveByKeys
    // changes the place itself, and would otherwise shift the duck's.
    this.pointerPosition ??= this.intendedPosition && { ...this.intendedPosition };
    // A short touch counts too.
    if (!event.repeat) this.moveByKeys([event.key]);
  }

  protected release({ key }: KeyboardEvent): void {
    this.held.delete(key);
  }

  private move(): void {
    const size = this.divSize!;
    this.moveByKeys(this.held);
    // Reckoned from the clock and not from the number of ticks, so a late tick does not slow the
    // duck down.
    const place = placeAt(performance.now() - this.startMilis, this.points, size);
    this.moveTarget(place);
    // At 800 by 500 the square is divided by 400,000: close by is within about 69 pixels, lost is
    // beyond 200. Without a pointer the result is 1, which counts as lost and gives the full tint.
    const ratio = deviation(place, this.pointerPosition, size);
    this.tint().nativeElement.style.opacity = String(Math.min(1, ratio));
    this.steps++;
    if (ratio < BESIDE) this.beside++;
    const said = ratio > LOST ? 'FOLLOW_LOST' : 'FOLLOW_GOOD';
    if (said !== this.said()) {
      // The timer runs outside Angular, so the new text is set inside the zone, and only when it
      // differs.
      this.zone.run(() => this.said.set(said));
      if (said === 'FOLLOW_LOST') this.sounds.play('quack');
    }
    if (!isPast(place, this.points, size)) return;
    // Stopped first, as further ticks would end the same round again while the dialog is open.
    this.stop();
    this.zone.run(() => void this.endAction());
  }

  private moveByKeys(keys: Iterable<string>): void {
    const [size, position] = [this.divSize, this.pointerPosition];
    if (!size || !position) return;
    for (const key of keys) {
      const { x, y } = inPixels(ARROWS[key]!, size);
      // Kept within the area: from 790, a step of 28 to the right ends at 800.
      position.x = Math.max(0, Math.min(size.x, position.x + x));
      position.y = Math.max(0, Math.min(size.y, position.y + y));
      this.pointer().nativeElement.hidden = false;
    }
    put(this.pointer().nativeElement, position);
  }

  private moveTarget(place: Place): void {
    this.intendedPosition = place;
    put(this.target().nativeElement, place);
  }

  private measure(): Place {
    const { clientWidth: x, clientHeight: y } = this.area().nativeElement;
    return { x, y };
  }
}

function put({ style }: HTMLElement, { x, y }: Place): void {
  style.left = `${x}px`;
  style.top = `${y}px`;
}
