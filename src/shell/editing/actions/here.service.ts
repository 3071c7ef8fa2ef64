/*
 * Reads poses out of the page's state at the moment of the call and hands them to a capture, which
 * turns them into form values. Nothing is cached, so each take() sees where the user and the thing
 * are by then.
 */
import { inject, Injectable } from '@angular/core';
import type { Capture, Pose, Values } from '../../../model/actions/fields/field';
import type { ItemDocument } from '../../../model/item';
import { pointOf } from '../../../model/spacial';
import { placeIn } from '../../host/core/places';
import { Page } from '../../services/page';

let editors = 0;

/** Where the user and the thing in edit are at this moment, for the forms of one editor. */
@Injectable()
export class Here {
  /** Keeps this editor's groups of choices apart from those of others on the page. */
  readonly unique = `action-${++editors}-`;
  private readonly page = inject(Page);

  take(capture: Capture, values: Values): Values | undefined {
    const taken = capture.fill({ user: this.user(), item: this.item(), stood: stoodIn }, values);
    const missing = capture.missing?.[this.page.language()] ?? this.page.text('ACTION_NO_PLACE');
    // The warning is shown here, so callers only have to check for undefined.
    if (!taken) this.page.toasts.show(missing, 'warning');
    return taken;
  }

  user(): Pose | undefined {
    const { instagramUser: user, room } = this.page.state;
    if (!user?.position || !room) return undefined;
    const { facing } = placeIn(String(room.id)) ?? {};
    return poseAt({
      position: pointOf(user.position),
      room: String(room.id),
      space: user.space ?? 0,
      facing,
    });
  }

  item(): Pose | undefined {
    const { object, room } = this.page.state;
    if (!object || !('position' in object) || !object.position) return undefined;
    const { position, rotation, scale, space } = object as ItemDocument;
    // An axis without a scale isn't scaled.
    const { x = 1, y = 1, z = 1 } = scale ?? {};
    // Null and 0 count as unscaled too: { x: 0, y: 2 } gives 1, 2, 1.
    return {
      position: pointOf(position),
      rotation: pointOf(rotation),
      scale: { x: x || 1, y: y || 1, z: z || 1 },
      room: String(room?.id ?? ''),
      space: space ?? 0,
    };
  }
}

function stoodIn(room: string): Pose | undefined {
  const place = placeIn(room);
  return place && poseAt({ ...place, room });
}

/**
 * Poses made here share the rotation and scale objects of STILL unless `place` brings its own, so
 * they must not be written to.
 */
const poseAt = (place: Pick<Pose, 'position' | 'room' | 'space' | 'facing'>): Pose => ({
  ...STILL,
  ...place,
});

const STILL = { rotation: { x: 0, y: 0, z: 0 }, scale: { x: 1, y: 1, z: 1 } };
