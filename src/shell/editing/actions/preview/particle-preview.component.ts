/*
 * Plays a particle system on a flat canvas, seen from the side. Each change of the settings starts
 * a new `ParticleFlow`, and a loop of animation frames moves it on and paints it. The loop and the
 * settings meet only in the fields `flow`, `system` and `picture`: `light` fills them, `paint` and
 * `stamp` read them.
 */
import {
  Component,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  input,
  NgZone,
  viewChild,
} from '@angular/core';
import { readParam, type ParamOf } from '../../../../model/actions';
import type { Values } from '../../../../model/actions/fields/field';
import { ParticleFlow, type Particle } from '../../../../model/particle-flow';
import { safeUrl } from '../../../../model/safe-url';
import { TintedPicture } from './tinted';

const WIDTH = 640;
const HEIGHT = 320;
/**
 * In seconds. Frames pause while a page is hidden; without this limit the first one afterwards
 * would push the particles through the whole gap at once.
 */
const LONGEST_STEP = 0.05;
/** Lived through before the first picture, so that nobody waits for the fire to catch. */
const HEAD_START = 2;

/**
 * Blendings that aren't named here are painted as 'source-over'.
 */
const BLENDINGS: Record<string, GlobalCompositeOperation> = {
  additive: 'lighter',
  multiply: 'multiply',
  subtractive: 'difference',
};

/** The particles as they will be, while their settings are changed. */
@Component({
  selector: 'particle-preview',
  template: `<canvas #canvas width="${WIDTH}" height="${HEIGHT}" aria-hidden="true"></canvas>`,
  styles: `
    canvas {
      display: block;
      width: 100%;
      border-radius: var(--radius);
      background: linear-gradient(#121b35, #2c3a5c);
    }
  `,
})
export class ParticlePreviewComponent {
  readonly param = input.required<Values>();
  private readonly canvas = viewChild.required<ElementRef<HTMLCanvasElement>>('canvas');
  private flow?: ParticleFlow;
  private system?: ParamOf<'particles'>;
  private picture?: TintedPicture;
  /**
   * The picture's address joined with its tiles, such as '/fire.png2,2', to tell whether the
   * picture must be loaded anew.
   */
  private address = '';

  constructor() {
    let frame = 0;
    let before = performance.now();
    const draw = (now: number) => {
      // The first frames may come before any settings are read, when there is no flow yet. The
      // clock is in milliseconds, the flow in seconds.
      this.flow?.step(Math.min(LONGEST_STEP, (now - before) / 1000));
      before = now;
      this.paint();
      frame = requestAnimationFrame(draw);
    };
    // Sixty pictures a second are no reason to check every view.
    inject(NgZone).runOutsideAngular(() => (frame = requestAnimationFrame(draw)));
    // `frame` holds the latest request, so this ends the loop; otherwise it would go on painting
    // for a component that is gone.
    inject(DestroyRef).onDestroy(() => cancelAnimationFrame(frame));
    effect(() => this.light(readParam('particles', this.param())));
  }

  private light(system: ParamOf<'particles'>): void {
    const { texture, textureTiles } = system.renderer;
    const address = safeUrl(/^assets\//.test(texture) ? `/${texture}` : texture) ?? '';
    // Most changes leave the picture alone. Keeping it then saves loading it and tinting its
    // shades again, and the preview doesn't go blank meanwhile.
    if (address + textureTiles !== this.address) {
      this.address = address + textureTiles;
      this.picture = new TintedPicture(address, textureTiles);
    }
    this.system = system;
    this.flow = new ParticleFlow(system);
    for (let time = 0; time < HEAD_START; time += LONGEST_STEP) this.flow.step(LONGEST_STEP);
  }

  private paint(): void {
    const context = this.canvas().nativeElement.getContext('2d');
    const { flow, system } = this;
    if (!context || !flow || !system) return;
    // The last stamp left its turn and shift behind; without this reset only a tilted part of the
    // canvas would be cleared.
    context.setTransform(1, 0, 0, 1, 0, 0);
    context.clearRect(0, 0, WIDTH, HEIGHT);
    const { metre, ground } = frameOf(system);
    context.globalCompositeOperation = BLENDINGS[system.renderer.blending] ?? 'source-over';
    for (const particle of flow.particles) this.stamp(context, flow, particle, metre, ground);
  }

  private stamp(
    context: CanvasRenderingContext2D,
    flow: ParticleFlow,
    particle: Particle,
    metre: number,
    ground: number,
  ): void {
    const { size, opacity, colour } = flow.look(particle);
    const shade = this.picture?.in(colour, particle.seed);
    // There is no shade until the picture has loaded, so nothing is stamped before that.
    if (!shade || opacity <= 0 || size <= 0) return;
    const half = (size * metre) / 2;
    const [cos, sin] = [Math.cos(particle.turn), Math.sin(particle.turn)];
    // Puts the origin on the particle's middle and turns around it. Height is subtracted because
    // the canvas counts downwards. At 64 pixels a metre, a size of 0.5 gives a square of 32
    // pixels.
    context.setTransform(cos, sin, -sin, cos, WIDTH / 2 + particle.x * metre, ground - particle.z * metre);
    context.globalAlpha = opacity;
    context.drawImage(shade, -half, -half, 2 * half, 2 * half);
  }
}

/** Pixels in a metre, and where the particles come from, so that nearly all of their way can be seen. */
function frameOf({ startSpeed, startLifetime, startSize, gravity, shape }: ParamOf<'particles'>) {
  // With speed 4, gravity 2, a life of 3, size 1 and a cone radius of 1 outside those shapes, the
  // top is 4, reached after 2 seconds. Highest is 4.5 and lowest -0.5, so a metre has 320 / 5 = 64
  // pixels. The ground lies at (320 + 4 * 64) / 2 = 288, which puts the highest point at 0 and the
  // lowest at 320.
  const life = (startLifetime.min + startLifetime.max) / 2;
  const rise = (time: number) => startSpeed.max * time - (gravity * time * time) / 2;
  // With gravity the top is where the speed is used up, unless life ends sooner. Without it, or
  // with a pull upwards, the end of life is the highest point.
  const top = gravity > 0 ? rise(Math.min(life, startSpeed.max / gravity)) : rise(life);
  // Out of a ball or a box they come at every height.
  const reach = /^(SPHERE|HEMISPHERE|BOX)$/.test(shape.shape) ? shape.cone.radius : 0;
  const highest = Math.max(0, top, reach) + startSize.max / 2;
  const lowest = Math.min(0, rise(life)) - startSize.max / 2;
  const metre = Math.min(
    HEIGHT / Math.max(1, highest - lowest),
    WIDTH / Math.max(1, 2 * shape.cone.radius + 1),
  );
  return { metre, ground: (HEIGHT + (highest + lowest) * metre) / 2 };
}
