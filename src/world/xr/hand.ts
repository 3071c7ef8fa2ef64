import {
  BoxGeometry, CircleGeometry, Mesh, MeshBasicMaterial, Ray, Vector3, type Group, type Object3D, type WebXRManager,
  type XRTargetRaySpace,
} from 'three'; // prettier-ignore
import { Entity, Text } from '../../engine/core';
import type { ItemEntity } from '../items/item-entity';
import type { Client } from '../client/client';
import type { Pull } from '../client/pointer';
import { disposeModel, loadGltf } from '../rooms/model-loader';
import type { Aim, Aiming } from './aiming';
import { wornAt, zoneAt } from './body-zones';

const IDLE = 0x4be08a;
const PRESSED = 0xff5a4d;
/** How wide the dot at the ray's end is, a metre away, and how much wider on what can be used. */
const DOT = 0.006;
const USEFUL = 2;
/** Metres between a thing's name and the dot, a metre away, and the size of a letter's pixel there. */
const ABOVE = 0.04;
const PIXEL = 0.0009;
/** The forefinger's tip in the model of the right hand, once its fingers point ahead. */
const TIP = new Vector3(0.027, 0.01, -0.114);
/** So for its wrist, where the arm ends, and its middle. */
const WRIST = new Vector3(0.039, -0.009, 0.056);
const MIDDLE = new Vector3();
/** Seconds in which the ray's end comes to another place. */
const EASE = 0.05;
/** Metres behind the fingertip where the ray begins: one points at what one touches, not through it. */
const PALM = 0.08;
/** Milliseconds that the controller trembles, where something worn is in reach. */
const PULSE = 200;
const NAME = {
  font: '600 32px "Gabarito Variable", sans-serif',
  colour: '#fff',
  backgroundColour: '#101b40cc',
  padding: 12,
  radius: 16,
};

/** A place of the right hand's model in the pointer's space, for either hand. */
const placeOf = (place: Vector3, side: XRHandedness | undefined, out: Vector3) =>
  out.subVectors(place, TIP).setX(side === 'left' ? TIP.x - place.x : place.x - TIP.x);

/** One of the user's hands: what it looks like, and the ray with which it points. */
export class Hand {
  readonly ray = new Ray();
  private readonly pointer: XRTargetRaySpace;
  private readonly colour = new MeshBasicMaterial({ color: IDLE, transparent: true, opacity: 0.7 });
  private readonly beam = new Mesh(new BoxGeometry(0.004, 0.004, 1).translate(0, 0, -0.5), this.colour);
  private readonly dot = new Mesh(new CircleGeometry(1, 16), this.colour);
  private readonly name = new Entity();
  private readonly text = new Text('', NAME);
  private model: Object3D | undefined;
  private source: XRInputSource | undefined;
  private far = 1;
  private isPressed = false;
  /** The press counts as a click: one that the headset breaks off doesn't. Some say so as it begins, some as it ends. */
  private isMeant = false;
  private readonly end = new Vector3();
  private readonly palm = new Vector3();
  /** Where the palm was when the press began. */
  private readonly holdingPosition = new Vector3();
  private readonly wristAt = new Vector3();
  /** Something that the user wears where the hand is: a press takes it off. */
  private worn: ItemEntity | undefined;
  private aim: Aim = { far: 1, isUseful: false, name: '' };

  constructor(
    private readonly client: Client,
    private readonly aiming: Aiming,
    space: Group,
    xr: WebXRManager,
    private readonly index: number,
  ) {
    this.pointer = xr.getController(index);
    this.pointer.add(this.beam, this.dot);
    space.add(this.pointer);
    this.name.paint = this.text;
    this.name.mount(client.mainScene).hide();
    this.pointer.addEventListener('connected', this.connect);
    this.pointer.addEventListener('disconnected', this.disconnect);
    this.pointer.addEventListener('selectstart', this.press);
    this.pointer.addEventListener('selectend', this.finish);
    this.pointer.addEventListener('select', this.mean);
  }

  get isThere(): boolean {
    return this.source !== undefined;
  }

  get side(): XRHandedness | undefined {
    return this.source?.handedness;
  }

  /** Nobody sees it at the moment, or it is no hand but a look. */
  private get isLost(): boolean {
    return !this.pointer.visible || this.source?.targetRayMode !== 'tracked-pointer';
  }

  /** In the world; undefined while nobody knows. */
  get worldPosition(): Readonly<Vector3> | undefined {
    return this.isLost ? undefined : this.palm;
  }

  get wrist(): Readonly<Vector3> | undefined {
    return this.isLost ? undefined : this.wristAt;
  }

  private get pull(): Pull {
    const { palm, holdingPosition: from } = this;
    return { deltaLeftRight: palm.x - from.x, deltaFarClose: palm.y - from.y, deltaUpDown: palm.z - from.z };
  }

  /** Looks anew at what the hand points at. That takes a while: hands take turns. */
  look(): void {
    this.follow();
    this.aim = this.aiming.find(this.index, this.ray);
  }

  /** `eyes` are where the user's own are, in the world. */
  step(seconds: number, eyes: Readonly<Vector3>): void {
    const { beam, dot, aim } = this;
    this.follow();
    this.calculateRelativePositions(eyes);
    if (this.isPressed) this.aiming.move(this.index, this.ray, this.pull);
    this.far += (aim.far - this.far) * (1 - Math.exp(-seconds / EASE));
    beam.scale.z = Math.max(0.001, this.far - PALM);
    // Who points with the eyes needs no ray out of them.
    beam.visible = this.source?.targetRayMode === 'tracked-pointer';
    dot.position.z = PALM - this.far;
    dot.scale.setScalar(this.far * DOT * (aim.isUseful ? USEFUL : 1));
    this.showName();
  }

  dispose(): void {
    this.disconnect();
    this.pointer.removeEventListener('connected', this.connect);
    this.pointer.removeEventListener('disconnected', this.disconnect);
    this.pointer.removeEventListener('selectstart', this.press);
    this.pointer.removeEventListener('selectend', this.finish);
    this.pointer.removeEventListener('select', this.mean);
    this.name.destroy();
    for (const part of [this.beam, this.dot]) disposeModel(part);
    this.pointer.removeFromParent();
  }

  private follow(): void {
    const { ray, pointer, palm, wristAt } = this;
    palm.set(0, 0, PALM).applyMatrix4(pointer.matrixWorld);
    placeOf(WRIST, this.side, wristAt).applyMatrix4(pointer.matrixWorld);
    ray.origin.copy(palm);
    ray.direction.set(0, 0, -1).transformDirection(pointer.matrixWorld);
  }

  /** Over something that the user wears the hand feels it. */
  private calculateRelativePositions(eyes: Readonly<Vector3>): void {
    const zone = this.isLost ? undefined : zoneAt(this.palm, eyes);
    const worn = zone && wornAt(this.client, zone);
    if (worn && worn !== this.worn) void this.source?.gamepad?.hapticActuators?.[0]?.pulse(1, PULSE);
    this.worn = worn;
  }

  private showName(): void {
    const { name, text, aim, ray, far } = this;
    text.text = aim.name;
    if (!aim.name || !this.pointer.visible) {
      name.hide();
      return;
    }
    // On this side of the thing, so that the thing doesn't cut into it.
    const { x, y, z } = ray.at(far * 0.85, this.end);
    name.translateTo(x, y, z + ABOVE * far);
    name.scaleTo(PIXEL * far, PIXEL * far, 1);
    name.show();
  }

  private readonly connect = ({ data }: { data: XRInputSource }) => {
    this.source = data;
    if (data.targetRayMode === 'tracked-pointer')
      this.fetchModel(data).catch((error: unknown) => console.warn('This hand has no model.', error));
  };

  private readonly disconnect = () => {
    this.letGo();
    this.source = undefined;
    this.name.hide();
    if (this.model) disposeModel(this.model);
    this.model = undefined;
  };

  private async fetchModel(source: XRInputSource): Promise<void> {
    const side = source.handedness === 'left' ? 'left' : 'right';
    const { scene } = await loadGltf(`/assets/hands/${side}.glb`);
    if (source !== this.source) return;
    // Its fingers never move: without its bones it costs nothing from picture to picture.
    const { geometry, material } = scene.getObjectByProperty('isSkinnedMesh', true) as Mesh;
    const model = new Mesh(geometry, material);
    // The model hangs with its fingers down; they are to point along the ray, and it to begin at the forefinger's tip.
    model.rotation.x = Math.PI / 2;
    placeOf(MIDDLE, side, model.position);
    this.pointer.add((this.model = model));
  }

  private readonly press = () => {
    this.colour.color.set(PRESSED);
    if (this.worn) {
      this.client.hands.takeOff(this.worn);
      return;
    }
    this.isPressed = true;
    this.follow();
    this.holdingPosition.copy(this.palm);
    this.aiming.press(this.index, this.ray);
  };

  private readonly mean = () => (this.isMeant = true);

  private readonly finish = () => {
    this.follow();
    if (this.isPressed && this.isMeant) this.aiming.click(this.index, this.ray);
    this.letGo();
  };

  private letGo(): void {
    this.colour.color.set(IDLE);
    this.isMeant = false;
    if (!this.isPressed) return;
    this.isPressed = false;
    this.aiming.release(this.index, this.ray);
  }
}
