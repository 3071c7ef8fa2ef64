/** Passwords of doors that say nothing of their length. */
const LONGEST = 12;

/** What a key does: types its letter, or one of these. */
export type Command = 'enter' | 'erase' | 'blank' | 'capitals' | 'signs' | 'cancel';
export type Key = Command | { letter: string };

const LETTERS = ['1234567890', 'qwertyuiop', 'asdfghjklç', 'zxcvbnm.-'];
const SIGNS = ['1234567890', '!?@#$%&*+=', '()[]{}/\\|_', ':;"\',<>~^'];

/** What has been typed, and which keys there are to type on. */
export class Keypad {
  input = '';
  fault = '';
  private capitals = false;
  private signs = false;

  constructor(private readonly longest = LONGEST) {}

  get rows(): Key[][] {
    const rows = (this.signs ? SIGNS : LETTERS).map((row) =>
      [...row].map((letter): Key => ({ letter: this.capitals ? letter.toUpperCase() : letter })),
    );
    rows[3] = ['capitals', ...rows[3]!, 'erase'];
    return [...rows, ['signs', 'blank', 'cancel', 'enter']];
  }

  /** Enter and cancel are for whoever asks. */
  press(key: Key): void {
    this.fault = '';
    if (typeof key === 'object') this.type(key.letter);
    else if (key === 'blank') this.type(' ');
    else if (key === 'erase') this.input = [...this.input].slice(0, -1).join('');
    else if (key === 'capitals') this.capitals = !this.capitals;
    else if (key === 'signs') this.signs = !this.signs;
  }

  private type(letter: string): void {
    if ([...this.input].length < (this.longest || LONGEST)) this.input += letter;
  }
}

/** The same on a real keyboard; undefined for keys that are nobody's. */
export function keyOf({ key, ctrlKey, metaKey, altKey }: KeyboardEvent): Key | undefined {
  if (ctrlKey || metaKey || altKey) return undefined;
  if (key === 'Enter') return 'enter';
  if (key === 'Escape') return 'cancel';
  if (key === 'Backspace') return 'erase';
  return [...key].length === 1 ? { letter: key } : undefined;
}
