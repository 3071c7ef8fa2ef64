import { readSettings, SettingFault, type ServerSettings } from '../../server/settings';
import { readEnv } from '../setup.mjs';

/** Ends the command with a sentence that says what to do. */
export function stop(text: string): never {
  console.error(`\n  ${text}\n`);
  process.exit(1);
}

/** The settings of the platform that `npm start` runs in this folder. */
export function settingsHere(): ServerSettings {
  readEnv();
  try {
    return readSettings(process.env);
  } catch (error) {
    if (error instanceof SettingFault) stop(error.message);
    throw error;
  }
}
