/**
 * Builds elements from plain calls. make creates and fills an HTML element, button adds a click to
 * one, and iconButton adds a drawn icon and a label to that. Strings among the children become
 * text nodes, so markup in them is shown as text and not parsed.
 */
export function make<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  className: string,
  ...children: (Node | string)[]
): HTMLElementTagNameMap[K] {
  const element = document.createElement(tag);
  element.className = className;
  element.append(...children);
  return element;
}

export function button(
  className: string,
  act: () => void,
  ...children: (Node | string)[]
): HTMLButtonElement {
  const element = make('button', className, ...children);
  // A button without a type would submit the form it stands in.
  element.type = 'button';
  element.addEventListener('click', act);
  return element;
}

/** A button that shows only an icon, and says what it does. */
export function iconButton(label: string, shapes: Shapes, act: () => void): HTMLButtonElement {
  const element = button('button icon', act, icon(shapes));
  element.title = label;
  element.setAttribute('aria-label', label);
  return element;
}

/** An icon as our icon package describes it: shapes on a ground of 24 units. */
export type Shapes = readonly (readonly [tag: string, attributes: Readonly<Record<string, unknown>>])[];

export function icon(shapes: Shapes): SVGSVGElement {
  const draw = (tag: string, attributes: Readonly<Record<string, unknown>>) => {
    // SVG elements need their namespace: createElement would give an unknown HTML element that
    // draws nothing.
    const element = document.createElementNS('http://www.w3.org/2000/svg', tag);
    for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, String(value));
    return element;
  };
  // Screen readers skip the drawing, so a button with nothing but an icon needs a label, as
  // iconButton gives it.
  const svg = draw('svg', { viewBox: '0 0 24 24', class: 'icon', 'aria-hidden': true }) as SVGSVGElement;
  svg.append(...shapes.map(([tag, attributes]) => draw(tag, attributes)));
  return svg;
}
