import type { Client } from '../../client/client';
import type { End } from '../../client/part';

/** A room's things share one loudspeaker. */
const players = new WeakMap<Client, HTMLAudioElement>();
/** Who follows the sound that plays. */
const listeners = new WeakMap<Client, End>();

/** Plays a sound. It takes the place of the one before, of whose end nobody hears then. */
export function playClip(
  client: Client,
  address: string,
  ended?: () => void,
  began?: (player: HTMLAudioElement) => End,
): void {
  const player = playerOf(client);
  listeners.get(client)?.();
  listeners.set(client, began?.(player) ?? (() => undefined));
  player.onended = ended ?? null;
  player.src = address;
  player.play().catch(({ name }: Error) => {
    if (name === 'NotAllowedError') playWhenTouched(player);
  });
}

function playerOf(client: Client): HTMLAudioElement {
  const known = players.get(client);
  if (known) return known;
  const player = new Audio();
  players.set(client, player);
  client.on('leaving', () => {
    player.onended = null;
    listeners.get(client)?.();
    player.pause();
  });
  return player;
}

/** Browsers keep quiet until the page was touched. By then it may be another sound. */
function playWhenTouched(player: HTMLAudioElement): void {
  const { src } = player;
  const touched = () => {
    window.removeEventListener('pointerup', touched);
    window.removeEventListener('keyup', touched);
    if (player.src === src && player.paused) player.play().catch(() => undefined);
  };
  window.addEventListener('pointerup', touched);
  window.addEventListener('keyup', touched);
}
