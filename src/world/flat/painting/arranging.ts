/*
 * Draws frames over the page for the areas or backgrounds being edited, and turns drags on them
 * into messages. An SVG on the document body is brought up to date whenever the stage's view
 * draws, so frames follow the camera. A drag changes only what is shown here until the pointer
 * lets go; then one 'arranged' message tells the result. Scene units, tiles and page pixels all
 * meet here, and the small methods at the end of the class convert between them.
 */
import type { Arranged } from '../../../bridge/from-world';
import type { ArrangeTask } from '../../../bridge/to-world';
import { pointOnScreen, toGround, vector, type Vector } from '../../../engine/core';
import { boxOf, type DeliveredRoom, type RoomSpace } from '../../../model/room';
import { sameSpace } from '../../../model/same-space';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';
import type { Pictures } from '../scenery/pictures';
import type { FlatStage } from '../stage';
import './arranging.css';

type Box = Pick<RoomSpace, 'x0' | 'y0' | 'x1' | 'y1'>;
type Corner = readonly ['x0' | 'x1', 'y0' | 'y1'];

/** Gets the tiles from where something was taken, and says what to tell when it is let go there. */
type Move = (x: number, y: number, pointer: { x: number; y: number }) => Arranged;

/**
 * The order must match cornersOf(), since drawArea() pairs a handle with its point by index.
 */
const CORNERS: readonly Corner[] = [
  ['x0', 'y0'],
  ['x1', 'y0'],
  ['x1', 'y1'],
  ['x0', 'y1'],
];
const SVG = 'http://www.w3.org/2000/svg';
/** As the editor beside the world colours its list. */
const COLOURS = 6;

/** While a room's areas or backgrounds are edited, their frames lie on the floor, with handles to drag. */
export function arrangeFloor(client: Client, stage: FlatStage, room: DeliveredRoom, pictures: Pictures): End {
  let frames: Frames | undefined;
  const close = () => {
    frames?.remove();
    frames = undefined;
  };
  // Each task starts afresh: the old frames go first, and without a task, or with one for ways,
  // none follow.
  const take = (task: ArrangeTask | undefined) => {
    close();
    if (task && task.of !== 'ways') frames = new Frames(client, stage, room, pictures, task);
  };
  const asked = client.editing.on('arrange', take);
  // A task may have been set before this began to listen.
  take(client.editing.task);
  return () => {
    client.editing.off(asked);
    close();
  };
}

/**
 * Elements live as long as draw() keeps naming them. Each pass notes the names it uses, and the
 * rest are removed at its end.
 */
class Frames {
  private readonly svg = document.createElementNS(SVG, 'svg');
  /** By name: what has the pointer must stay the same element. */
  private readonly parts = new Map<string, SVGElement>();
  private used = new Set<string>();
  private readonly end: End;
  /** The area that is being dragged, as it would be if it were let go now. */
  private held: { place: number; box: Box } | undefined;
  /** The grip of a background goes with the pointer. */
  private grip: { place: number; x: number; y: number } | undefined;

  constructor(
    private readonly client: Client,
    private readonly stage: FlatStage,
    private readonly room: DeliveredRoom,
    private readonly pictures: Pictures,
    private readonly task: ArrangeTask,
  ) {
    this.svg.classList.add('floorFrames');
    document.body.append(this.svg);
    const drawing = client.display.on('drawing', (viewport) => {
      if (viewport === stage.view) this.draw();
    });
    this.end = () => client.display.off(drawing);
  }

  remove(): void {
    this.end();
    this.svg.remove();
  }

  private draw(): void {
    this.used = new Set();
    if (this.task.of === 'areas') this.room.spaces?.forEach((area, place) => this.drawArea(area, place));
    else this.pictures.frames.forEach((frame) => this.drawBackground(frame));
    // Removes what this pass did not name, such as the handles of an area that is no longer
    // chosen. A Map may lose entries while it is walked.
    for (const [name, part] of this.parts) {
      if (this.used.has(name)) continue;
      part.remove();
      this.parts.delete(name);
    }
  }

  private drawArea(area: Box, place: number): void {
    // The frame goes through boxOf() just as the told result does, so what is seen during a drag
    // is what will be sent.
    const box = this.held?.place === place ? boxOf(this.held.box) : area;
    const points = cornersOf(box).map((point) => this.onPage(point));
    this.part(`frame ${place}`, 'polygon', {
      points: points.map(({ x, y }) => `${x},${y}`).join(' '),
      class: this.frameClass(place),
    });
    // First and third corner lie opposite each other, so the point halfway is the middle even
    // where the floor is shown as a diamond.
    const [first, , third] = points;
    this.drawSign(place, String(place + 1), {
      x: (first!.x + third!.x) / 2,
      y: (first!.y + third!.y) / 2,
    });
    if (!this.isChosen(place)) return;
    CORNERS.forEach((corner, index) => {
      const { x, y } = points[index]!;
      const attributes = { cx: String(x), cy: String(y), r: '11', class: 'handle' };
      this.part(`corner ${place} ${index}`, 'circle', attributes, (handle) =>
        this.drag(handle, () => this.corner(place, corner)),
      );
    });
  }

  /**
   * Copies the corners at the press. Each move then adds the whole way since that press to the
   * copy, so nothing piles up: with x1 at 5 and the pointer 2 tiles further right, x1 is 7 however
   * many moves came between.
   */
  private corner(place: number, [across, down]: Corner): Move {
    const { x0, y0, x1, y1 } = this.room.spaces![place]!;
    return (x, y) => {
      const box = { x0, y0, x1, y1 };
      box[across] += x;
      box[down] += y;
      this.held = { place, box };
      return { does: 'area', place, ...boxOf(box) };
    };
  }

  /**
   * A background's area is in scene units already, so it needs no pointOnScreen() as the tiles of
   * an area do.
   */
  private drawBackground({ idx, area }: Pictures['frames'][number]): void {
    const [left, top] = [this.across(area.x), this.down(area.y)];
    const [right, bottom] = [this.across(area.x + area.width), this.down(area.y + area.height)];
    const size = { width: String(right - left), height: String(bottom - top) };
    this.part(`frame ${idx}`, 'rect', {
      class: this.frameClass(idx),
      x: String(left),
      y: String(top),
      ...size,
    });
    // In the middle of what is seen of it, above the user's own figure.
    const [start, end] = [Math.max(0, top), Math.min(innerHeight, bottom)];
    // With a top of -200 and a bottom of 600 on a page 800 high, the seen part runs from 0 to 600
    // and the sign stands at 210.
    const middle = {
      x: (Math.max(0, left) + Math.min(innerWidth, right)) / 2,
      y: start + (end - start) * 0.35,
    };
    const at = this.grip?.place === idx ? this.grip : middle;
    this.drawSign(idx, '✥', at, (sign) =>
      this.drag(sign, () => {
        // Looked up at each press, because the sign and this callback outlast many drags, and the
        // background may have moved since.
        const from = this.pictures.frames.find((frame) => frame.idx === idx)!;
        return (x, y, pointer) => {
          this.grip = { place: idx, ...pointer };
          const to = { x: from.x + x, y: from.y + y };
          // The picture follows at once, while the message about it waits for the release.
          this.pictures.move(idx, to);
          return { does: 'background', place: idx, ...to };
        };
      }),
    );
  }

  /** A number or grip that chooses what it stands on. */
  private drawSign(
    place: number,
    text: string,
    { x, y }: { x: number; y: number },
    begin?: (sign: SVGElement) => void,
  ): void {
    // Colours repeat after six: place 7 has the same as place 1.
    const attributes = { class: `sign colour${place % COLOURS}`, transform: `translate(${x} ${y})` };
    this.part(`sign ${place}`, 'g', attributes, (sign) => {
      const [disc, word] = ['circle', 'text'].map((name) => document.createElementNS(SVG, name));
      disc!.setAttribute('r', '16');
      word!.textContent = text;
      sign.append(disc!, word!);
      const told: Arranged = { does: 'chosen', chosen: place };
      // Added once, when the sign is made; later passes only change its attributes.
      sign.addEventListener('click', () => this.client.postMessage('arranged', { param: told }));
      begin?.(sign);
    });
  }

  /**
   * Calls take() at each press, so that every drag measures from its own start.
   */
  private drag(handle: SVGElement, take: () => Move): void {
    handle.addEventListener('pointerdown', (press) => {
      // With capture the moves keep coming to this handle when the pointer leaves it.
      handle.setPointerCapture(press.pointerId);
      const move = take();
      let told: Arranged | undefined;
      handle.onpointermove = ({ clientX, clientY }) => {
        const { x, y } = this.tilesOf(clientX - press.clientX, clientY - press.clientY);
        told = move(x, y, { x: clientX, y: clientY });
      };
      // Capture is lost after a release and also when the browser cancels the pointer, so this one
      // handler ends both. A press without a move leaves told undefined, and nothing is sent.
      handle.onlostpointercapture = () => {
        handle.onpointermove = handle.onlostpointercapture = null;
        this.letGo();
        if (told) this.client.postMessage('arranged', { param: told });
      };
    });
  }

  /** Until the store has it, an area lies where it was let go. */
  private letGo(): void {
    // Only areas are held. If the place has gone from the room meanwhile, nothing is written,
    // which also keeps with() from throwing on a missing index.
    const { held, room } = this;
    const area = held && room.spaces?.[held.place];
    if (area) room.spaces = room.spaces!.with(held.place, { ...area, ...boxOf(held.box) });
    this.held = this.grip = undefined;
  }

  private isChosen(place: number): boolean {
    // Compared with undefined because place 0 is a place like the others.
    return this.task.chosen !== undefined && sameSpace(this.task.chosen, place);
  }

  private frameClass(place: number): string {
    return `frame colour${place % COLOURS}${this.isChosen(place) ? ' chosen' : ''}`;
  }

  private part(
    name: string,
    tag: string,
    attributes: Record<string, string>,
    begin?: (part: SVGElement) => void,
  ): void {
    this.used.add(name);
    let part = this.parts.get(name);
    // begin runs only for a new element, so its listeners are not added again with each drawing.
    if (!part) {
      part = document.createElementNS(SVG, tag) as SVGElement;
      this.parts.set(name, part);
      this.svg.append(part);
      begin?.(part);
    }
    for (const [key, value] of Object.entries(attributes))
      if (part.getAttribute(key) !== value) part.setAttribute(key, value);
  }

  /**
   * From tiles to scene units, through the room's projection, then to page pixels.
   */
  private onPage({ x, y }: { x: number; y: number }): Vector {
    const { tile, foreground } = this.stage;
    const point = pointOnScreen(foreground, Object.assign(vector(), { x: x * tile, y: y * tile }));
    return Object.assign(vector(), { x: this.across(point.x), y: this.down(point.y) });
  }

  /**
   * With a page 1000 wide, the camera at 200 and a zoom of 2, scene x 300 lies at 500 + 100 * 2 =
   * 700.
   */
  private across(x: number): number {
    const { camera } = this.stage.view;
    return innerWidth / 2 + (x - camera.translation.x) * this.zoom;
  }

  private down(y: number): number {
    const { camera } = this.stage.view;
    return innerHeight / 2 + (y - camera.translation.y) * this.zoom;
  }

  /** Pixels of the page to a scene unit. */
  private get zoom(): number {
    // A scale of 0 counts as 1, and a view without a width as one as wide as the page.
    const { camera, width } = this.stage.view;
    return (camera.scale.x || 1) * (innerWidth / (width || innerWidth));
  }

  /**
   * Converts a distance and not a place, so the camera's position plays no part. At a zoom of 2,
   * 200 pixels become 100 scene units before they are laid on the floor and divided by the tile.
   */
  private tilesOf(x: number, y: number): { x: number; y: number } {
    const { stage, zoom } = this;
    const ground = toGround({ x: x / zoom, y: y / zoom, z: 0 }, stage.isometric, vector());
    return { x: ground.x / stage.tile, y: ground.y / stage.tile };
  }
}

/** An area ends at the far edge of its last tiles. */
const cornersOf = ({ x0, y0, x1, y1 }: Box) => [
  { x: x0, y: y0 },
  { x: x1 + 1, y: y0 },
  { x: x1 + 1, y: y1 + 1 },
  { x: x0, y: y1 + 1 },
];
