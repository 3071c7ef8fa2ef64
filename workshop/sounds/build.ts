import { publicFile, save } from '../kit/files';
import { cafeMusic } from './cafe';
import { mp3, wave } from './files';
import { call, recordings } from './sounds';
import { recorded } from './tone';

/** Steps, doors, signals, and the café's music. */
export async function buildSounds(): Promise<void> {
  for (const [name, { sound, seconds, peak }] of Object.entries(recordings)) {
    await save(publicFile(`sounds/${name}.mp3`), await mp3(recorded(sound, seconds, peak), 64));
  }
  await save(publicFile('sounds/cafe.mp3'), await mp3(cafeMusic(), 64));
  await save(publicFile('game/sounds/talkPrivate.wav'), wave(recorded(call.sound, call.seconds, call.peak)));
}
