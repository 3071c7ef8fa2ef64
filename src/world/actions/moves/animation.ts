/*
 * Moves a thing by the clips of its model or by key frames from its parameters. The action plays
 * the clips once, waiting for the model if need be, while the near action loops either the frames
 * or the clips until somebody leaves. Both hang on the engine's steps, and what they start is
 * taken off again through a kept function.
 */
import { isRecord } from '../../../model/actions/fields/field';
import { pointOf } from '../../../model/spacial';
import type { End } from '../../client/part';
import { ItemEntity } from '../../items/item-entity';
import { complainOf } from '../complain';
import { defineNear, defineAction } from '../registry';
import { playModel } from './clip';
import { Course, type Stop } from './course';
import { pose, poseOf } from './pose';

const NOTHING = 'its model has no movement of its own.';

defineAction('animation', (_param, { client, target, told }) => {
  if (!(target instanceof ItemEntity)) return;
  const play = () => {
    // For a play already past, the clips jump to their end, so a newcomer sees the result and not
    // the movement.
    if (!playModel(client, target, { once: true, from: told === 'past' ? 'end' : 'start' }))
      complainOf('animation', target, NOTHING);
  };
  if (target.model()) return play();
  // Whoever has just come waits for its model.
  const waiting = client.engine.on('stepped', () => {
    if (!target.model()) return;
    client.engine.off(waiting);
    play();
  });
  // A thing that goes before its model comes must not leave this listener behind.
  target.keep(() => client.engine.off(waiting));
});

// Loops while somebody is near, and then stays as it is. What one may take along doesn't move by itself.
defineNear('animation', (param, client, target) => {
  let end: End | undefined;
  let time = 0;
  return {
    enter() {
      if (!(target instanceof ItemEntity) || !target.dbObject.static) return;
      const stops = framesOf(param);
      // A single frame gives no movement between frames, so anything under two falls back to the
      // clips of the model.
      if (stops.length < 2) {
        end = playModel(client, target);
        if (!end) complainOf('animation', target, NOTHING);
        return;
      }
      const { engine } = client;
      const course = new Course(poseOf(client, target), stops);
      const stepped = engine.on('stepped', (delta) => {
        // In a film it keeps to the film's time.
        const now = client.visit.film?.currentTime ?? time + delta / 1000;
        // Wraps round at the last stop: in a course of 4 seconds, 4.1 becomes 0.1. The same line
        // brings a film's longer time into the course.
        time = now % course.seconds;
        pose(client, target, course.at(time));
      });
      end = () => engine.off(stepped);
      target.keep(end);
    },
    leave() {
      // Only the listener goes for key frames; no pose is set, so the thing stays where the last
      // step put it.
      end?.();
      end = undefined;
    },
  };
});

/** Older things bring the frames themselves, with their times in milliseconds. */
function framesOf({ frames }: Record<string, unknown>): Stop[] {
  if (!Array.isArray(frames)) return [];
  return frames.filter(isRecord).flatMap(({ time, position, rotation, scale }) => {
    const at = Number(time) / 1000;
    const size = pointOf(scale as object);
    // Drops a frame whose time is no number or lies before the start; the others stay, and Course
    // sorts them.
    if (!Number.isFinite(at) || at < 0) return [];
    return {
      time: at,
      ease: 'linear' as const,
      pose: {
        place: pointOf(position as object),
        turn: pointOf(rotation as object),
        size: { x: size.x || 1, y: size.y || 1, z: size.z || 1 },
      },
    };
  });
}
