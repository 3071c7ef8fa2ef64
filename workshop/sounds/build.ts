/*
 * Turns the described sounds into samples and saves them one after another; the first failure
 * stops the rest.
 */
import { publicFile, save } from '../kit/files';
import { ambience } from './ambience';
import { cafeMusic } from './cafe';
import { mp3, wave } from './files';
import { marketMusic } from './market';
import { call, recordings } from './sounds';
import { recorded } from './tone';

/** Steps, doors, signals, what is heard in places, and music. */
export async function buildSounds(): Promise<void> {
  for (const [name, { sound, seconds, peak }] of Object.entries(recordings)) {
    await save(publicFile(`sounds/${name}.mp3`), await mp3(recorded(sound, seconds, peak), 64));
  }
  for (const [name, { sound, seconds, peak }] of Object.entries(ambience))
    await save(publicFile(`sounds/${name}.mp3`), await mp3(recorded(sound, seconds, peak), 48));
  // Both pieces of music come already levelled and wrapped into a loop. `recorded` would fade
  // their end and make the loop audible.
  await save(publicFile('sounds/market.mp3'), await mp3(marketMusic(), 48));
  await save(publicFile('sounds/cafe.mp3'), await mp3(cafeMusic(), 64));
  // `wave` halves the rate: 0.9 seconds are 39,690 samples and become 19,845 values.
  await save(publicFile('game/sounds/talkPrivate.wav'), wave(recorded(call.sound, call.seconds, call.peak)));
}
