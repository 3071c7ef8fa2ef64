/*
 * Freezes a figure at one moment of a clip and puts it into a scene, ready to be drawn. A model
 * must be worn first, which gives the look. Each hold then sets clip, time and yaw, has the figure
 * strike that pose, writes it to the pose texture and hands its place there to the look's
 * costumes. Texture and costumes meet in one stage, which stays the same when the model changes.
 */
import { faceOf } from '../characters/crowd/skin-material';
import { Quaternion, type Scene } from 'three';
import { boneOf } from '../characters/body/bones';
import { Acting } from '../characters/body/acting';
import type { Motion } from '../characters/body/motion';
import type { Motions } from '../characters/body/motions';
import { Pose } from '../characters/body/pose';
import { Standing } from '../characters/body/standing';
import type { Stage } from '../characters/crowd/costume';
import { Figure } from '../characters/crowd/figure';
import { readLook, type Look } from '../characters/crowd/look';
import { PoseTexture } from '../characters/crowd/pose-texture';
import { loadGltf } from '../rooms/model-loader';

/**
 * Turns lie in one flat array, four numbers to a bone: bone 5 would begin at 20.
 */
const HEAD = boneOf('Head') * 4;
/** Seen from above, a raised head shows the face instead of the hair. */
const RAISED = new Quaternion(-Math.sin(0.113), 0, 0, Math.cos(0.113));

/** Holds one moment of a clip instead of playing it. */
class Held extends Acting {
  private motion: Motion;
  private time = 0;
  private raised = false;
  private readonly head = new Quaternion();

  constructor(private readonly known: Motions) {
    super(known);
    this.motion = known.stop;
  }

  hold(clip: string, time: number, raised: boolean): void {
    this.motion = this.known.find(clip) ?? this.known.stop;
    this.time = time;
    this.raised = raised;
  }

  override mix(pose: Pose): void {
    pose.clear();
    pose.add(this.motion, this.time, 1);
    if (!this.raised) return;
    // Multiplied from the right, the tilt of 0.226 radians, about 13 degrees, goes about the
    // head's own x axis, whatever turn the clip gave it.
    this.head.fromArray(pose.turns, HEAD).normalize().multiply(RAISED).toArray(pose.turns, HEAD);
  }
}

/** A figure of the world that stands still to be photographed. */
export class StillFigure {
  private readonly poses = new PoseTexture();
  private readonly stage: Stage = { poses: { value: null }, costumes: new Set() };
  private readonly pose = new Pose();
  private readonly standing = new Standing();
  private readonly acting: Held;
  private readonly figure: Figure;
  private look?: Look;

  constructor(
    motions: Motions,
    private readonly scene: Scene,
  ) {
    this.acting = new Held(motions);
    this.figure = new Figure(motions, this.acting);
  }

  /** Another model takes the place of the one before it; one that can't be read leaves it. */
  async wear(address: string): Promise<void> {
    const { scene } = await loadGltf(address);
    // Copied before readLook gets the stage, so that just the earlier costumes are disposed of
    // below.
    const before = [...this.stage.costumes];
    this.look = readLook(scene, this.stage);
    for (const costume of before) costume.dispose();
  }

  hold(clip: string, time: number, yaw: number, raised = false): void {
    const { figure, look, poses, stage } = this;
    // Until a model is worn there is nothing to pose, and the scene stays as it was.
    if (!look) return;
    this.acting.hold(clip, time, raised);
    figure.stance.yaw = yaw;
    figure.strike(look, this.pose, this.standing);
    poses.begin();
    const place = poses.push(figure.skin);
    // The whole stage is begun and finished, but only costumes of the present look get an entry in
    // between.
    for (const costume of stage.costumes) costume.begin();
    for (const costume of look.costumes) costume.push(place, 1, 1, faceOf(0, 0));
    for (const costume of stage.costumes) costume.finish(this.scene);
    poses.finish();
    stage.poses.value = poses.texture;
  }

  get headHeight(): number {
    return this.figure.headHeight ?? 1.5;
  }
}
