import type { End } from './part';

/** Who is asked first about what lies under the pointer. Within a layer the last to register is asked first. */
export const LAYERS = ['handles', 'panel', 'held', 'person', 'thing', 'way'] as const;
export type PointerLayer = (typeof LAYERS)[number];

/** Metres that a hand has moved in the world since it took hold: along x, y and z. */
export interface Pull {
  readonly deltaLeftRight: number;
  readonly deltaFarClose: number;
  readonly deltaUpDown: number;
}

/** What the user does with the mouse, a finger, or a hand in a headset. */
export interface Gesture {
  /** One for each finger and hand: several may press at once. */
  readonly id: number;
  readonly by: 'mouse' | 'finger' | 'hand';
  /** On the canvas, in pixels. A hand has a ray instead: `client.display.picker.aim` follows all of them. */
  readonly x: number;
  readonly y: number;
  readonly shiftKey: boolean;
  readonly altKey: boolean;
  /** Or the key that stands for it on the user's computer. */
  readonly ctrlKey: boolean;
  /** Of a hand, while it holds on. */
  readonly pull?: Pull;
}

/** Takes the pointer from a press until it is let go: meanwhile a drag turns no view and leads nobody. */
export interface Hold {
  /** The drag is nobody's: it turns the view as if nothing were held. */
  readonly turns?: boolean;
  /** `x` and `y` are the pixels since the last move. */
  move?(gesture: Gesture, x: number, y: number): void;
  release?(gesture: Gesture): void;
  /** A second finger has come: the first was no press, but half of a pinch. */
  pinched?(): void;
}

/** Something that can be pointed at. `find` tells what of it lies under the pointer; the rest is about that. */
export interface Pointable<T> {
  find(gesture: Gesture): T | undefined;
  /** Written beside the pointer. */
  name?(one: T): string;
  /** Metres from the eye or hand. */
  far?(one: T): number;
  /** How the pointer looks over it; a hand unless it says otherwise. */
  cursor?: string;
  /** Only a press asks for it. */
  ignoresRest?: boolean;
  /** The pointer rests on it, or on nothing of it any more. */
  hover?(one: T | undefined): void;
  press?(one: T, gesture: Gesture): Hold | undefined;
  /** Pressed and let go in place. */
  click?(one: T, gesture: Gesture): void;
}

/** What lies under the pointer, and whose it is. */
export interface Found {
  readonly one: unknown;
  readonly of: Pointable<unknown>;
  readonly layer: PointerLayer;
}

/**
 * The page's one pointer: decides who gets a look, a press, a click and a hold. The first in the order of the layers
 * that finds something of its own has it, and nobody else. `client.pointer.add('panel', { find, click })`.
 */
export class Pointer {
  private readonly layers = LAYERS.map((layer) => ({ layer, members: [] as Pointable<unknown>[] }));
  private readonly presses = new Map<number, { found: Found | undefined; hold: Hold | undefined }>();
  private hovered: Found | undefined;

  add<T>(layer: PointerLayer, pointable: Pointable<T>): End {
    const { members } = this.layers[LAYERS.indexOf(layer)]!;
    const member = pointable as Pointable<unknown>;
    members.unshift(member);
    return () => {
      const at = members.indexOf(member);
      if (at < 0) return;
      members.splice(at, 1);
      if (this.hovered?.of === member) this.rest(undefined);
    };
  }

  find(gesture: Gesture, isResting = false): Found | undefined {
    for (const { layer, members } of this.layers) {
      for (const of of members) {
        if (isResting && of.ignoresRest) continue;
        const one = of.find(gesture);
        if (one !== undefined) return { one, of, layer };
      }
    }
    return undefined;
  }

  /** The pointer rests there; without a gesture it rests nowhere. */
  hover(gesture: Gesture | undefined): Found | undefined {
    this.rest(gesture && this.find(gesture, true));
    return this.hovered;
  }

  press(gesture: Gesture): void {
    const found = this.find(gesture);
    this.presses.set(gesture.id, { found, hold: found?.of.press?.(found.one, gesture) });
  }

  /** True when the drag belongs to whoever took the press. */
  move(gesture: Gesture, x = 0, y = 0): boolean {
    const hold = this.presses.get(gesture.id)?.hold;
    hold?.move?.(gesture, x, y);
    return hold !== undefined && !hold.turns;
  }

  /** Something is being dragged: what else lies under the pointer says nothing then. */
  get drags(): boolean {
    for (const { hold } of this.presses.values()) if (hold) return true;
    return false;
  }

  /** Goes to what was pressed, wherever it is by now. */
  click(gesture: Gesture): void {
    const found = this.presses.get(gesture.id)?.found;
    found?.of.click?.(found.one, gesture);
  }

  release(gesture: Gesture): void {
    const press = this.presses.get(gesture.id);
    this.presses.delete(gesture.id);
    press?.hold?.release?.(gesture);
  }

  /** Two fingers look closer: what the first has begun is taken back where it can be. */
  pinch(): void {
    for (const press of this.presses.values()) {
      if (!press.hold?.pinched) continue;
      press.hold.pinched();
      press.hold = undefined;
    }
  }

  private rest(found: Found | undefined): void {
    const before = this.hovered;
    this.hovered = found;
    if (before?.one === found?.one && before?.of === found?.of) return;
    if (before && before.of !== found?.of) before.of.hover?.(undefined);
    found?.of.hover?.(found.one);
  }
}
