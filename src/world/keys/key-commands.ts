/** A held key repeats, and a second press often slips out. */
const PAUSE = 1000;

export type KeyCommand = () => void;

/** What single keys do, in the world page and in the shell around it. Each part brings the keys of its own concern. */
export class KeyCommands {
  private readonly commands = new Map<string, KeyCommand>();
  private until = -Infinity;

  constructor(private readonly now: () => number) {}

  /** With Alt a key may be another one. */
  define(code: number, command: KeyCommand, alt = false): void {
    const name = nameOf(code, alt);
    if (this.commands.has(name)) throw new Error(`The key ${name} already has a command.`);
    this.commands.set(name, command);
  }

  /** True when the key has a command, whether or not it was its turn. */
  doKeyCommand(key: number | string, alt = false): boolean {
    const code = Number(key);
    const command = this.commands.get(nameOf(code, alt)) ?? this.commands.get(nameOf(code, false));
    if (!command) return false;
    const now = this.now();
    if (now < this.until) return true;
    if (!alt) this.until = now + PAUSE;
    command();
    return true;
  }
}

const nameOf = (code: number, alt: boolean): string => (alt ? `Alt+${code}` : String(code));
