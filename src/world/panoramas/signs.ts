import { MathUtils, type PerspectiveCamera, Vector3 } from 'three';
import type { Covered } from '../../bridge/to-world';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { spread, withinSight, type Box, type Direction, type Sight } from './gaze';

/** Pixels to the edges of the screen, and between two signs. */
const EDGE = 10;
const GAP = 6;
/** The shell's buttons lie over the lower edge, and over the lower corners: a part of the height. */
const BUTTONS = 88;
const CORNERS = 0.36;
/** In the left one people write. In narrow windows that is one row more over the buttons. */
const WRITING = { width: 360, height: 266, row: 152, from: 752 };
/** Other things lie along the upper edge: the list of places, and those who talk. */
const TOP = 76;

/** A button that hangs in the picture. */
export class Sign {
  readonly element = document.createElement('button');
  readonly box: Box = { x: 0, y: 0, width: 0, height: 0 };
  /** Where it hangs, seen from the user's eyes; undefined while it isn't shown. */
  direction: Direction | undefined;

  constructor(className: string, click: (event: MouseEvent) => void) {
    this.element.type = 'button';
    this.element.className = `pictureSign ${className}`;
    this.element.hidden = true;
    this.element.addEventListener('click', click);
  }

  /** What it stands for is out of the user's view. */
  get isAside(): boolean {
    return Boolean(this.element.dataset['side']);
  }

  /** Its content is another one. */
  measure(): void {
    this.box.width = 0;
  }
}

/** The signs over a picture: what lies outside the view has its sign at the edge that is nearer to it. */
export class Signs {
  private readonly root = document.createElement('nav');
  private readonly hung = new Set<Sign>();
  private readonly point = new Vector3();
  private readonly end: End;
  private covered: Covered = { left: 0, right: 0, bottom: 0 };

  constructor(private readonly client: Client) {
    document.body.append(this.root);
    const drawing = client.display.on('drawing', (viewport) => {
      if (viewport === client.vp1) this.place();
    });
    const heard = client.inbox.take('covered', (_client, covered) => (this.covered = covered));
    this.end = () => {
      client.display.off(drawing);
      heard();
    };
  }

  hang(sign: Sign): void {
    this.hung.add(sign);
    this.root.append(sign.element);
  }

  takeDown(sign: Sign): void {
    this.hung.delete(sign);
    sign.element.remove();
  }

  release(): void {
    this.end();
    this.root.remove();
  }

  private place(): void {
    const sight = this.sight();
    const shown: Sign[] = [];
    for (const sign of this.hung) {
      const isShown = sign.direction !== undefined && !this.client.view.panelView;
      if (sign.element.hidden === isShown) sign.element.hidden = !isShown;
      if (!isShown) continue;
      this.locate(sign, sign.direction!, sight);
      shown.push(sign);
    }
    spread(
      shown.map(({ box }) => box),
      GAP,
    );
    for (const { element, box } of shown)
      element.style.translate = `${box.x.toFixed(1)}px ${box.y.toFixed(1)}px`;
  }

  private locate({ element, box }: Sign, direction: Direction, sight: Sight): void {
    if (!box.width) {
      box.width = element.offsetWidth;
      box.height = element.offsetHeight;
    }
    const { camera, width, height } = this.client.vp1;
    const view = camera.model() as PerspectiveCamera;
    const { yaw, pitch, side = '' } = withinSight(direction, sight);
    const level = Math.cos(pitch);
    const { x, y } = this.point
      .set(Math.sin(yaw) * level, -Math.cos(yaw) * level, Math.sin(pitch))
      .add(view.position)
      .project(view);
    if (element.dataset['side'] !== side) {
      element.dataset['side'] = side;
      box.width = element.offsetWidth;
    }
    const [halfWidth, halfHeight] = [box.width / 2, box.height / 2];
    box.x = MathUtils.clamp(((x + 1) / 2) * width, halfWidth + EDGE, width - halfWidth - EDGE);
    const writing = width > WRITING.from ? WRITING.height : WRITING.row;
    const isOverWriting = box.x - halfWidth < WRITING.width;
    const covered = Math.max(BUTTONS, side ? CORNERS * height : 0, isOverWriting ? writing : 0);
    const free = height - covered;
    const { left, right, bottom } = this.covered;
    const isBelow = box.x - halfWidth < right && box.x + halfWidth > left;
    const top = isBelow ? Math.max(TOP, bottom + GAP) : TOP;
    box.y = MathUtils.clamp(((1 - y) / 2) * height, halfHeight + top, free - halfHeight);
  }

  /** As the camera looks now: a device held up turns it as well. */
  private sight(): Sight {
    const view = this.client.vp1.camera.model() as PerspectiveCamera;
    const ahead = view.getWorldDirection(this.point);
    const up = Math.tan(MathUtils.degToRad(view.fov / 2)) / view.zoom;
    return {
      yaw: Math.atan2(ahead.x, -ahead.y),
      pitch: Math.asin(MathUtils.clamp(ahead.z, -1, 1)),
      aside: Math.atan(up * view.aspect),
      upwards: Math.atan(up),
    };
  }
}
