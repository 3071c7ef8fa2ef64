import type { ImageOverlay, Map as GroundMap, Tooltip } from 'leaflet';
import type { MapPoint } from '../../../model/map-point';
import { safeUrl } from '../../../model/safe-url';
import { inOrder } from '../../../model/texts/in-order';

type Leaflet = typeof import('leaflet');

/** From the middle of a plot to each of its sides, in degrees. */
const HALF = 0.0003;
/** With more plots than this a map would be full of names: then each tells its own to whoever points at it. */
const FEW = 40;

interface Drawn {
  plot: MapPoint;
  picture: ImageOverlay;
  name: Tooltip;
}

/** The plots that lie on the ground of a map. */
export class Plots {
  private readonly drawn = new Map<string, Drawn>();

  constructor(
    private readonly leaflet: Leaflet,
    private readonly map: GroundMap,
    private readonly ports: {
      /** What stands below a plot. */
      label(plot: MapPoint): string;
      chosen(plot: MapPoint): void;
    },
  ) {}

  /** Lays down those that are new, and shows the others as they are by now. */
  show(plots: readonly MapPoint[]): void {
    for (const plot of plots) {
      const known = this.drawn.get(plot.id);
      if (known) this.renew(known, plot);
      else this.drawn.set(plot.id, { plot, ...this.lay(plot) });
    }
    this.map.getContainer().classList.toggle('crowded', this.drawn.size > FEW);
  }

  private renew(known: Drawn, plot: MapPoint): void {
    known.plot = plot;
    known.picture.setUrl(safeUrl(plot.icon) ?? '');
    known.name.setContent(textOf(this.ports.label(plot)));
    nameAs(known.picture.getElement()!, this.ports.label(plot));
  }

  private lay(plot: MapPoint): Pick<Drawn, 'picture' | 'name'> {
    const { latitude, longitude } = plot.location;
    const picture = this.leaflet.imageOverlay(
      safeUrl(plot.icon) ?? '',
      [
        [latitude - HALF, longitude - HALF],
        [latitude + HALF, longitude + HALF],
      ],
      { interactive: true, className: 'plot' },
    );
    const choose = () => this.ports.chosen(this.drawn.get(plot.id)!.plot);
    picture.on('click', choose).addTo(this.map);
    const name = this.leaflet
      .tooltip({ permanent: true, direction: 'center', className: 'plot-name' })
      .setLatLng([latitude - HALF, longitude])
      .setContent(textOf(this.ports.label(plot)))
      .addTo(this.map);
    // The picture says the same.
    name.getElement()!.ariaHidden = 'true';
    const element = picture.getElement()!;
    element.tabIndex = 0;
    element.setAttribute('role', 'button');
    nameAs(element, this.ports.label(plot));
    element.addEventListener('keydown', (event) => {
      if (event.key !== 'Enter' && event.key !== ' ') return;
      event.preventDefault();
      choose();
    });
    return { picture, name };
  }
}

function nameAs(picture: HTMLElement, label: string): void {
  picture.title = picture.ariaLabel = label;
}

/** Names come from records: the map would take a text for markup. The price has a line of its own, where maps are narrow. */
function textOf(label: string): HTMLElement {
  const text = document.createElement('span');
  text.textContent = inOrder(label.replace(' · ', '\n'));
  return text;
}
