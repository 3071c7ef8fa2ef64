import { Group, Mesh, MeshBasicMaterial, SphereGeometry, Vector3, type Texture } from 'three';
import { easeInOut, Entity, over } from '../../engine/core';
import { turnOf, type PanoramaSpace } from '../../model/room';
import type { SpaceId } from '../../model/same-space';
import { Surface } from './surface';

/** Around the space's own radius, in which things stand. */
const BEYOND = 100;
const USUAL_RADIUS = 5;
/** Milliseconds in which one picture gives way to the next, and how far one seems to go, as a part of the radius. */
const FADE = 650;
const STRIDE = 0.2;
const UP = new Vector3(0, 0, 1);

/** A 360-degree picture or film on the inside of a sphere around the user. */
export class PanoramaPhoto extends Entity {
  static override readonly classId = 'PanoramaPhoto';
  readonly sphere: Mesh<SphereGeometry, MeshBasicMaterial>;
  readonly surface: Surface;
  private readonly body = new Group();
  private endFade = () => {};

  constructor(
    readonly idx: SpaceId,
    public record: PanoramaSpace,
    isSlow: boolean,
    /** Shown where there is neither picture nor film. */
    private readonly plain: Texture,
  ) {
    super();
    // Turned inside out, so that writing in the picture reads the right way.
    const geometry = new SphereGeometry(1, 60, 40).scale(-1, 1, 1);
    const material = new MeshBasicMaterial({
      map: plain,
      transparent: true,
      toneMapped: false,
      depthWrite: false,
      fog: false,
    });
    this.sphere = new Mesh(geometry, material);
    this.sphere.frustumCulled = false;
    this.surface = new Surface(record, isSlow, () => this.paintSphere());
    this.body.add(this.sphere);
    this.model(this.body);
    this.rotateOverride = true;
    this.fit();
    this.turnTo(record);
    this.hide();
  }

  /** Takes an edited record. False when that needs another picture. */
  take(record: PanoramaSpace): boolean {
    const before = this.record;
    const files = ['pbig', 'pmed', 'psma', 'video'] as const;
    if (files.some((file) => record[file] !== before[file])) return false;
    this.record = record;
    this.fit();
    this.turnTo(record);
    return true;
  }

  private fit(): void {
    const radius = (this.record.ra ?? USUAL_RADIUS) + BEYOND;
    this.scaleTo(radius, radius, radius);
  }

  /** Around the user's eyes, wherever they are. */
  centre(x: number, y: number, z: number): void {
    const { translation: at } = this;
    if (at.x !== x || at.y !== y || at.z !== z) this.translateTo(x, y, z);
  }

  /** Stands the picture upright, or the way its maker wanted it. */
  turnTo(record: Pick<PanoramaSpace, 'r' | 'rx' | 'rotate'>): void {
    const { x, y, z } = turnOf(record);
    this.sphere.rotation.set(x, y, z);
  }

  /** Shows the picture behind the one that is leaving. `way` is where the user goes, if they seem to walk there. */
  transitionIn(way?: Vector3): void {
    this.endFade();
    this.body.rotation.z = 0;
    this.sphere.renderOrder = -2;
    const { position } = this.sphere;
    this.sphere.material.opacity = 1;
    this.show();
    const change = (part: number) =>
      way ? position.copy(way).multiplyScalar(STRIDE * (1 - easeInOut(part))) : position.set(0, 0, 0);
    change(0);
    const arrived = new Promise<void>((resolve) => (this.endFade = over(this, FADE, change, resolve)));
    void this.surface.enter(arrived);
  }

  /** Gives way to the next picture; for good when it has been replaced. */
  transitionOut(way?: Vector3, forGood = false): void {
    this.endFade();
    this.sphere.renderOrder = -1;
    const { position } = this.sphere;
    const back = way?.clone().applyAxisAngle(UP, -this.body.rotation.z);
    const change = (part: number) => {
      this.sphere.material.opacity = 1 - part;
      if (back) position.copy(back).multiplyScalar(-STRIDE * easeInOut(part));
    };
    this.endFade = over(this, FADE, change, () => {
      this.hide();
      this.surface.leave();
      if (forGood) this.destroy();
    });
  }

  /** The user's view is turned by somebody else: what is still seen of this picture stays before their eyes. */
  turnWith(angle: number): void {
    this.body.rotation.z += angle;
  }

  override destroy(): void {
    this.surface.release();
    this.sphere.geometry.dispose();
    this.sphere.material.dispose();
    super.destroy();
  }

  private paintSphere(): void {
    const { material } = this.sphere;
    material.map = this.surface.texture ?? this.plain;
    // A film's colours are read another way than a picture's: drawn like one, it is pale.
    material.needsUpdate = true;
  }
}
