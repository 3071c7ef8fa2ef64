import {
  Group,
  Matrix4,
  Raycaster,
  Vector3,
  type Camera,
  type Object3D,
  type PerspectiveCamera,
} from 'three';
import { Entity } from '../../engine/core';
import type { Figure } from '../characters/crowd/figure';
import type { Client } from '../client/client';
import type { Gesture, Hold } from '../client/pointer';
import { keepBefore } from './before';
import { Card, type Area, type CardLook } from './card';
import { hideWorld } from './curtain';
import { control, CONTROL } from './parts';
import { ReadAloud } from './readers';
import { panelWord, type PanelWord } from './words';

/** Metres from the eye: on a screen nobody can tell, in a headset it is as far as one reads a poster. */
const NEAR = 1;
const POSTER = 1.5;
/** In a headset, and there the metres of one of the panel's pixels and how far below the eyes its middle hangs. */
const POSTER_SIZE = { width: 860, height: 620 };
const POSTER_PIXEL = 0.0016;
const BELOW_EYES = 0.08;
const ASIDE = 0.48;
/** Seconds in which a panel grows, and its size when it begins. */
const GROWS = 0.22;
const SMALL = 0.86;

/** What a panel has to fill, in pixels. Those of a screen are the page's own. */
export interface Frame {
  readonly width: number;
  readonly height: number;
  /** Higher than wide, as a phone is held. */
  readonly isTall: boolean;
}

/**
 * Something to read or choose that stands before the user, on the screen and in a headset alike, while the world waits
 * behind it. A kind of panel says in `lay` what it is made of; everything else is the same for all.
 */
export abstract class Panel extends Entity {
  private readonly stage = new Group();
  private readonly board = new Group();
  private cards: Card[] = [];
  private hung: { object: Object3D; end: () => void }[] = [];
  private readonly ray = new Raycaster();
  private readonly reading = new ReadAloud();
  private grown = 0;
  private placed = false;
  private fitted = '';
  protected frame: Frame = { width: 0, height: 0, isTall: false };

  constructor(
    protected readonly client: Client,
    /** Goes on being seen. */
    protected readonly speaker?: Figure,
  ) {
    super();
    // Headsets see both layers, screens the first.
    for (const layer of [0, 1, 2]) this.ray.layers.enable(layer);
    const { display, mainScene, pointer, panels } = client;
    this.stage.matrixAutoUpdate = false;
    this.stage.visible = false;
    this.stage.add(this.board);
    mainScene.model()!.add(this.stage);
    this.mount(mainScene);
    const showWorld = hideWorld(client, speaker, () => this.appear());
    const drawing = display.on('drawing', () => this.follow());
    const far = () => (client.headset ? POSTER : NEAR);
    const press = (_one: unknown, gesture: Gesture) => this.press(gesture);
    const ends = [
      // Whatever is pressed beside its controls is pressed on the panel: nobody walks off by accident.
      pointer.add<Panel>('panel', { find: () => this, cursor: '', far, press }),
      pointer.add<Card>('panel', {
        find: () => this.under(),
        far,
        press,
        hover: (one) => this.light(one),
        click: ({ look }) => look.act?.(),
      }),
    ];
    // Whoever is led elsewhere wants to see where.
    const moved = client.visit.on('space', () => this.close());
    const reworded = client.on('reworded', () => this.draw());
    this.keep(() => {
      client.visit.off(moved);
      client.off(reworded);
      panels.closed(this);
      if (!panels.open) client.postMessage('panelOpen', { open: false });
      display.off(drawing);
      for (const end of ends) end();
      showWorld();
      this.clear();
      this.reading.end();
      this.stage.removeFromParent();
    });
    panels.show(this);
    client.postMessage('panelOpen', { open: true });
  }

  close(): void {
    this.destroy();
  }

  /** Puts what the panel shows now on its frame, with `card`. */
  protected abstract lay(frame: Frame): void;

  /** The world has just gone: a chance to turn the camera. */
  protected appear(): void {
    this.stage.visible = true;
  }

  protected word(word: PanelWord): string {
    return panelWord(word, this.client.page.lg);
  }

  /** The way out, at the upper right corner of an area. */
  protected closing({ x, y, width }: Omit<Area, 'height'>): void {
    const area = { x: x + width - CONTROL, y, width: CONTROL, height: CONTROL };
    this.card(control(area, 'close', this.word('close'), () => this.close()));
  }

  /** Takes a drag, where a panel has something to drag. */
  protected press(_gesture: Gesture): Hold | undefined {
    return undefined;
  }

  protected card(look: CardLook): Card {
    const { width, height } = this.frame;
    const { area } = look;
    const made = new Card(look, this.cards.length, this.sharpness);
    made.mesh.position.set(area.x + area.width / 2 - width / 2, height / 2 - area.y - area.height / 2, 0);
    keepBefore(made.mesh);
    this.board.add(made.mesh);
    this.cards.push(made);
    return made;
  }

  /** Anything else that belongs to the panel, until it is drawn anew. `end` gives it back. */
  protected hang(object: Object3D, end: () => void): void {
    object.traverse(keepBefore);
    this.board.add(object);
    this.hung.push({ object, end });
  }

  /** Shows the present state. */
  protected draw(): void {
    if (this.destroyed || !this.frame.width) return;
    this.clear();
    this.lay(this.frame);
    this.reading.tell(this.cards);
  }

  override update(delta: number, _time: number): void {
    this.grown = Math.min(1, this.grown + delta / 1000 / GROWS);
    this.board.scale.setScalar(SMALL + (1 - SMALL) * (1 - (1 - this.grown) ** 3));
    this.fit();
  }

  /** Another screen, or the same one held the other way. */
  private fit(): void {
    const { headset, display } = this.client;
    const { clientWidth, clientHeight } = display.canvas;
    const { width, height } = headset ? POSTER_SIZE : { width: clientWidth, height: clientHeight };
    const size = `${width} ${height}`;
    if (size === this.fitted) return;
    this.fitted = size;
    this.placed = false;
    this.frame = { width, height, isTall: height > width };
    this.draw();
  }

  private follow(): void {
    const camera = this.client.vp1.camera.model() as PerspectiveCamera;
    camera.updateMatrixWorld();
    if (this.client.headset) this.post(camera);
    else this.fill(camera);
  }

  /** Fills the picture, whichever part of the view it shows. */
  private fill(camera: PerspectiveCamera): void {
    const { matrix } = this.stage;
    const metres = (2 * NEAR * Math.tan((camera.fov * Math.PI) / 360)) / camera.zoom / this.frame.height;
    const { offsetX = 0, offsetY = 0 } = camera.view?.enabled ? camera.view : {};
    matrix.makeScale(metres, metres, metres).setPosition(offsetX * metres, -offsetY * metres, -NEAR);
    matrix.premultiply(camera.matrixWorld);
    this.stage.matrixWorldNeedsUpdate = true;
  }

  /** Hangs upright where the user looked first, and stays there: one can lean towards it. */
  private post(camera: Camera): void {
    if (this.placed) return;
    this.placed = true;
    const eye = new Vector3().setFromMatrixPosition(camera.matrixWorld);
    const ahead = new Vector3(0, 0, -1).transformDirection(camera.matrixWorld);
    ahead.z = 0;
    ahead.normalize();
    // Beside whoever is spoken with, not before their face.
    if (this.speaker) ahead.applyAxisAngle(new Vector3(0, 0, 1), -ASIDE);
    const middle = eye.clone().addScaledVector(ahead, POSTER);
    middle.z -= BELOW_EYES;
    const up = new Vector3(0, 0, 1);
    const back = ahead.negate();
    const right = new Vector3().crossVectors(up, back);
    const size = new Vector3().setScalar(POSTER_PIXEL);
    this.stage.matrix
      .copy(new Matrix4().makeBasis(right, up, back))
      .scale(size)
      .setPosition(middle);
    this.stage.matrixWorldNeedsUpdate = true;
  }

  private under(): Card | undefined {
    const { picker } = this.client.display;
    if (!picker.aim(this.ray)) return undefined;
    const hits = this.ray.intersectObjects(this.cards.map(({ mesh }) => mesh));
    return this.cards.find(({ mesh, look }) => look.act && hits.some(({ object }) => object === mesh));
  }

  private light(one: Card | undefined): void {
    for (const card of this.cards) card.isHot = card === one;
  }

  private clear(): void {
    for (const card of this.cards) card.dispose();
    for (const { object, end } of this.hung) {
      object.removeFromParent();
      end();
    }
    this.cards = [];
    this.hung = [];
  }

  private get sharpness(): number {
    return this.client.headset ? 2 : Math.max(1.5, this.client.display.renderer.getPixelRatio());
  }
}
