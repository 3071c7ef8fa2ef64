import {
  CircleGeometry,
  DoubleSide,
  Group,
  Mesh,
  MeshBasicMaterial,
  RingGeometry,
  SRGBColorSpace,
  TextureLoader,
} from 'three';

const SIDES = 48;
const CHOSEN = '#ffb020';

/** The disc and its two rings, made once a room for all markers that have no picture of their own. */
export class MarkerKit {
  private readonly disc = new CircleGeometry(1, SIDES);
  private readonly ring = new RingGeometry(1.3, 1.5, SIDES);
  private readonly face = new MeshBasicMaterial({ side: DoubleSide, transparent: true, toneMapped: false });
  private readonly edge = new MeshBasicMaterial({ side: DoubleSide, toneMapped: false });
  /** The rings of a marker that is being edited. */
  private readonly chosenEdge = new MeshBasicMaterial({
    side: DoubleSide,
    toneMapped: false,
    color: CHOSEN,
  });

  constructor(picture: string) {
    const texture = new TextureLoader().load(picture);
    texture.colorSpace = SRGBColorSpace;
    this.face.map = texture;
  }

  make(): Marker {
    const materials = { usual: this.edge, chosen: this.chosenEdge };
    return new Marker(new Mesh(this.disc, this.face), [this.makeRing(), this.makeRing()], materials);
  }

  release(): void {
    this.face.map?.dispose();
    for (const part of [this.disc, this.ring, this.face, this.edge, this.chosenEdge]) part.dispose();
  }

  private makeRing = () => new Mesh(this.ring, this.edge);
}

/** How fast the rings turn under the pointer, a second, and how they breathe otherwise. */
const SPIN = 0.6;
const BREATH = 0.07;
const PACE = 0.0035;
/** Milliseconds in which a marker unfolds. */
const UNFOLDS = 260;

/** A flat marker. Where it stands and how it is scaled is its entity's; what moves is within. */
export class Marker extends Group {
  private readonly inner = new Group();
  private age = 0;

  constructor(
    disc: Mesh,
    private readonly rings: readonly [Mesh, Mesh],
    private readonly edges: Record<'usual' | 'chosen', MeshBasicMaterial>,
  ) {
    super();
    this.add(this.inner.add(disc, ...rings));
  }

  /** Turns the arrow, which points along y, to a direction. */
  pointTo(x: number, y: number): void {
    this.inner.rotation.z = Math.atan2(y, x) - Math.PI / 2;
  }

  /** How far that is from the y axis. */
  get pointed(): number {
    return this.inner.rotation.z;
  }

  set isChosen(isChosen: boolean) {
    for (const ring of this.rings) ring.material = isChosen ? this.edges.chosen : this.edges.usual;
  }

  /** The rings turn against each other while the pointer is on the marker, and breathe so that one notices it. */
  animate(isPointedAt: boolean, delta: number, time: number): void {
    this.age += delta;
    this.inner.scale.setScalar(Math.min(1, this.age / UNFOLDS) || 0.01);
    const [one, other] = this.rings;
    one.rotation.x = isPointedAt ? one.rotation.x + (SPIN * delta) / 1000 : 0;
    other.rotation.x = -one.rotation.x;
    for (const ring of this.rings) ring.scale.setScalar(1 + BREATH * Math.sin(time * PACE));
  }
}
