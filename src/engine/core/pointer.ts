import type { Vector } from './vector';

/** What a pointer did to an entity. It travels from the entity up to its parents until someone stops it. */
export interface PointerSignal {
  /** Where, on the plane the entity lies on. */
  readonly point: Readonly<Vector>;
  /** Where, in canvas pixels. */
  readonly x: number;
  readonly y: number;
  /** 0 is the primary button, as in the browser. */
  readonly button: number;
  readonly wheel: number;
  stop(): void;
}

export interface PointerEvents {
  pointerdown: [PointerSignal];
  pointerup: [PointerSignal];
  pointermove: [PointerSignal];
  pointerover: [PointerSignal];
  pointerout: [PointerSignal];
  wheel: [PointerSignal];
}
