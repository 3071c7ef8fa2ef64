/** The program file of the hosted document store’s emulator; says what is missing where there is none. */
export function findEmulator(): string | undefined;
/** Draws the assets that aren't stored, where they are missing or what they are drawn from has changed. */
export function drawAssets(): Promise<void>;
/** Takes the settings in `.env` into those of this process, or ends it with a sentence that says why it can’t. */
export function readEnv(): void;
