import type { RoomRecord } from '../../../model/room';
import { cssUrl } from '../../../model/safe-url';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';

const SKY = '#dcebf2';

/** What is seen where the room's own pictures end: the photo that the record names, or the sky. */
export function showBehindPage(
  { display }: Client,
  { photoBackground }: Pick<RoomRecord, 'photoBackground'>,
): End {
  const { renderer, options } = display;
  const { style } = options.parent;
  const opacity = renderer.getClearAlpha();
  renderer.setClearAlpha(0);
  style.background = `${SKY} ${cssUrl(photoBackground)} center / cover`;
  return () => {
    renderer.setClearAlpha(opacity);
    style.background = '';
  };
}
