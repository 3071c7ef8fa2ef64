import type { CommandName } from './commands';

export const CONTROLS = ['up', 'down', 'left', 'right'] as const;
export type Control = (typeof CONTROLS)[number];
/** The direction keys a user holds. */
export type Controls = Record<Control, boolean>;

export const released = (): Controls => ({ up: false, down: false, left: false, right: false });

const OPPOSITE: Record<Control, Control> = { up: 'down', down: 'up', left: 'right', right: 'left' };

/** How long a user who ran into something is walked back, in milliseconds. */
export const TURNED_BACK = 500;

/** What an arrow command does to the controls; nothing when it is another command. */
export function controlChange(command: CommandName): { control: Control; held: boolean } | undefined {
  const parts = /^playerControl(Up|Down|Left|Right)(Up|Down)$/.exec(command);
  return parts ? { control: parts[1]!.toLowerCase() as Control, held: parts[2] === 'Down' } : undefined;
}

/** Where the held keys lead, seen by one who looks along `yaw`: a vector of length 1, or nothing. */
export function wayOf(controls: Controls, yaw = 0): { x: number; y: number } | undefined {
  const ahead = Number(controls.up) - Number(controls.down);
  const aside = Number(controls.right) - Number(controls.left);
  if (!ahead && !aside) return undefined;
  const length = Math.hypot(ahead, aside);
  return {
    x: (ahead * Math.sin(yaw) + aside * Math.cos(yaw)) / length,
    y: (-ahead * Math.cos(yaw) + aside * Math.sin(yaw)) / length,
  };
}

/** The answer to a blocked tile: the first key held, in the order of `CONTROLS`, becomes its opposite and the rest are let go. */
export function turnedBack(controls: Controls): Controls {
  const held = CONTROLS.find((control) => controls[control]);
  return held ? { ...released(), [OPPOSITE[held]]: true } : released();
}
