import {
  Component,
  effect,
  type ElementRef,
  inject,
  NgZone,
  type OnDestroy,
  signal,
  untracked,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { FormsModule } from '@angular/forms';
import type { Map as GroundMap } from 'leaflet';
import { asRead } from '../../../backend/as-read';
import { loadConfig } from '../../../backend/config';
import { readPlots, watchPlots } from '../../../backend/records/plots';
import { documents } from '../../../catalogue';
import type { MapPoint } from '../../../model/map-point';
import { runsEvent } from '../../../model/rights';
import type { Host } from '../../host/core/host';
import { screenWithoutWorld } from '../../host/core/world-screen';
import { WorldScreenComponent } from '../../host/screen/world-screen.component';
import { copyAddress } from '../../host/toolbar/actions';
import { WorldBarComponent } from '../../host/toolbar/world-bar.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { mapAddress, roomAddress } from '../../services/address';
import { connectedBackend } from '../../services/backend';
import { Page } from '../../services/page';
import { TranslateModule } from '../../texts/translate.module';
import { zintels } from '../../texts/zintels';
import { AccountComponent } from '../base/account.component';
import '../conference.texts';
import { checkCookie } from '../base/cookies';
import { buyPlot, enterPlot } from './enter-plot';
import { PlacesComponent } from './places.component';
import { Plots } from './plots';

interface Position {
  lat: number;
  lng: number;
}

/** The room and its event come first: the map is shown once they have had the time for that. */
const PAUSE = 2000;
const ZOOM = 18;
/** On a narrow map the plots round about would lie beyond its edges, and with them those for sale. */
const NARROW = 600;
/** So far the middle may move until plots are asked for again: a good part of what one asks for at a time. */
const NEAR = 0.003;
/** Devices that don't know where they are may take for ever to say so. */
const LOCATING = 5000;

/** The event's plots on a picture of the town from above. */
@Component({
  selector: 'mapEvent',
  imports: [
    AccountComponent,
    FormsModule,
    IconComponent,
    LoadingComponent,
    PlacesComponent,
    TranslateModule,
    WorldBarComponent,
    WorldScreenComponent,
  ],
  templateUrl: './map-event.component.html',
  styleUrl: './map-event.component.css',
  // What the map draws by itself has to be reached too.
  encapsulation: ViewEncapsulation.None,
})
export class MapEventComponent implements OnDestroy {
  protected readonly page = inject(Page);
  protected readonly screen = screenWithoutWorld();
  protected readonly shown = signal(false);
  protected readonly failed = signal(false);
  /** The centre that was shown last. */
  private position?: Position;
  private map?: GroundMap;
  private plots?: Plots;
  private asked?: Position;
  private unwatch = () => {};
  private host?: Host;
  private timer = 0;
  private readonly zone = inject(NgZone);
  private readonly frame = viewChild(WorldScreenComponent);
  private readonly place = viewChild<ElementRef<HTMLElement>>('place');

  constructor() {
    effect(() => {
      const host = this.frame()?.seen();
      if (host) untracked(() => this.begin(host));
    });
  }

  ngOnDestroy(): void {
    window.clearTimeout(this.timer);
    this.unwatch();
    this.map?.remove();
  }

  /** The host knows its event: the map can look for the centre. */
  private begin(host: Host): void {
    if (this.host) return;
    this.host = host;
    checkCookie(host);
    void this.findCentre(host).then((centre) => this.showPosition(centre));
  }

  /** Shows the map around a place, or takes the open one there. */
  protected showPosition(position: Position): void {
    this.position = position;
    this.failed.set(false);
    if (this.map) {
      this.map.setView(position, Math.max(this.map.getZoom(), ZOOM - 1));
      return;
    }
    window.clearTimeout(this.timer);
    this.timer = window.setTimeout(() => {
      this.open().catch((error: unknown) => {
        console.error('The map could not be opened.', error);
        this.failed.set(true);
      });
    }, PAUSE);
  }

  protected retry(): void {
    if (this.position) this.showPosition(this.position);
  }

  /** The list's places have a room that anybody sees: they are entered like a plot with an owner. */
  protected readonly click = (place: Parameters<typeof enterPlot>[0]) => void enterPlot(place, this.page);

  protected runsEvent({ state }: Host): boolean {
    return runsEvent(state.instagramUser, { ...state.grounds, event: state.event ?? undefined });
  }

  /** While the editor is open, a double click on the map lays out a plot there. */
  protected editPlots(): void {
    const { lat: latitude, lng: longitude } = this.map?.getCenter() ?? this.position!;
    void this.page.open.open('editRoomModal', {
      param: { kind: 'editMap', position: { latitude, longitude } },
    });
  }

  protected readonly getLink = (host: Pick<Host, 'dialogs' | 'state' | 'text'>): Promise<void> =>
    copyAddress(host, mapAddress(host.state.event?.id, this.centre), 'MAP_LINK_COPIED');

  /** Back into the room that the user was in. */
  protected readonly leave = ({ go, state }: Host): void =>
    go.link(state.room ? roomAddress(state.event?.id, state.room.id) : '/');

  private get centre(): Position {
    const { lat, lng } = this.map?.getCenter() ?? this.position!;
    return { lat: Number(lat.toFixed(6)), lng: Number(lng.toFixed(6)) };
  }

  /** The address's own place, else where the user is if that is in the event's town, else the town. */
  private async findCentre(host: Host): Promise<Position> {
    const { latLng, room } = host.state;
    if (latLng && Number.isFinite(latLng.lat) && Number.isFinite(latLng.lng)) return latLng;
    const here = await whereAmI();
    if (here && (await this.pointsAround(here).catch(() => [])).some((point) => isNear(point, here)))
      return here;
    if (room?.map) return room.map;
    const event = documents.mapPoints(String(host.state.event?.id));
    const [first] = await host.backend.records.list(event, { limit: 1 }).catch(() => []);
    if (first) return { lat: first.location.latitude, lng: first.location.longitude };
    return here ?? { lat: 0, lng: 0 };
  }

  private async open(): Promise<void> {
    const [{ default: leaflet }, { satellite }] = await Promise.all([import('leaflet'), loadConfig()]);
    const element = this.place()?.nativeElement;
    if (!element || this.map) return;
    const { state } = this.page;
    state.page = 'map';
    this.zone.runOutsideAngular(() => {
      const map = leaflet.map(element, {
        zoomControl: false,
        attributionControl: false,
        doubleClickZoom: false,
      });
      map.setView(this.position!, element.clientWidth < NARROW ? ZOOM - 1 : ZOOM);
      leaflet
        .tileLayer(satellite?.address ?? '/assets/map/{z}/{x}/{y}.webp', {
          tileSize: satellite ? 256 : 512,
          maxZoom: 20,
          minZoom: satellite ? 2 : 15,
          maxNativeZoom: satellite?.deepest ?? ZOOM,
          errorTileUrl: satellite ? '' : '/assets/map/forest.webp',
        })
        .addTo(map);
      if (satellite?.credit) leaflet.control.attribution({ prefix: satellite.credit }).addTo(map);
      map.on('dblclick', ({ latlng }) => {
        if (!state.edit) {
          map.setZoomAround(latlng, map.getZoom() + 1);
          return;
        }
        const position = { latitude: latlng.lat, longitude: latlng.lng };
        void this.page.open.open('editRoomModal', { param: { kind: 'editMap', position } });
      });
      map.on('moveend', () => this.look(map.getCenter()));
      this.map = map;
      this.plots = new Plots(leaflet, map, {
        label: (plot) => this.label(plot),
        chosen: (plot) =>
          this.zone.run(() => void (plot.owner ? enterPlot(plot, this.page) : buyPlot(plot, this.page))),
      });
      this.look(this.position!);
    });
    this.shown.set(true);
  }

  private look(centre: Position): void {
    // Whoever signs up here comes back to the same plots.
    this.page.state.latLng = this.centre;
    this.searchNewPoints(centre);
  }

  /** Shows the plots round about, and whatever becomes of them as long as one stays there. */
  private searchNewPoints(point: Position): void {
    if (this.asked && isNear({ location: { latitude: point.lat, longitude: point.lng } }, this.asked)) return;
    this.asked = point;
    this.unwatch();
    this.unwatch = watchPlots(
      connectedBackend(),
      String(this.page.state.event?.id),
      { lat: point.lat, lng: point.lng },
      (plots) => this.plots?.show(plots.map((plot) => asRead(plot))),
      (error) => {
        this.asked = undefined;
        console.warn('The plots round about could not be read.', error);
      },
    );
  }

  private pointsAround({ lat, lng }: Position): Promise<MapPoint[]> {
    return readPlots(connectedBackend(), String(this.page.state.event?.id), { lat, lng });
  }

  private label({ name, owner, price }: MapPoint): string {
    const { language, state, text } = this.page;
    if (!owner) return `${name} · ${zintels(price, language())}`;
    return owner === state.instagramUser?.uid ? `${name} · ${text('MAP_MINE')}` : name;
  }
}

const isNear = ({ location }: Pick<MapPoint, 'location'>, { lat, lng }: Position) =>
  Math.abs(location.latitude - lat) < NEAR && Math.abs(location.longitude - lng) < NEAR;

/** Where the device is; undefined when it doesn't know or the user doesn't say. */
function whereAmI(): Promise<Position | undefined> {
  return new Promise((resolve) => {
    if (!navigator.geolocation) return resolve(undefined);
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve({ lat: coords.latitude, lng: coords.longitude }),
      () => resolve(undefined),
      { timeout: LOCATING },
    );
  });
}
