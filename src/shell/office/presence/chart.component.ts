/*
 * Draws series of hours over days with uPlot, which is loaded on first use. Each new options
 * object leads to a fresh plot; the old one is destroyed, and the told text and the zoom state
 * start over. The x axis runs over positions in the list of days, not over timestamps, and the
 * labels turn positions back into dates. Hooks of the plot feed the signals told and isClose,
 * which the template shows, while followFinger adds the handling of touch.
 */
import {
  Component,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  input,
  signal,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import type uPlot from 'uplot';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { followFinger } from './finger';
import type { Series } from './presence';

/** What is drawn: one line for each series, over the same days. */
export interface ChartOptions {
  title: string;
  xTitle: string;
  yTitle: string;
  /**
   * Timestamps in milliseconds. The data of each series has to hold one value per day in this same
   * order, since the two are matched by position.
   */
  days: readonly number[];
  series: readonly Series[];
}

const HEIGHT = 320;
/** Lines that can be told apart by their colour; the others stand behind them. */
export const COLOURS: readonly string[] = ['#1f3fd1', '#f09c00', '#0b7a53', '#c9341c', '#7a3fc4', '#0891a8'];
/**
 * Used from the seventh line on, where COLOURS has run out.
 */
const BEHIND = '#9aa6cc';

/** Lines over days. Whoever drags across some days sees these alone. */
@Component({
  selector: 'presence-chart',
  imports: [TranslateModule],
  template: `
    <h3 [id]="name">{{ options().title }}</h3>
    <div class="chart-line">
      <p class="chart-told" aria-hidden="true">{{ told() }}</p>
      @if (isClose()) {
        <button type="button" class="text-button" (click)="showAll()">
          {{ 'PRESENCE_ALL' | translate }}
        </button>
      }
    </div>
    <div #place role="img" [attr.aria-labelledby]="name"></div>
  `,
  styleUrls: ['../../../../node_modules/uplot/dist/uPlot.min.css', './chart.component.css'],
  encapsulation: ViewEncapsulation.None,
})
export class ChartComponent {
  readonly options = input.required<ChartOptions>();
  protected readonly name = 'presence-chart';
  /** The line and day under the pointer. */
  protected readonly told = signal('');
  /** Only some of the days are in sight. */
  protected readonly isClose = signal(false);
  private readonly place = viewChild.required<ElementRef<HTMLElement>>('place');
  private readonly texts = inject(TranslationService);
  private plot?: uPlot;
  /**
   * Follows the width alone; the height stays fixed. Before the first drawing there is no plot,
   * hence the optional call.
   */
  private readonly resized = new ResizeObserver(([entry]) => {
    this.plot?.setSize({ width: entry!.contentRect.width, height: HEIGHT });
  });

  constructor() {
    // The effect tracks what draw() reads before its first await, so new options draw again.
    effect(() => void this.draw(this.options()));
    inject(DestroyRef).onDestroy(() => {
      this.resized.disconnect();
      this.plot?.destroy();
    });
  }

  protected showAll(): void {
    // Positions count from 0, so thirty days span 0 to 29. The setScale hook then clears isClose.
    this.plot?.setScale('x', { min: 0, max: this.options().days.length - 1 });
  }

  private async draw(options: ChartOptions): Promise<void> {
    const place = this.place().nativeElement;
    const { default: Plot } = await import('uplot');
    // While the library was loading, newer options may have come or the element may have left the
    // page. Drawing anyway would put an outdated plot over the current one, or leave one behind
    // after onDestroy has run.
    if (options !== this.options() || !place.isConnected) return;
    this.plot?.destroy();
    this.told.set('');
    this.isClose.set(false);
    const { days, series } = options;
    const data = [days.map((_day, at) => at), ...series.map((one) => one.data)];
    this.plot = new Plot(this.form(options, place.clientWidth), data as uPlot.AlignedData, place);
    followFinger(this.plot);
    this.resized.observe(place);
  }

  private form({ days, series, xTitle, yTitle }: ChartOptions, width: number): uPlot.Options {
    // A canvas can't resolve CSS variables, so the colours are read as computed values at each
    // drawing.
    const style = getComputedStyle(this.place().nativeElement);
    const [text, line] = ['--muted', '--line'].map((name) => style.getPropertyValue(name)) as [
      string,
      string,
    ];
    const axis = {
      stroke: text,
      grid: { stroke: line, width: 1 },
      ticks: { show: false },
      labelSize: 20,
      font: '13px Gabarito Variable, sans-serif',
      labelFont: '600 13px Gabarito Variable, sans-serif',
    };
    const format = new Intl.DateTimeFormat(this.texts.inUse, { day: 'numeric', month: 'short' });
    // Zooming can put marks between two days or outside the list; those get no label.
    const dayAt = (at: number) =>
      Number.isInteger(at) && days[at] !== undefined ? format.format(days[at]) : '';
    const tell = (plot: uPlot) => {
      const at = plot.cursor.idx;
      const near = series.findIndex((_one, place) => plot.series[place + 1]?.alpha !== FADED);
      const one = at == null || !isOneInFocus(plot) ? undefined : series[near];
      const hours = one?.data[at!]?.toLocaleString(this.texts.inUse, { maximumFractionDigits: 1 });
      this.told.set(one ? `${one.name ?? ''} · ${dayAt(at!)} · ${hours} h` : '');
    };
    const see = ({ scales }: uPlot) => {
      const { min = 0, max = 0 } = scales['x']!;
      // With thirty days, a view from 3 to 10 is close, and one from 0 to 29 isn't.
      this.isClose.set(min! > 0 || max! < days.length - 1);
    };
    // The y axis starts at 0 and ends a little above the highest value, but at 1 or more: 8 hours
    // give 8.4, none give 1. A single day has no line to draw, so its points are shown.
    return {
      width,
      height: HEIGHT,
      legend: { show: false },
      scales: { x: { time: false }, y: { range: (_plot, _least, most) => [0, Math.max(1, most * 1.05)] } },
      focus: { alpha: FADED },
      cursor: { focus: { prox: 24 }, drag: { x: true, y: false } },
      axes: [
        {
          ...axis,
          label: xTitle,
          size: 28,
          space: 64,
          incrs: [1, 2, 5, 7, 14, 30, 60],
          values: (_plot, marks) => marks.map(dayAt),
        },
        {
          ...axis,
          label: yTitle,
          size: 44,
          values: (_plot, marks) => marks.map((mark) => mark.toLocaleString(this.texts.inUse)),
        },
      ],
      series: [
        {},
        ...series.map(({ name }, at) => ({
          label: name ?? '',
          stroke: COLOURS[at] ?? BEHIND,
          width: at < COLOURS.length ? 2 : 1,
          points: { show: days.length < 2 },
        })),
      ],
      hooks: { setCursor: [tell], setScale: [see] },
    };
  }
}

/** How strong the lines are that the pointer isn't near. */
const FADED = 0.25;
/**
 * Some line being faded means that another has the focus. A length of 2 is the x axis plus a
 * single line, which has no other to fade.
 */
const isOneInFocus = ({ series }: uPlot) =>
  series.slice(1).some(({ alpha }) => alpha === FADED) || series.length === 2;
