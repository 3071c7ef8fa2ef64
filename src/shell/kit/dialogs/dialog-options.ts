/** A message box. Every text is shown as text: markup in it appears as its letters. */
export interface DialogOptions {
  title?: string;
  text?: string;
  picture?: { src: string; alt?: string };
  /** Address of a film, played above the text. */
  film?: string;
  /** A CSS length, for pictures that deserve more room. */
  width?: string;
  /** Another page or a video, shown inside. `large`: as high as the window allows. */
  frame?: { src: unknown; id?: string; large?: boolean };
  inputs?: DialogInput[];
  /** Caption of the confirm button. Without any button of its own a dialog gets "OK"; `null` leaves it out. */
  confirm?: string | null;
  /** Caption of a second way to say yes ("Save and leave"). */
  second?: string;
  cancel?: string;
  /** A cross in the corner. */
  close?: boolean;
  /** A last line in small print; with `link` it leads there, in a new tab. */
  footer?: { text: string; link?: string };
  /** Closes the dialog after so many milliseconds, and shows how long it still stands. */
  timer?: number;
  /** Neither a click beside the dialog nor Escape closes it. */
  locked?: boolean;
  /** Paints the confirm button as one that destroys something. */
  danger?: boolean;
  /** False leaves the confirm button without focus, so that a key pressed by chance does not confirm. */
  focusConfirm?: boolean;
  /**
   * Runs when confirmed, while the button shows that it works. The dialog stays open when it returns a text, which
   * is shown as what went wrong.
   */
  work?(values: DialogValues): Promise<string | void>;
}

export interface DialogInput {
  name: string;
  label: string;
  /** A `number` is an amount, and answered with a point, however it was typed. */
  kind?: 'text' | 'password' | 'number' | 'area' | 'choice' | 'check';
  value?: string | boolean;
  placeholder?: string;
  required?: boolean;
  /** For `choice`. */
  options?: { value: string; label: string }[];
}

export type DialogValues = Record<string, string | boolean>;

/** Which way a dialog was closed. `replaced`: a waiting dialog gave way, or the page took the dialog away. */
export type DialogWay =
  'confirm' | 'second' | 'cancel' | 'close' | 'backdrop' | 'escape' | 'timer' | 'replaced';

export interface DialogAnswer {
  by: DialogWay;
  /** True for the confirm button alone. */
  confirmed: boolean;
  /** What the inputs held, by name. */
  values: DialogValues;
}
