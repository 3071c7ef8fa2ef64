import { isGround, type RoomRecord } from '../../../model/room';
import { cssUrl } from '../../../model/safe-url';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';
import { backdropsOf } from './backdrops';

const SKY = '#dcebf2';
/** Where the platform's own grounds end. */
const MEADOW = '#b9e185';

/** What is seen where the room's own pictures end: the photo that the record names, or the sky. */
export function showBehindPage({ display }: Client, room: RoomRecord): End {
  const isMeadow = backdropsOf(room).some(({ url }) => isGround(url));
  const { renderer, options } = display;
  const { style } = options.parent;
  const opacity = renderer.getClearAlpha();
  renderer.setClearAlpha(0);
  style.background = `${isMeadow ? MEADOW : SKY} ${cssUrl(room.photoBackground)} center / cover`;
  return () => {
    renderer.setClearAlpha(opacity);
    style.background = '';
  };
}
