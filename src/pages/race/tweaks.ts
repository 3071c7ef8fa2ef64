import { Dom } from './dom';
import type { Race } from './race';
import type { Options } from './settings';
import { Util } from './util';

const resolutions = {
  fine: { width: 1280, height: 960 },
  high: { width: 1024, height: 768 },
  medium: { width: 640, height: 480 },
  low: { width: 480, height: 360 },
} as const;

/** Number fields, and the texts beside them that show what holds. */
const numbers = {
  roadWidth: 'currentRoadWidth',
  cameraHeight: 'currentCameraHeight',
  drawDistance: 'currentDrawDistance',
  fieldOfView: 'currentFieldOfView',
  fogDensity: 'currentFogDensity',
} as const;
const names = Object.keys(numbers) as (keyof typeof numbers)[];

/** The panel of settings. `changed` draws what they mean for a race that stands still. */
export class Tweaks {
  constructor(
    private readonly race: Race,
    private readonly changed: () => void,
  ) {
    const on = (id: string, options: (value: string, control: HTMLInputElement) => Partial<Options>) =>
      Dom.on(id, 'change', (event) => {
        Dom.blur(event);
        const control = event.target as HTMLInputElement;
        this.reset(options(control.value, control));
      });
    on('resolution', (value) => resolutions[value as keyof typeof resolutions]);
    on('lanes', (value) => ({ lanes: Util.toInt(value) }));
    for (const name of names)
      on(name, (value, { min, max }) => ({
        [name]: Util.limit(Util.toInt(value, race.settings[name]), Util.toInt(min), Util.toInt(max)),
      }));
  }

  reset(options: Partial<Record<keyof Options, unknown>> = {}): void {
    const { race } = this;
    race.reset(options);
    const canvas = Dom.get<HTMLCanvasElement>('canvas');
    const { width, height } = race.settings;
    // A canvas that is given a size is empty, even if it had that size.
    if (canvas.width !== width) canvas.width = width;
    if (canvas.height !== height) canvas.height = height;
    this.refreshTweakUI();
    this.changed();
  }

  refreshTweakUI(): void {
    const { settings } = this.race;
    Dom.get<HTMLSelectElement>('lanes').selectedIndex = settings.lanes - 1;
    for (const name of names) {
      Dom.get<HTMLInputElement>(name).value = String(settings[name]);
      Dom.set(numbers[name], settings[name]);
    }
  }
}
