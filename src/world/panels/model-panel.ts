/*
 * Shows a single model that turns slowly by itself and follows a drag. The constructor brings it
 * to a common size around its middle, each layout hangs the same turntable into a fresh group
 * sized for the frame, and the angles live on the turntable, so they outlast a redraw.
 */
import { Box3, Group, Sphere, type Object3D } from 'three';
import type { Client } from '../client/client';
import type { Gesture, Hold } from '../client/pointer';
import { disposeModel } from '../rooms/model-loader';
import { Panel, type Frame } from './panel';
import { CONTROL, glass, words } from './parts';
import { linesOf } from './writing';

const LETTERS = { size: 20, weight: 600, align: 'center' } as const;
const HINT = { size: 15, colour: '#b6c1e3', align: 'center' } as const;
/** Radians a pixel of a drag, and a second while nobody drags. */
const TURN = 0.01;
const SHOWS = 0.35;

/** A thing by itself, to be looked at from all sides. */
export class ModelPanel extends Panel {
  private readonly turntable = new Group();
  private held = false;

  /** The model belongs to the panel from now on. */
  constructor(
    client: Client,
    private readonly thing: { name: string; model: Object3D },
  ) {
    super(client);
    // Measured before it joins the turntable, whose scale and tilt would distort the result. A
    // radius of 2.5 gives a scale of 0.4, so each model ends with radius 1; a radius of 0 counts
    // as 1.
    const { center, radius } = new Box3().setFromObject(thing.model).getBoundingSphere(new Sphere());
    thing.model.position.sub(center);
    this.turntable.scale.setScalar(1 / (radius || 1));
    this.turntable.add(thing.model);
    // Things stand upright with z up; the panel is read with y up.
    this.turntable.rotation.order = 'XYZ';
    // In this order z turns the model about its own upright axis first, and x tips it afterwards.
    // The extra 0.25 shows it slightly from above.
    this.turntable.rotation.x = -Math.PI / 2 + 0.25;
    this.keep(() => disposeModel(thing.model));
  }

  override update(delta: number, time: number): void {
    super.update(delta, time);
    // `delta` is in milliseconds; a full turn takes about 18 seconds.
    if (!this.held) this.turntable.rotation.z += (SHOWS * delta) / 1000;
  }

  protected lay(frame: Frame): void {
    const { width, height } = frame;
    const size = Math.min(width * 0.42, height * 0.3);
    const table = new Group();
    table.scale.setScalar(size);
    table.position.y = height * 0.1;
    table.add(this.turntable);
    // Only taken off, not disposed of: the next layout needs it again.
    this.hang(table, () => this.turntable.removeFromParent());
    const column = Math.min(420, width - 32);
    const area = { x: (width - column) / 2, y: height * 0.72, width: column, height: 84 };
    this.card(glass(area));
    // Free on both sides by a control's width, so the centred name stays clear of the way out.
    const inner = { x: area.x + CONTROL, width: column - 2 * CONTROL };
    // Only the first line of a long name is shown.
    const [name = ''] = linesOf(this.thing.name, inner.width, LETTERS);
    this.card(words({ ...inner, y: area.y + 14 }, [name], LETTERS));
    this.card(words({ ...inner, y: area.y + 46 }, [this.word('turn')], HINT));
    this.closing({ x: area.x, y: area.y + 8, width: column - 8 });
  }

  /**
   * Stops the turning until release; 100 pixels of drag make one radian.
   */
  protected override press(_gesture: Gesture): Hold {
    this.held = true;
    return {
      move: (_moved, x, y) => {
        this.turntable.rotation.z += x * TURN;
        this.turntable.rotation.x += y * TURN;
      },
      release: () => (this.held = false),
    };
  }
}
