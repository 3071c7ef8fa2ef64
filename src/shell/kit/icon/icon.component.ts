/*
 * Draws an icon as inline SVG: the template stays empty, and an effect builds the drawing from the
 * node list in `icons` and puts it into the host element. When the name changes, the effect runs
 * again and replaces the earlier drawing.
 */
import { Component, effect, ElementRef, inject, input } from '@angular/core';
import { icons, type IconName } from './icons';

const SVG = 'http://www.w3.org/2000/svg';

/** An icon in the size and colour of the text around it. It says nothing to screen readers: its button does. */
@Component({
  selector: 'kit-icon',
  template: '',
  styles: `
    :host {
      display: inline-flex;
      flex: none;
    }
  `,
  host: { 'aria-hidden': 'true' },
})
export class IconComponent {
  readonly name = input.required<IconName>();

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    effect(() => host.replaceChildren(draw(this.name())));
  }
}

function draw(name: IconName): SVGElement {
  const svg = element('svg', {
    viewBox: '0 0 24 24',
    width: '1.25em',
    height: '1.25em',
    fill: 'none',
    stroke: 'currentColor',
    'stroke-width': 2.1,
    'stroke-linecap': 'round',
    'stroke-linejoin': 'round',
  });
  svg.append(...icons[name].map(([tag, attributes]) => element(tag, attributes)));
  return svg;
}

function element(tag: string, attributes: Record<string, string | number | undefined>): SVGElement {
  // `createElement` would make unknown HTML elements of these names, which show no shapes: SVG
  // elements need their namespace, the inner ones too.
  const node = document.createElementNS(SVG, tag) as SVGElement;
  for (const [name, value] of Object.entries(attributes)) node.setAttribute(name, String(value));
  return node;
}
