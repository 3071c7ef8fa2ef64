/** The measures of a wheel's segments. All lengths are in pixels, before each segment is drawn twice as large. */
export interface Segments {
  /** False for four options or fewer: a corner of ninety degrees or more is no wedge. */
  isWedge: boolean;
  /** The coloured border, and the unpainted one that cuts it into a wedge. */
  top: number;
  right: number;
  /** How far an option's segment is turned, clockwise, in degrees. */
  turned(index: number): number;
  label: { height: number; width: number; x: number; y: number; turned: number; indent: number };
  fontSize: number;
  /** Where the last option begins, which is the first clockwise, and from where to where each of them goes. */
  first: number;
  share(index: number): string;
}

const inRadians = (degrees: number) => (degrees * Math.PI) / 180;

export function segmentsOf(width: number, count: number, angleOffset: number): Segments {
  const radius = width / 2;
  const angle = 360 / count;
  const isWedge = count > 4;
  const height = Math.floor(isWedge ? ((2 * Math.PI * radius) / count) * 0.5 : radius * 0.3);
  return {
    isWedge,
    top: 1.0025 * width,
    right: width * Math.tan(inRadians(angle)),
    turned: (index) => angle * (count - index) + angleOffset - angle / 2,
    label: {
      height,
      // To the centre and no further.
      width: radius / 2,
      ...(isWedge ? { x: 1.03 * height, y: -0.25 * width } : onBisector(angle / 2, radius / 2, height / 2)),
      turned: 90 + angle / 2,
      indent: 0.1 * radius,
    },
    // Labels are a little larger than that; those of very many options stay within their wedges.
    fontSize: Math.min(Math.floor(0.06 * radius), height / 1.2),
    first: angleOffset + angle / 2,
    share: (index) => `${angle * (count - 1 - index)}deg ${angle * (count - index)}deg`,
  };
}

/** Where the corner of a line of text lies whose middle runs from the rim to the centre. */
function onBisector(degrees: number, radius: number, half: number): { x: number; y: number } {
  const [sine, cosine] = [Math.sin(inRadians(degrees)), Math.cos(inRadians(degrees))];
  return { x: radius * sine + half * cosine, y: -radius * cosine + half * sine };
}
