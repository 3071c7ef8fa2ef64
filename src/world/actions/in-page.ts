import { mediaAddress } from '../../model/media-reference';
import { safeUrl } from '../../model/safe-url';
import { defineAction, type ActionRun } from './registry';
import { seatOf } from './seat';

/** Panels come with all that draws people: they are fetched when first needed. */
async function showMedia(run: ActionRun, media: { image?: string; video?: string; text: string }) {
  (await import('../panels/show-media')).showMedia(run, media);
}

// What the page shows by itself.
defineAction(
  'text',
  ({ text }, { client, target }) => void client.notices.tell({ title: target.name ?? '', text }),
);
defineAction('imageShow', ({ url, text }, run) => {
  const image = safeUrl(mediaAddress(run.client.room, url, 'images'));
  if (image) void showMedia(run, { image, text });
});
defineAction('videoShow', ({ url, text }, run) => {
  const video = safeUrl(mediaAddress(run.client.room, url, 'videos'));
  if (video) void showMedia(run, { video, text });
});
defineAction('sittable', (_param, { client, target }) => {
  const seat = seatOf(target);
  if (seat) client.walk?.move(seat, seat);
});
defineAction('teleport', ({ space }, { client }) => {
  if (space !== '') client.visit.mySpace = space;
});
