import {
  AmbientLight,
  AnimationMixer,
  CanvasTexture,
  DirectionalLight,
  Group,
  HemisphereLight,
  LoopOnce,
  MathUtils,
  Mesh,
  MeshBasicMaterial,
  NeutralToneMapping,
  PerspectiveCamera,
  PlaneGeometry,
  Scene,
  WebGLRenderer,
  type AnimationAction,
  type AnimationClip,
  type Bone,
} from 'three';
import { sizeOf } from '../../model/wardrobe/compose';
import type { Recipe } from '../../model/wardrobe/recipe';
import { disposeMesh, makeMesh, makeNobody } from './model';

export type View = 'whole' | 'head' | 'chest' | 'legs';

/** Height looked at and height of what is seen, in metres of the usual body. */
const VIEWS: Record<View, readonly [at: number, span: number]> = {
  // The buttons lie beneath the feet.
  whole: [0.8, 2.42],
  head: [1.62, 0.62],
  chest: [1.3, 1.16],
  legs: [0.42, 1.32],
};
const ANGLE = 24;
/** Small pictures come closer than the stage. */
const CLOSER = 0.82;
/** The turn in which a figure looks best. */
const FRONT = 0.35;
/** Radians a second while nobody turns it. */
const TURNS = 0.35;

type Person = Awaited<ReturnType<typeof makeMesh>>;

interface Mover {
  mixer: AnimationMixer;
  wave?: AnimationAction;
}

export interface Portrait {
  recipe: Recipe;
  view: View;
  canvas: HTMLCanvasElement;
}

/** The turning figure in good light, and small pictures of what it would look like. */
export class Stage {
  readonly canvas: HTMLCanvasElement;
  private readonly renderer = new WebGLRenderer({ antialias: true, alpha: true });
  private readonly scene = new Scene();
  private readonly person = new Group();
  private readonly camera = new PerspectiveCamera(ANGLE, 1, 0.1, 30);
  private readonly thumb = new PerspectiveCamera(ANGLE, 1, 0.1, 30);
  private mesh?: Person;
  private mover?: Mover;
  /** By the skeleton's first bone: each body has its own. */
  private readonly movers = new Map<Bone, Mover>();
  private clips: AnimationClip[] = [];
  private view: View = 'whole';
  private readonly seen = { at: VIEWS.whole[0], span: VIEWS.whole[1] };
  private turn = FRONT;
  private held = false;
  /** Whoever changes something sees it from the front first. */
  private facing = true;
  private rest = 0;
  private last = 0;
  private wanted = 0;
  private portraits: Portrait[] = [];
  private busy = false;

  constructor(private readonly place: HTMLElement) {
    const { renderer, scene } = this;
    this.canvas = renderer.domElement;
    // Asking for faults would wait for the shaders.
    renderer.debug.checkShaderErrors = false;
    renderer.toneMapping = NeutralToneMapping;
    renderer.setPixelRatio(Math.min(2, devicePixelRatio));
    renderer.autoClear = false;
    place.append(this.canvas);
    scene.add(new HemisphereLight('#ffffff', '#cbbfb8', 2), new AmbientLight('#ffffff', 0.35));
    const sun = new DirectionalLight('#fff6ea', 2);
    sun.position.set(1.6, 3.4, 2.8);
    const rim = new DirectionalLight('#cfe0ff', 1.3);
    rim.position.set(-2.4, 2.2, -2.4);
    scene.add(sun, rim, this.person, groundShadow());
    this.person.add(makeNobody());
    renderer.compile(scene, this.camera);
    this.followPointer();
    new ResizeObserver(() => this.resize()).observe(place);
  }

  setClips(clips: AnimationClip[]): void {
    this.clips = clips;
  }

  /** Shows somebody; of several at once the last one counts. */
  async show(recipe: Recipe): Promise<void> {
    const turn = (this.wanted += 1);
    const mesh = await makeMesh(recipe);
    if (turn !== this.wanted) return disposeMesh(mesh);
    if (this.mesh) disposeMesh(this.mesh);
    this.mesh = mesh;
    this.mover = this.put(mesh, sizeOf(recipe));
    this.facing = true;
    this.rest = 0;
    this.renderer.setAnimationLoop((time) => this.draw(time));
  }

  look(view: View): void {
    this.view = view;
  }

  wave(): void {
    this.mover?.wave?.reset().play();
  }

  /** Small pictures, made between the frames. Those of an earlier call that aren't made yet are dropped. */
  photograph(portraits: Portrait[]): void {
    this.portraits = portraits;
    // The figure itself comes first.
    if (this.mesh && !this.busy) void this.develop();
  }

  /** Puts somebody on the stage, and what moves them. */
  private put(mesh: Person, size: number): Mover {
    const hips = mesh.skeleton.bones[0]!;
    this.person.clear();
    this.person.add(hips, mesh);
    this.person.scale.setScalar(size);
    const mover = this.movers.get(hips) ?? makeMover(hips, this.clips);
    this.movers.set(hips, mover);
    mover.mixer.update(0);
    return mover;
  }

  private async develop(): Promise<void> {
    this.busy = true;
    try {
      while (this.portraits.length && this.isSeen) await this.developNext(this.portraits[0]!);
    } finally {
      this.busy = false;
    }
  }

  private async developNext(next: Portrait): Promise<void> {
    const mesh = await makeMesh(next.recipe);
    await new Promise(requestAnimationFrame);
    // Others may have been asked for meanwhile, or the page around this one may have put it away.
    if (this.portraits[0] === next && this.isSeen) {
      this.shoot(mesh, next);
      this.portraits.shift();
    }
    disposeMesh(mesh);
  }

  /** Drawn into a corner of the stage and copied from there, before the stage itself is drawn again. */
  private shoot(mesh: Person, { recipe, view, canvas }: Portrait): void {
    const { renderer, scene, person, thumb } = this;
    const [at, span] = VIEWS[view];
    const size = sizeOf(recipe);
    const before = { children: [...person.children], turn: person.rotation.y, scale: person.scale.x };
    this.put(mesh, size);
    person.rotation.y = FRONT;
    aim(thumb, at * size, span * size * CLOSER, 1);
    const { width, height } = canvas;
    const ratio = renderer.getPixelRatio();
    renderer.setViewport(0, 0, width / ratio, height / ratio);
    renderer.clear();
    renderer.render(scene, thumb);
    const context = canvas.getContext('2d')!;
    context.clearRect(0, 0, width, height);
    context.drawImage(this.canvas, 0, this.canvas.height - height, width, height, 0, 0, width, height);
    person.clear();
    person.add(...before.children);
    person.rotation.y = before.turn;
    person.scale.setScalar(before.scale);
    this.resetViewport();
    this.paint(0);
  }

  private resetViewport(): void {
    this.renderer.setViewport(0, 0, this.place.clientWidth, this.place.clientHeight);
  }

  private resize(): void {
    const { clientWidth: width, clientHeight: height } = this.place;
    this.renderer.setSize(width, height);
    this.resetViewport();
    this.camera.aspect = width / Math.max(1, height);
    if (this.mesh && !this.busy) void this.develop();
  }

  /** Large enough for the pictures that are made in its corner. */
  private get isSeen(): boolean {
    return Math.min(this.canvas.width, this.canvas.height) > 160;
  }

  private draw(time: number): void {
    if (!this.isSeen) return;
    const seconds = Math.min(0.1, (time - this.last) / 1000);
    this.last = time;
    if (this.held) this.rest = 0;
    else this.rest += seconds;
    if (this.facing || (this.view === 'head' && this.rest > 0.6))
      this.turn = MathUtils.damp(this.turn, nearest(this.turn, FRONT), 4, seconds);
    if (this.rest > 2 && this.view !== 'head') {
      this.facing = false;
      this.turn += TURNS * seconds;
    }
    this.blink(time);
    this.paint(seconds);
  }

  private paint(seconds: number): void {
    const { renderer, person, seen, camera } = this;
    const [at, span] = VIEWS[this.view];
    seen.at = MathUtils.damp(seen.at, at, 7, seconds);
    seen.span = MathUtils.damp(seen.span, span, 7, seconds);
    const size = person.scale.x;
    aim(camera, seen.at * size, seen.span * size, camera.aspect);
    person.rotation.y = this.turn;
    this.mover?.mixer.update(seconds);
    renderer.clear();
    renderer.render(this.scene, camera);
  }

  private blink(time: number): void {
    const { morphTargetInfluences: lids, morphTargetDictionary: names } = this.mesh ?? {};
    if (!lids || !names) return;
    const closed = Math.max(0, 1 - Math.abs((time % 3900) - 120) / 90);
    for (const name of ['eyeBlinkLeft', 'eyeBlinkRight']) lids[names[name]!] = closed;
  }

  private followPointer(): void {
    const { canvas } = this;
    let x = 0;
    canvas.addEventListener('pointerdown', (event) => {
      canvas.setPointerCapture(event.pointerId);
      this.held = true;
      this.facing = false;
      x = event.clientX;
    });
    canvas.addEventListener('pointermove', (event) => {
      if (!this.held) return;
      this.turn += (event.clientX - x) * 0.011;
      x = event.clientX;
    });
    for (const end of ['pointerup', 'pointercancel'] as const)
      canvas.addEventListener(end, () => (this.held = false));
  }
}

function makeMover(hips: Bone, clips: readonly AnimationClip[]): Mover {
  const mixer = new AnimationMixer(hips);
  const action = (name: string) => {
    const clip = clips.find((each) => each.name === name);
    return clip && mixer.clipAction(clip);
  };
  action('stop')?.play();
  return { mixer, wave: action('wave')?.setLoop(LoopOnce, 1) };
}

/** The same direction, by the shortest way from where it stands. */
const nearest = (from: number, to: number) => to + Math.round((from - to) / (2 * Math.PI)) * 2 * Math.PI;

function aim(camera: PerspectiveCamera, at: number, span: number, aspect: number): void {
  // Narrow screens need to step back, or shoulders are cut.
  const height = Math.max(span, (span * 0.52) / aspect);
  const distance = height / 2 / Math.tan(MathUtils.degToRad(ANGLE / 2));
  camera.aspect = aspect;
  camera.position.set(0, at + distance * 0.07, distance);
  camera.lookAt(0, at, 0);
  camera.updateProjectionMatrix();
}

function groundShadow(): Mesh {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = 128;
  const context = canvas.getContext('2d')!;
  const shade = context.createRadialGradient(64, 64, 6, 64, 64, 62);
  shade.addColorStop(0, 'rgba(28, 22, 50, 0.42)');
  shade.addColorStop(0.5, 'rgba(28, 22, 50, 0.14)');
  shade.addColorStop(1, 'rgba(28, 22, 50, 0)');
  context.fillStyle = shade;
  context.fillRect(0, 0, 128, 128);
  const material = new MeshBasicMaterial({
    map: new CanvasTexture(canvas),
    transparent: true,
    depthWrite: false,
  });
  const shadow = new Mesh(new PlaneGeometry(1.15, 1.15), material);
  shadow.rotation.x = -Math.PI / 2;
  return shadow;
}
