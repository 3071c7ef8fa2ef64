import { colour, inRange, oneOf, text } from '../ranges';
import type { ActionParam } from '../types';

export const TEXT_ALIGNS = ['center', 'left', 'right'] as const;
export const JUSTIFY_CONTENTS = ['center', 'flex-start', 'flex-end', 'space-between'] as const;
export const ALIGN_ITEMS = ['center', 'flex-start', 'flex-end'] as const;

/** A panel with text at the item. */
export interface TextParam {
  text: string;
  color: string;
  backgroundColor: string;
  backgroundOpacity: number;
  padding: number;
  textAlign: (typeof TEXT_ALIGNS)[number];
  justifyContent: (typeof JUSTIFY_CONTENTS)[number];
  alignItems: (typeof ALIGN_ITEMS)[number];
  /** Turns to face whoever looks. */
  billboard: boolean;
  fontPath: string;
  /** The item's own width when absent. */
  width?: number;
  height?: number;
  /** 0.045 of the width when absent. */
  fontSize?: number;
  offset?: { x: number; y: number; z: number };
}

export function readText(param: ActionParam): TextParam {
  const width = inRange(param.width, NaN, 0, 1000);
  const height = inRange(param.height, 0, 0, 1000);
  const fontSize = inRange(param.fontSize, NaN, 0, 100);
  const shift = (param.offset ?? {}) as Record<string, unknown>;
  const offset = {
    x: inRange(shift.x, 0, -1000, 1000),
    y: inRange(shift.y, 0, -1000, 1000),
    z: inRange(shift.z, 0, -1000, 1000),
  };
  return {
    text: text(param.text),
    color: colour(param.color, '#ffffff'),
    backgroundColor: colour(param.backgroundColor, '#222222'),
    backgroundOpacity: inRange(param.backgroundOpacity, 1, 0, 1),
    padding: inRange(param.padding, 0.04, 0, 1),
    textAlign: oneOf(param.textAlign, TEXT_ALIGNS, 'center'),
    justifyContent: oneOf(param.justifyContent, JUSTIFY_CONTENTS, 'center'),
    alignItems: oneOf(param.alignItems, ALIGN_ITEMS, 'center'),
    billboard: param.billboard !== false,
    fontPath: text(param.fontPath) || 'assets/fonts/',
    ...(!Number.isNaN(width) && { width }),
    ...(height > 0 && { height }),
    ...(!Number.isNaN(fontSize) && { fontSize }),
    ...((offset.x || offset.y || offset.z) && { offset }),
  };
}
