/** The program file of the hosted document store’s emulator; says what is missing where there is none. */
export function findEmulator(): string | undefined;
/** Takes the settings in `.env` into those of this process, or ends it with a sentence that says why it can’t. */
export function readEnv(): void;
