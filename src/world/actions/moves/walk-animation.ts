/*
 * Sends things along key frames, or has them follow the user. A journey is kept for each thing and
 * shared by the click and the near action, so one takes over where the other left it. Travelling
 * moves the journey's time with each engine step and poses the thing from its course; halting
 * stops that, brings the time back into range and settles the thing in its record. Following uses
 * no journey and settles nothing.
 */
import type { ParamOf } from '../../../model/actions';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';
import { ItemEntity } from '../../items/item-entity';
import { complainOf } from '../complain';
import { defineNear, defineAction } from '../registry';
import { playModel, roomClips } from './clip';
import { Course } from './course';
import { pose, poseOf, settle } from './pose';

type Way = ParamOf<'walkAnimation'>;

/** So near a follower comes, in metres or tiles, and so fast it is. */
const BESIDE = 1.3;
const PACE = 1.6;

/** Under way, or at the end of its way. */
interface Journey {
  /**
   * Fixed when the journey is made, so later moves of the thing don't shift its beginning.
   */
  course: Course;
  /** Seconds into the course. */
  time: number;
  /**
   * Read anew at each step, so changing it turns a thing round in the middle of its way without a
   * new start.
   */
  direction: 1 | -1;
  /**
   * Set only while it is under way, and so also the sign that it is.
   */
  end?: End;
}

/**
 * Held weakly, so a journey doesn't keep a thing in memory once it is gone.
 */
const journeys = new WeakMap<ItemEntity, Journey>();

// A click sends it off; the next one sends it back.
defineAction('walkAnimation', (param, { client, target, told }) => {
  if (!(target instanceof ItemEntity)) return;
  const journey = journeyOf(client, target, param);
  if (!journey) return;
  if (told === 'past') {
    // Nobody saw the way itself, so it jumps to the other end: from 0 to the last second, from
    // anywhere later back to 0.
    journey.time = journey.time > 0 ? 0 : journey.course.seconds;
    return halt(target, journey);
  }
  if (journey.time > 0 && !journey.course.isRound) journey.direction = journey.direction > 0 ? -1 : 1;
  else if (!journey.end) journey.time = 0;
  travel(client, target, journey, param);
});

// It sets off when somebody comes, and goes home when they go. Who has a round to make goes on making it.
defineNear('walkAnimation', (param, client, target) => {
  if (!(target instanceof ItemEntity)) return { enter: () => undefined, leave: () => undefined };
  let stop: End | undefined;
  return {
    enter() {
      // Following leaves before any journey is looked up, so it works without key frames.
      if (param.follow) return void (stop = follow(client, target));
      const journey = journeyOf(client, target, param);
      if (!journey) return;
      journey.direction = 1;
      travel(client, target, journey, param, true);
    },
    leave() {
      stop?.();
      stop = undefined;
      const journey = journeys.get(target);
      if (!journey || target.destroyed) return;
      // A round is stopped and settled wherever it has got to; the next visit goes on from there.
      if (journey.course.isRound) return halt(target, journey);
      journey.direction = -1;
      // If it is still on its way out, this call starts nothing new, and the changed direction
      // alone brings it home.
      travel(client, target, journey, param);
    },
  };
});

/** The same until it has been elsewhere: its way begins where it stood first. */
function journeyOf(client: Client, thing: ItemEntity, way: Way): Journey | undefined {
  const known = journeys.get(thing);
  if (known) return known;
  if (!way.keyFrames.length) return void complainOf('walkAnimation', thing, 'it has no way to go.');
  const journey: Journey = { course: courseOf(client, thing, way), time: 0, direction: 1 };
  journeys.set(thing, journey);
  return journey;
}

/** From where it stands now along its key frames. */
export function courseOf(client: Client, thing: ItemEntity, { keyFrames }: Pick<Way, 'keyFrames'>): Course {
  // The numbers of a frame go into the pose as they are; where the thing stands now is not added
  // to them.
  const stops = keyFrames.map(({ time, ease, ...frame }) => ({
    time,
    ease,
    pose: {
      place: { x: frame.dx, y: frame.dy, z: frame.dz },
      turn: { x: frame.rx, y: frame.ry, z: frame.rz },
      size: { x: frame.sx, y: frame.sy, z: frame.sz },
    },
  }));
  return new Course(poseOf(client, thing), stops);
}

function travel(client: Client, thing: ItemEntity, journey: Journey, param: Way, forEver = false): void {
  // One listener for each journey: a second would move its time twice in every step.
  if (journey.end) return;
  const { course } = journey;
  const { engine } = client;
  let stopModel: End | undefined;
  // The first frame that names a movement provides it for the whole way.
  const movement = param.keyFrames.find(({ animation }) => animation)?.animation;
  if (movement && !client.flat)
    roomClips(client, movement).then(
      (clips) => {
        if (journey.end) stopModel = playModel(client, thing, { clips });
      },
      (fault: Error) => complainOf('walkAnimation', thing, fault.message),
    );
  const stepped = engine.on('stepped', (delta) => {
    journey.time += (journey.direction * delta) / 1000;
    // In a round of 10 seconds, 10.1 becomes 0.1. Without this, the check beneath would halt it
    // after one lap.
    if (forEver && course.isRound && course.seconds > 0) journey.time %= course.seconds;
    pose(client, thing, course.at(journey.time));
    // Posed first, then halted: the course gives its first or last pose for times outside, so
    // overshooting doesn't show.
    if (journey.time < 0 || journey.time > course.seconds) halt(thing, journey);
  });
  const end = () => {
    engine.off(stepped);
    stopModel?.();
    journey.end = undefined;
  };
  journey.end = end;
  thing.keep(end);
}

function halt(thing: ItemEntity, journey: Journey): void {
  const { course } = journey;
  journey.end?.();
  // Takes off the overshoot, such as 10.02 in a course of 10, so the way back starts from the very
  // end.
  journey.time = Math.min(course.seconds, Math.max(0, journey.time));
  if (!thing.destroyed) settle(thing, course.at(journey.time));
}

/** Comes along with the user. */
function follow(client: Client, thing: ItemEntity): End {
  const { engine, pose: user } = client;
  const stepped = engine.on('stepped', (delta) => {
    const now = poseOf(client, thing);
    const [dx, dy] = [user.at.x - now.place.x, user.at.y - now.place.y];
    const far = Math.hypot(dx, dy);
    if (far <= BESIDE) return;
    // Faster when left far behind: at 6 away the pace doubles to 3.2, which makes 0.32 in 100
    // milliseconds. The cap stops it 1.3 short of the user.
    const step = Math.min(far - BESIDE, (PACE * Math.max(1, far / 3) * delta) / 1000);
    now.place.x += (dx / far) * step;
    now.place.y += (dy / far) * step;
    now.place.z = user.at.z;
    // Turns it to the user: straight towards negative y gives 0, towards positive x a quarter
    // turn, -π / 2.
    now.turn.z = -Math.atan2(dx, -dy);
    pose(client, thing, now);
  });
  const end = () => engine.off(stepped);
  thing.keep(end);
  return end;
}
