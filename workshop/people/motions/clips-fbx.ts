/*
 * Writes one sampled clip, with its skeleton, as the text of an FBX file. A single pass over the
 * bones fills three lists: the bones at rest, their animation curves, and the links that tie
 * objects together by number. The rest pose goes into `PreRotation`, so the curves hold only the
 * turn away from it. `render` finally makes text of the nested blocks.
 */
import { Euler, Quaternion, Vector3 } from 'three';
import { Bone, makeSkeleton, Skeleton } from '../rig/skeleton';
import { Sampled } from './clips';

/** Clips as text FBX, in centimetres, with the bone names that motion libraries use. */

const PREFIX = 'mixamorig';
const CLIP = 'mixamo.com';
/**
 * FBX counts time in whole ticks, this many to a second; half a second is 23093079000.
 */
const TICKS = 46186158000;
const DEGREES = 180 / Math.PI;
/** Numbers of the objects of each kind begin here. */
const ID = { stack: 10, layer: 11, bone: 1000, node: 2000, curve: 3000 } as const;

/**
 * Three decimals: 12.34567 becomes 12.346.
 */
const number = (v: number) => String(Math.round(v * 1000) / 1000 + 0);
const property = (name: string, type: string, ...values: (string | number)[]) =>
  `P: "${name}", "${type}", "", "A",${values.join(',')}`;

/** Indented blocks: one tab a level, as readers of the text form expect. */
type Block = string | { head: string; body: Block[] };

const render = (blocks: readonly Block[], level = 0): string =>
  blocks
    .map((block) => {
      const tabs = '\t'.repeat(level);
      if (typeof block === 'string') return `${tabs}${block}\n`;
      // The body's text ends with a line break, or is empty, so the closing brace always stands on
      // a line of its own.
      return `${tabs}${block.head} {\n${render(block.body, level + 1)}${tabs}}\n`;
    })
    .join('');

/**
 * The order `ZYX` of three.js turns about x first, then y, then z, which is what FBX calls XYZ,
 * its default.
 */
const angles = (q: Quaternion) => {
  const e = new Euler().setFromQuaternion(q, 'ZYX');
  return new Vector3(e.x, e.y, e.z).multiplyScalar(DEGREES);
};

/**
 * Brings a bone from the space of the whole figure into that of its parent, and from metres to
 * centimetres. A root finds no parent at its negative index and is measured from the origin,
 * unturned.
 */
function atRest(skeleton: Skeleton, bone: Bone) {
  const parent = skeleton[bone.parent];
  const back = parent?.turn.clone().invert() ?? new Quaternion();
  return {
    turn: back.clone().multiply(bone.turn),
    place: bone.head
      .clone()
      .sub(parent?.head ?? new Vector3())
      .applyQuaternion(back)
      .multiplyScalar(100),
  };
}

/** Angles without leaps: of the equal ways to write a turn, the one nearest to the last frame. */
function unrolled(turns: readonly Quaternion[]): Vector3[] {
  // Shifts an angle by whole turns towards the last one: -170 after 175 becomes 190, a step of 15
  // instead of 345.
  const near = (value: number, last: number) => value - 360 * Math.round((value - last) / 360);
  const all: Vector3[] = [];
  for (const turn of turns) {
    const last = all.at(-1) ?? new Vector3();
    const plain = angles(turn);
    // The second set of angles for the same turn; near a y of 90 degrees it is often the closer
    // one.
    const other = new Vector3(plain.x + 180, 180 - plain.y, plain.z + 180);
    const options = [plain, other].map(
      (v) => new Vector3(near(v.x, last.x), near(v.y, last.y), near(v.z, last.z)),
    );
    // The small allowance settles ties for the plain angles, so that rounding noise cannot make
    // the choice flip between frames.
    all.push(options[0]!.distanceTo(last) <= options[1]!.distanceTo(last) + 1e-6 ? options[0]! : options[1]!);
  }
  return all;
}

export function writeFbx(clip: Sampled): string {
  const skeleton = makeSkeleton();
  // The clip needs at least one time, and as many frames as times: the key count below is taken
  // from the frames, the list of key times from `times`.
  const end = Math.round(clip.times.at(-1)! * TICKS);
  const keyTimes = clip.times.map((t) => Math.round(t * TICKS)).join(',');
  const models: Block[] = [];
  const motion: Block[] = [];
  const links: string[] = [`C: "OO",${ID.layer},${ID.stack}`];
  let nodes = 0;
  let curves = 0;

  const animate = (bone: Bone, kind: 'T' | 'R', values: readonly Vector3[]) => {
    const node = ID.node + nodes++;
    const [name, channel] = kind === 'T' ? ['T', 'Lcl Translation'] : ['R', 'Lcl Rotation'];
    motion.push({
      head: `AnimationCurveNode: ${node}, "AnimCurveNode::${name}", ""`,
      body: [{ head: 'Properties70: ', body: [] }],
    });
    // `OO` ties an object to its parent, `OP` to a named property of it. The node hangs on the
    // layer and drives one channel of its bone.
    links.push(`C: "OO",${node},${ID.layer}`, `C: "OP",${node},${ID.bone + bone.index}, "${channel}"`);
    for (const axis of ['x', 'y', 'z'] as const) {
      const curve = ID.curve + curves++;
      const keys = (label: string, list: string): Block => ({
        head: `${label}: *${values.length}`,
        body: [`a: ${list}`],
      });
      motion.push({
        head: `AnimationCurve: ${curve}, "AnimCurve::", ""`,
        body: [
          'Default: 0',
          'KeyVer: 4008',
          keys('KeyTime', keyTimes),
          keys('KeyValueFloat', values.map((v) => number(v[axis])).join(',')),
        ],
      });
      links.push(`C: "OP",${curve},${node}, "d|${axis.toUpperCase()}"`);
    }
  };

  for (const bone of skeleton) {
    const { turn, place } = atRest(skeleton, bone);
    models.push({
      head: `Model: ${ID.bone + bone.index}, "Model::${PREFIX}${bone.name}", "LimbNode"`,
      body: [
        'Version: 232',
        {
          head: 'Properties70: ',
          body: [
            property('PreRotation', 'Vector3D', ...angles(turn).toArray().map(number)),
            property('RotationActive', 'bool', 1),
            property('Lcl Translation', 'Lcl Translation', ...place.toArray().map(number)),
            property('Lcl Rotation', 'Lcl Rotation', 0, 0, 0),
            property('Lcl Scaling', 'Lcl Scaling', 1, 1, 1),
          ],
        },
      ],
    });
    // Number 0 is the root of the FBX scene, where a bone without a parent is hung.
    links.push(`C: "OO",${ID.bone + bone.index},${bone.parent < 0 ? 0 : ID.bone + bone.parent}`);
    // A reader applies `PreRotation` and then the animated turn, so the rest has to be taken off
    // from the left. A frame equal to the rest pose gives angles of 0.
    const back = turn.clone().invert();
    animate(
      bone,
      'R',
      unrolled(clip.frames.map((frame) => back.clone().multiply(frame.turns.get(bone.name)!))),
    );
    // Only the root travels; other bones keep the offset written with their model.
    if (bone.parent < 0)
      animate(
        bone,
        'T',
        clip.frames.map((frame) => frame.hips.clone().multiplyScalar(100)),
      );
  }

  const span = ['LocalStart', 'LocalStop', 'ReferenceStart', 'ReferenceStop'].map(
    (name) => `P: "${name}", "KTime", "Time", "",${name.endsWith('Stop') ? end : 0}`,
  );
  // A unit scale of 1 means centimetres, in keeping with the factor of 100 on all places.
  return `; FBX 7.4.0 project file\n${render([
    { head: 'FBXHeaderExtension: ', body: ['FBXHeaderVersion: 1003', 'FBXVersion: 7400'] },
    {
      head: 'GlobalSettings: ',
      body: [
        'Version: 1000',
        {
          head: 'Properties70: ',
          body: [
            'P: "UpAxis", "int", "Integer", "",1',
            'P: "FrontAxis", "int", "Integer", "",2',
            'P: "CoordAxis", "int", "Integer", "",0',
            'P: "UnitScaleFactor", "double", "Number", "",1',
          ],
        },
      ],
    },
    {
      head: 'Objects: ',
      body: [
        ...models,
        {
          head: `AnimationStack: ${ID.stack}, "AnimStack::${CLIP}", ""`,
          body: [{ head: 'Properties70: ', body: span }],
        },
        { head: `AnimationLayer: ${ID.layer}, "AnimLayer::BaseLayer", ""`, body: [] },
        ...motion,
      ],
    },
    { head: 'Connections: ', body: links },
  ])}`;
}
