import { mediaAddress } from '../../../model/media-reference';
import { safeUrl } from '../../../model/safe-url';
import type { Client } from '../../client/client';
import { complainOf } from '../complain';
import { keepTime } from '../media-time';
import { defineGrab } from '../grab';
import { defineNear, type NearAction, defineAction } from '../registry';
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

defineAction('audioShow', ({ url }, run) => {
  // Tools sound while they are used.
  if (run.trigger === 'onHandClick') return;
  play(
    run.client,
    url,
    run.target,
    () => run.report('onSuccess'),
    (player) => keepTime(player, run),
  );
});

// It plays on when one goes; coming back begins it anew.
defineNear('audioShow', ({ url }, client, target, report, trigger) => {
  if (trigger === 'onHandClick') return whileHeld(client, url, target, () => report('onSuccess'));
  return { enter: () => play(client, url, target), leave: () => undefined };
});

defineGrab('audioShow', ({ url }, { client, target, report }) => {
  const sound = whileHeld(client, url, target, () => report('onSuccess'));
  sound.enter();
  return { release: () => sound.leave() };
});

/** Shorter than this, in milliseconds, is a knock: it is heard to its end. */
const KNOCK = 400;

/** A sound of its own, for as long as somebody holds on. */
function whileHeld(
  { room }: Client,
  url: string,
  target: { objectId?: string },
  ended: () => void,
): NearAction {
  let player: HTMLAudioElement | undefined;
  let begin = 0;
  return {
    enter() {
      const audio = safeUrl(mediaAddress(room, url, 'audios'));
      if (!audio) return complainOf('audioShow', target, `there is no sound "${url}".`);
      begin = performance.now();
      player ??= new Audio(audio);
      player.onended = ended;
      player.currentTime = 0;
      void player.play().catch(() => undefined);
    },
    leave() {
      if (performance.now() - begin > KNOCK) player?.pause();
    },
  };
}
