const TINT = /^rgb\((\d+),(\d+),(\d+),([\d.]+)\)$/;

/** The text of a colour (`#rrggbb`) laid on with so many percent. */
export function tintOf(colour: string, percent: number): string {
  const parts = [1, 3, 5].map((at) => parseInt(colour.slice(at, at + 2), 16));
  return `rgb(${[...parts, percent / 100].join(',')})`;
}

/** The colour of a tint; undefined where there is none. */
export function colourOf(tint = ''): string | undefined {
  const parts = TINT.exec(tint)?.slice(1, 4);
  return parts && `#${parts.map((part) => Number(part).toString(16).padStart(2, '0')).join('')}`;
}

export function strengthOf(tint = ''): number | undefined {
  const alpha = TINT.exec(tint)?.[4];
  return alpha === undefined ? undefined : Math.round(Number(alpha) * 100);
}
