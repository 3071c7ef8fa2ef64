/** How text and the box behind it look. Colours and fonts are written as in CSS. */
export interface TextStyle {
  /** Like "20px Verdana". */
  readonly font?: string;
  readonly colour?: string;
  readonly strokeColour?: string;
  readonly strokeWidth?: number;
  readonly align?: 'left' | 'center' | 'right';
  /** Lines that are spread reach from the top to the bottom of the box. */
  readonly verticalAlign?: 'top' | 'middle' | 'bottom' | 'spread';
  /** Breaks lines at the box's width. */
  readonly wrap?: boolean;
  /** Lets the text reach beyond its box; else it is cut there. */
  readonly overflow?: boolean;
  readonly padding?: number;
  readonly backgroundColour?: string;
  readonly radius?: number;
}
