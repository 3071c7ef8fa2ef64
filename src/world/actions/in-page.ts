import { mediaAddress } from '../../model/media-reference';
import { safeUrl } from '../../model/safe-url';
import { defineAction } from './registry';
import { seatOf } from './seat';

// What the page shows by itself.
defineAction(
  'text',
  ({ text }, { client, target }) => void client.notices.tell({ title: target.name ?? '', text }),
);
defineAction('imageShow', ({ url, text }, { client, target }) => {
  const image = safeUrl(mediaAddress(client.room, url, 'images'));
  if (image) void client.notices.tell({ title: target.name ?? '', text, image });
});
defineAction('videoShow', ({ url, text }, { client, target }) => {
  const video = safeUrl(mediaAddress(client.room, url, 'videos'));
  if (video) void client.notices.tell({ title: target.name ?? '', text, video });
});
defineAction('audioShow', ({ url }, { client }) => {
  const audio = safeUrl(mediaAddress(client.room, url, 'audios'));
  // Browsers keep quiet until the page was touched.
  if (audio) new Audio(audio).play().catch(() => undefined);
});
defineAction('sittable', (_param, { client, target }) => {
  const seat = seatOf(target);
  if (seat) client.walk?.move(seat, seat);
});
defineAction('teleport', ({ space }, { client }) => {
  if (space !== '') client.visit.mySpace = space;
});
