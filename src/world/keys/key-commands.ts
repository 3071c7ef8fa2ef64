/** A held key repeats, and a second press often slips out. */
const PAUSE = 1000;

export type KeyCommand = (alt: boolean) => void;

/** What single keys do, in the world page and in the shell around it. Each part brings the keys of its own concern. */
export class KeyCommands {
  private readonly commands = new Map<number, KeyCommand>();
  private until = -Infinity;

  constructor(private readonly now: () => number) {}

  define(code: number, command: KeyCommand): void {
    if (this.commands.has(code)) throw new Error(`The key ${code} already has a command.`);
    this.commands.set(code, command);
  }

  /** True when the key has a command, whether or not it was its turn. */
  doKeyCommand(key: number | string, alt = false): boolean {
    const command = this.commands.get(Number(key));
    if (!command) return false;
    const now = this.now();
    if (now < this.until) return true;
    if (!alt) this.until = now + PAUSE;
    command(alt);
    return true;
  }
}
