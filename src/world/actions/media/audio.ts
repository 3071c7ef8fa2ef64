import { mediaAddress } from '../../../model/media-reference';
import { safeUrl } from '../../../model/safe-url';
import type { Client } from '../../client/client';
import { complainOf } from '../complain';
import { keepTime } from '../media-time';
import { defineNear } from '../near';
import { defineAction } from '../registry';
import { playClip } from './clip';

function play(
  client: Client,
  url: string,
  target: { objectId?: string },
  ended?: () => void,
  began?: Parameters<typeof playClip>[3],
): void {
  const audio = safeUrl(mediaAddress(client.room, url, 'audios'));
  if (audio) playClip(client, audio, ended, began);
  else complainOf('audioShow', target, `there is no sound "${url}".`);
}

defineAction('audioShow', ({ url }, run) =>
  play(
    run.client,
    url,
    run.target,
    () => run.report('onSuccess'),
    (player) => keepTime(player, run),
  ),
);

// It plays on when one goes; coming back begins it anew.
defineNear('audioShow', ({ url }, client, target) => ({
  enter: () => play(client, url, target),
  leave: () => undefined,
}));
