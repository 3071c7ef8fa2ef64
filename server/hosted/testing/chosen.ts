import { createDocuments } from '../../documents';
import type { ServerSettings } from '../../settings';

interface Chosen {
  openDocuments: typeof createDocuments;
  settings?: Pick<ServerSettings, 'hosted'>;
}

const { onEmulator } = process.env.BACKEND === 'emulator' ? await import('./documents') : {};

/** A document store for a test: our own, or the hosted one's emulator with `BACKEND=emulator`. */
export const chosenDocuments = (): Chosen => onEmulator?.() ?? { openDocuments: createDocuments };
