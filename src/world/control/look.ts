import type { Client } from '../client/client';
import type { Gesture } from '../client/pointer';
import type { View } from '../client/view';

/** A tenth of a degree three times over for each pixel of a drag. */
const PER_PIXEL = 3 * 0.00174533;
const PITCH = 0.42;
/** A press that moves less than this is a click. */
const STILL = 6;
/** Metres for each pixel, and how far the view may be shifted away from the own figure. */
export const PAN = 0.012;
const FARTHEST_PAN = 15;
const isFinger = ({ pointerType }: PointerEvent) => pointerType === 'touch';
const within = (metres: number) => Math.min(FARTHEST_PAN, Math.max(-FARTHEST_PAN, metres));

/** What a drag does in the room one is in, where nothing that was pressed takes it. */
export interface Steering {
  drag(x: number, y: number, byFinger: boolean): void;
  /** The user has tapped, on whatever it was. */
  tapped?(byFinger: boolean): void;
  /** The wheel brings the world nearer. */
  readonly zooms: boolean;
}

/** A drag turns the walking user's view. */
export function turnView({ view }: Client, x: number, y: number): void {
  view.cameraAngleX -= x * PER_PIXEL;
  const pitch = view.cameraAngleY - y * PER_PIXEL;
  if (Math.abs(pitch) < PITCH) view.cameraAngleY = pitch;
}

/** The ground follows the finger. */
export function shiftView({ pan, cameraAngleX: yaw, globalZoom }: View, x: number, y: number): void {
  const step = PAN / globalZoom;
  pan.x = within(pan.x + (x * Math.cos(yaw) + y * Math.sin(yaw)) * step);
  pan.y = within(pan.y + (x * Math.sin(yaw) - y * Math.cos(yaw)) * step);
}

function gestureOf(event: PointerEvent, canvas: HTMLElement): Gesture {
  const { left, top } = canvas.getBoundingClientRect();
  const { pointerId: id, clientX, clientY, shiftKey, altKey } = event;
  return {
    id,
    by: isFinger(event) ? 'finger' : 'mouse',
    x: clientX - left,
    y: clientY - top,
    shiftKey,
    altKey,
    ctrlKey: event.ctrlKey || event.metaKey,
  };
}

/** Tells clicks from drags, with mouse or finger. Two fingers zoom. */
export class Look {
  private readonly fingers = new Map<number, { x: number; y: number }>();
  private readonly listening = new AbortController();
  private way = 0;

  constructor(
    private readonly client: Client,
    private readonly steering: () => Steering,
  ) {
    const { canvas } = client.display;
    const { signal } = this.listening;
    // After all that listens on the canvas itself, such as handles that find out whether they are touched.
    canvas.parentElement!.addEventListener('pointerdown', this.press, { signal });
    window.addEventListener('pointermove', this.drag, { signal });
    window.addEventListener('pointerup', this.release, { signal });
    window.addEventListener('pointercancel', this.drop, { signal });
    canvas.addEventListener('wheel', this.wheel, { signal, passive: false });
    canvas.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
  }

  stop(): void {
    this.listening.abort();
  }

  private readonly press = (event: PointerEvent) => {
    const { display, pointer } = this.client;
    if (event.target !== display.canvas) return;
    this.fingers.set(event.pointerId, { x: event.clientX, y: event.clientY });
    if (this.fingers.size === 1) this.way = 0;
    if (this.fingers.size > 1) pointer.pinch();
    else if (event.button === 0) pointer.press(gestureOf(event, display.canvas));
  };

  private readonly drag = (event: PointerEvent) => {
    const finger = this.fingers.get(event.pointerId);
    if (!finger) return;
    const x = event.clientX - finger.x;
    const y = event.clientY - finger.y;
    const before = this.spread();
    finger.x = event.clientX;
    finger.y = event.clientY;
    this.way += Math.abs(x) + Math.abs(y);
    const { view, pointer, display } = this.client;
    if (pointer.move(gestureOf(event, display.canvas), x, y) || this.way < STILL) return;
    view.cameraMove = true;
    if (this.fingers.size > 1) {
      view.zoomBy(this.spread() / (before || 1));
      return;
    }
    if (view.panning) {
      shiftView(view, x, y);
      return;
    }
    this.steering().drag(x, y, isFinger(event));
  };

  private readonly release = (event: PointerEvent) => {
    const wasClick = this.fingers.size === 1 && this.way < STILL && event.button === 0;
    const gesture = gestureOf(event, this.client.display.canvas);
    if (this.client.view.cameraMove) this.tellAngle();
    if (wasClick) {
      this.steering().tapped?.(isFinger(event));
      this.client.pointer.click(gesture);
    }
    this.drop(event);
  };

  private readonly drop = (event: PointerEvent) => {
    if (!this.fingers.delete(event.pointerId)) return;
    this.client.pointer.release(gestureOf(event, this.client.display.canvas));
    if (this.fingers.size === 0) this.client.view.cameraMove = false;
  };

  private readonly wheel = (event: WheelEvent) => {
    event.preventDefault();
    if (!this.steering().zooms) return;
    this.client.view.zoomBy(event.deltaY > 0 ? 0.92 : event.deltaY < 0 ? 1.08 : 1);
  };

  /** Others see the head turn. */
  private tellAngle(): void {
    const { game, flat, view } = this.client;
    if (!flat) game?.send('updateUserStatus', { angle: view.cameraAngleX });
  }

  /** How far two fingers are apart. */
  private spread(): number {
    const [a, b] = this.fingers.values();
    return a && b ? Math.hypot(a.x - b.x, a.y - b.y) : 0;
  }
}
