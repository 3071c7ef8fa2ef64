import { Entity } from '../../engine/core';
import { mediaAddress } from '../../model/media-reference';
import { safeUrl } from '../../model/safe-url';
import type { End } from '../client/part';
import { hang, readOut } from './hang';
import { defineAction, type ActionRun } from './registry';
import { seatOf } from './seat';
import { textPanel } from './text-panel';

/** Panels come with all that draws people: they are fetched when first needed. */
async function showMedia(run: ActionRun, media: { image?: string; video?: string; text: string }) {
  (await import('../panels/show-media')).showMedia(run, media);
}

/** What is written over things that were clicked. */
const written = new WeakMap<Entity, End>();

// What the page shows by itself. A text hangs over its thing until that is clicked again.
defineAction('text', (param, { client, target }) => {
  if (!(target instanceof Entity)) {
    void client.notices.tell({ title: target.name ?? '', text: param.text });
    return;
  }
  const takeDown = written.get(target);
  written.delete(target);
  if (takeDown) return takeDown();
  written.set(target, hang(textPanel(client, target, param), target, true));
  readOut(client, target, param.text);
});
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
defineAction('teleport', ({ space, x, y }, { client }) => {
  const { pose, visit, notices } = client;
  if (space !== '') visit.mySpace = space;
  if (x === undefined || y === undefined) {
    if (space === '') notices.toast('leadsNowhere');
    return;
  }
  pose.jump(x, y, client.ground.under(x, y, pose.at.z)?.z ?? pose.at.z);
});
