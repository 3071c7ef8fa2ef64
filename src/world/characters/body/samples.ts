import { BONES, boneOf } from './bones';
import type { Motion } from './motion';
import { momentOf, Pose } from './pose';
import type { Rig } from './rig';
import { Standing, type Stance } from './standing';

const NECK = boneOf('Neck');
const HEAD = boneOf('Head');
const ORIGIN: Stance = { x: 0, y: 0, z: 0, yaw: 0, gaze: 0 };
/** People come in all sizes, but mostly with the same bones. Further kinds of skeletons would fill the memory. */
const MOST_FORMS = 8;
/** Parts of the hips' height that two skeletons of one form may differ by. */
const ALIKE = 1e-3;

/** What turns together: the body, the neck with what is on it, and the head. */
const BODY_PART = 0;
const NECK_PART = 1;
const HEAD_PART = 2;

/** Everybody whose skeletons differ in nothing but their size. */
interface Form {
  readonly rig: Rig;
  /** Which part each handle of the skin, and each joint, turns with. */
  readonly handles: Uint8Array;
  readonly joints: Uint8Array;
  /** For each picture of a motion the skin's matrices and then the joints' places. */
  readonly pictures: Map<Motion, Float32Array[]>;
}

/** A moment between two pictures, and how large and how high over the world's floor it is seen. */
interface Moment {
  from: Float32Array;
  to: Float32Array;
  part: number;
  size: number;
  height: number;
}

/**
 * Motions worked out once: whoever does nothing but play one is looked up here, between two of its pictures. What
 * comes out is what `Standing` makes of the same motion.
 */
export class Samples {
  private readonly forms: Form[] = [];
  private readonly known = new WeakMap<Rig, Form | null>();
  private readonly pose = new Pose();
  private readonly standing = new Standing();
  /** For each part cosine and sine of its turn, and the way that comes on top of it. */
  private readonly turns = new Float64Array(12);
  private readonly moment: Moment = {
    from: new Float32Array(0),
    to: new Float32Array(0),
    part: 0,
    size: 1,
    height: 0,
  };

  /** Writes the skin and the joints of somebody who is `time` seconds into a motion. False where it can't. */
  read(
    rig: Rig,
    motion: Motion,
    time: number,
    stance: Stance,
    lift: number,
    skin: Float32Array,
    joints: Float32Array,
  ): boolean {
    const form = stance.lean ? undefined : this.formOf(rig);
    if (!form) return false;
    const { moment } = this;
    const size = rig.hipsHeight / form.rig.hipsHeight;
    const at = momentOf(motion, time);
    const step = Math.floor(at);
    moment.from = this.picture(form, motion, step, lift / size);
    moment.to = this.picture(form, motion, step + 1, lift / size);
    moment.part = at - step;
    moment.size = size;
    moment.height = stance.z;
    this.face(moment.from, form.handles.length * 12, size, stance);
    this.writeSkin(form, skin);
    this.writeJoints(form, joints);
    return true;
  }

  /** Where each part looks. Neck and head turn about their own joints. */
  private face(picture: Float32Array, joints: number, size: number, { x, y, yaw, gaze }: Stance): void {
    this.turn(BODY_PART, yaw, x, y);
    this.turnOn(BODY_PART, NECK_PART, yaw + gaze * 0.4, picture, joints + NECK * 3, size);
    this.turnOn(NECK_PART, HEAD_PART, yaw + gaze, picture, joints + HEAD * 3, size);
  }

  private turnOn(
    below: number,
    part: number,
    yaw: number,
    picture: Float32Array,
    joint: number,
    size: number,
  ): void {
    const { turns } = this;
    const [x, y] = [picture[joint]! * size, picture[joint + 1]! * size];
    const b = below * 4;
    this.turn(part, yaw, 0, 0);
    const p = part * 4;
    turns[p + 2] = turns[b]! * x - turns[b + 1]! * y + turns[b + 2]! - (turns[p]! * x - turns[p + 1]! * y);
    turns[p + 3] = turns[b + 1]! * x + turns[b]! * y + turns[b + 3]! - (turns[p + 1]! * x + turns[p]! * y);
  }

  private turn(part: number, yaw: number, x: number, y: number): void {
    const { turns } = this;
    turns[part * 4] = Math.cos(yaw);
    turns[part * 4 + 1] = Math.sin(yaw);
    turns[part * 4 + 2] = x;
    turns[part * 4 + 3] = y;
  }

  private writeSkin({ handles }: Form, out: Float32Array): void {
    const { turns } = this;
    const { from, to, part, size, height } = this.moment;
    for (let handle = 0; handle < handles.length; handle += 1) {
      const turn = handles[handle]! * 4;
      const cos = turns[turn]!;
      const sin = turns[turn + 1]!;
      const first = handle * 12;
      // Three columns turn, the fourth is the way.
      for (let i = first; i < first + 4; i += 1) {
        const x = from[i]! + (to[i]! - from[i]!) * part;
        const y = from[i + 4]! + (to[i + 4]! - from[i + 4]!) * part;
        out[i] = cos * x - sin * y;
        out[i + 4] = sin * x + cos * y;
        out[i + 8] = from[i + 8]! + (to[i + 8]! - from[i + 8]!) * part;
      }
      out[first + 3] = out[first + 3]! * size + turns[turn + 2]!;
      out[first + 7] = out[first + 7]! * size + turns[turn + 3]!;
      out[first + 11] = out[first + 11]! * size + height;
    }
  }

  private writeJoints({ handles, joints }: Form, out: Float32Array): void {
    const { turns } = this;
    const { from, to, part, size, height } = this.moment;
    for (let joint = 0, i = handles.length * 12; joint < joints.length; joint += 1, i += 3) {
      const turn = joints[joint]! * 4;
      const x = (from[i]! + (to[i]! - from[i]!) * part) * size;
      const y = (from[i + 1]! + (to[i + 1]! - from[i + 1]!) * part) * size;
      out[joint * 3] = turns[turn]! * x - turns[turn + 1]! * y + turns[turn + 2]!;
      out[joint * 3 + 1] = turns[turn + 1]! * x + turns[turn]! * y + turns[turn + 3]!;
      out[joint * 3 + 2] = (from[i + 2]! + (to[i + 2]! - from[i + 2]!) * part) * size + height;
    }
  }

  /** Each is worked out when somebody first comes by it. */
  private picture({ rig, pictures }: Form, motion: Motion, step: number, lift: number): Float32Array {
    let all = pictures.get(motion);
    if (!all) pictures.set(motion, (all = []));
    return (all[step] ??= this.make(rig, motion, step, lift));
  }

  private make(rig: Rig, motion: Motion, step: number, lift: number): Float32Array {
    const { pose, standing } = this;
    const numbers = rig.handles.length * 12;
    const made = new Float32Array(numbers + BONES.length * 3);
    pose.clear();
    // The last picture isn't quite the first: just before the end.
    pose.add(motion, Math.min(step / motion.steps, 1 - 1e-7) * motion.duration, 1);
    standing.take(rig, pose, ORIGIN, lift);
    standing.writeSkin(rig, made);
    standing.writeJoints(rig, made.subarray(numbers));
    return made;
  }

  private formOf(rig: Rig): Form | undefined {
    let form = this.known.get(rig);
    if (form === undefined) {
      form = this.forms.find((one) => areAlike(one.rig, rig)) ?? this.add(rig);
      this.known.set(rig, form);
    }
    return form ?? undefined;
  }

  private add(rig: Rig): Form | null {
    if (this.forms.length === MOST_FORMS) return null;
    const partOf = (node: number): number => {
      if (node < 0) return BODY_PART;
      const joint = rig.joints[node]!;
      return joint === HEAD ? HEAD_PART : joint === NECK ? NECK_PART : partOf(rig.parents[node]!);
    };
    const form = {
      rig,
      handles: Uint8Array.from(rig.handles, partOf),
      joints: Uint8Array.from(rig.nodes, partOf),
      pictures: new Map<Motion, Float32Array[]>(),
    };
    this.forms.push(form);
    return form;
  }
}

function areAlike(a: Rig, b: Rig): boolean {
  const isSame = (x: ArrayLike<number>, y: ArrayLike<number>, differ: (i: number) => number) => {
    for (let i = 0; i < x.length; i += 1) if (!(differ(i) <= ALIKE)) return false;
    return x.length === y.length;
  };
  const same = (key: 'parents' | 'joints' | 'handles' | 'turns') =>
    isSame(a[key], b[key], (i) => Math.abs(a[key][i]! - b[key][i]!));
  const scaled = (x: number, y: number) => Math.abs(x / a.hipsHeight - y / b.hipsHeight);
  return (
    same('parents') &&
    same('joints') &&
    same('handles') &&
    same('turns') &&
    isSame(a.places, b.places, (i) => scaled(a.places[i]!, b.places[i]!)) &&
    // Every fourth number is a way, the others turn.
    isSame(a.unbind, b.unbind, (i) =>
      i % 4 === 3 ? scaled(a.unbind[i]!, b.unbind[i]!) : Math.abs(a.unbind[i]! - b.unbind[i]!),
    )
  );
}
