import { mediaAddress } from '../../model/media-reference';
import { pictureIn, type DeliveredRoom, type RoomPicture } from '../../model/room';
import { safeUrl } from '../../model/safe-url';
import { spaceKey } from '../../model/same-space';
import { doTrigger } from '../actions/trigger';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { welcomeTo } from '../rooms/welcome';

/** What pictures do when the user comes into them and leaves them. */
export function greetInPictures(
  client: Client,
  room: DeliveredRoom,
  filmOf: (space: RoomPicture) => HTMLMediaElement | undefined,
): End {
  const { visit } = client;
  const opened = new Set<string>();
  const audio = new Audio();
  let here: RoomPicture | undefined;
  let endMoments: End | undefined;

  const leave = ({ id, picture: { triggers = {} } }: RoomPicture) => {
    audio.pause();
    endMoments?.();
    if (triggers.onLeave?.length) doTrigger(client, { space: id, triggers }, 'onLeave');
  };
  const enter = (isFirst = false) => {
    const now = pictureIn(room, visit.mySpace);
    if (!now || now.id === here?.id) return;
    if (here) leave(here);
    here = now;
    const { id, picture } = here;
    const link = safeUrl(picture.onEnter);
    if (link && !opened.has(spaceKey(id))) client.postMessage('embed', { param: { link, distance: 0 } });
    opened.add(spaceKey(id));
    visit.film = picture.video ? filmOf(here) : undefined;
    // The first film has played since it was first seen, which may be long before the user counts as here. What is on air
    // was never at its beginning.
    const seenFrom = isFirst && visit.film?.duration !== Infinity ? 0 : undefined;
    endMoments = welcomeTo(client, id, picture.triggers, visit.film, seenFrom);
    const sound = safeUrl(mediaAddress(room, picture.triggers?.playAudio, 'audios'));
    if (!sound) return;
    audio.src = sound;
    audio.play().catch(() => undefined);
  };

  let changed: ReturnType<typeof visit.on> | undefined;
  // People are told of more than once; they arrive once.
  const arrived = client.once('arrived', () => {
    enter(true);
    changed = visit.on('space', () => enter());
  });
  return () => {
    client.off(arrived);
    if (changed) visit.off(changed);
    endMoments?.();
    visit.film = undefined;
    audio.pause();
  };
}
