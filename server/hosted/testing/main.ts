/** The platform with its documents on the emulator, for tests that see it from outside. */
import { projectId } from '../../accounts/sessions';
import { startPlatform } from '../../platform';
import { createSeed } from '../../seed';
import { readSettings } from '../../settings';
import { onEmulator } from './documents';

const { settings, openDocuments } = onEmulator(projectId);
await fetch(
  `http://${process.env.FIRESTORE_EMULATOR_HOST}/emulator/v1/projects/${projectId}/databases/(default)/documents`,
  { method: 'DELETE' },
);
const all = { ...readSettings(process.env), ...settings };
const { port } = await startPlatform(all, createSeed, undefined, openDocuments);
console.log(`The platform is running: http://${all.host}:${port}`);
