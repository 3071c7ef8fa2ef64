/** The program file of the hosted document store’s emulator; says what is missing where there is none. */
export function findEmulator(): string | undefined;
