/*
 * Shows the controls of one open section and turns clicks and slider moves into changes of the
 * `Look` it was given. It keeps no choices of its own: after a settled change the owner of the
 * look calls `refresh`, which builds the controls again from the recipe. Canvases for the small
 * pictures are gathered on the way and handed to the stage in one go.
 */
import type { Recipe } from '../../model/wardrobe/recipe';
import { SECTIONS, type Choice, type Section } from './choices';
import type { Portrait, Stage } from './stage';
import { texts } from './texts';

/** Pixels of a small picture: twice what it measures on the page. */
const PICTURE = 152;

export interface Look {
  recipe: Recipe;
  /** `coarse` while a slider is being drawn: only the end of it counts for undoing. */
  change(change: Partial<Recipe>, coarse?: boolean): void;
}

export function make<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  className: string,
  ...children: (Node | string)[]
): HTMLElementTagNameMap[K] {
  // Strings are appended as text, so markup in them would show as written.
  const element = document.createElement(tag);
  element.className = className;
  element.append(...children);
  return element;
}

export function icon(path: string): SVGSVGElement {
  // Elements of a drawing need the SVG namespace; made with createElement they would not be drawn.
  const svg = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
  svg.setAttribute('viewBox', '0 0 24 24');
  svg.setAttribute('aria-hidden', 'true');
  const line = document.createElementNS(svg.namespaceURI, 'path');
  line.setAttribute('d', path);
  svg.append(line);
  return svg;
}

/** The sections, and what the open one offers. */
export class Panel {
  readonly element: HTMLElement;
  private readonly tabs = make('nav', 'tabs');
  private readonly body = make('div', 'choices');
  private open: Section = SECTIONS[0]!;

  constructor(
    private readonly look: Look,
    private readonly stage: Stage,
  ) {
    this.element = make('section', 'panel', this.tabs, this.body);
    this.tabs.append(...SECTIONS.map((section) => this.tab(section)));
    // Already asks the stage for a view and for pictures, so the stage must be ready before a
    // panel is made.
    this.show(this.open);
  }

  /** Brings marks and pictures up to date with the present look. */
  refresh(): void {
    // Replacing the children loses scroll position and focus, so both are noted first and restored
    // afterwards. Tabs have no key and aren't replaced, so they keep their focus anyway.
    const { scrollTop } = this.body;
    const focused = (document.activeElement as HTMLElement | null)?.dataset['key'];
    const pictures: Portrait[] = [];
    const { recipe } = this.look;
    this.body.replaceChildren(...this.open.choices(recipe).map((choice) => this.choice(choice, pictures)));
    this.body.scrollTop = scrollTop;
    // On phones a row may be longer than the screen.
    for (const chosen of this.body.querySelectorAll<HTMLElement>('.row > [aria-pressed="true"]')) {
      const row = chosen.parentElement!;
      // Puts the chosen option in the middle of its row: 76 wide and 500 from the start of a row
      // showing 300, it gives 500 - (300 - 76) / 2 = 388. The browser limits values beyond either
      // end.
      row.scrollLeft = chosen.offsetLeft - row.offsetLeft - (row.clientWidth - chosen.clientWidth) / 2;
    }
    // Keys are built from label or field and so outlive the elements. If the option is no longer
    // offered, nothing is focused.
    if (focused) this.body.querySelector<HTMLElement>(`[data-key="${focused}"]`)?.focus();
    this.stage.photograph(pictures);
  }

  private tab(section: Section): HTMLElement {
    const tab = make('button', 'tab', icon(section.icon), make('span', '', texts[section.id]));
    tab.type = 'button';
    tab.dataset['section'] = section.id;
    tab.addEventListener('click', () => this.show(section));
    return tab;
  }

  /**
   * Also run by the constructor for the first section. `open` must be set before the refresh,
   * which reads it for the choices and the default view.
   */
  private show(section: Section): void {
    this.open = section;
    for (const tab of this.tabs.children) {
      const { dataset } = tab as HTMLElement;
      tab.setAttribute('aria-pressed', String(dataset['section'] === section.id));
    }
    this.stage.look(section.view);
    document.body.dataset['view'] = section.view;
    this.body.scrollTop = 0;
    this.refresh();
  }

  private choice(choice: Choice, pictures: Portrait[]): HTMLElement {
    const group = make('div', `choice ${choice.kind}`, make('h2', '', texts[choice.label]));
    group.setAttribute('role', 'group');
    group.setAttribute('aria-label', texts[choice.label]);
    if (choice.kind === 'range') group.append(this.slider(choice));
    else if (choice.kind === 'colours')
      group.append(make('div', 'row', ...choice.colours.map((colour, i) => this.swatch(choice, colour, i))));
    else group.append(make('div', 'row', ...this.pictures(choice, pictures)));
    return group;
  }

  private pictures(
    { label, options, view = this.open.view }: Extract<Choice, { kind: 'pictures' }>,
    pictures: Portrait[],
  ): HTMLElement[] {
    const { recipe } = this.look;
    return options.map(({ id, change }, i) => {
      const canvas = make('canvas', '');
      canvas.width = canvas.height = PICTURE;
      // Each picture shows the present figure with just this option changed, which is why all are
      // taken anew after a settled change.
      pictures.push({ recipe: { ...recipe, ...change }, view, canvas });
      const button = this.option(`${label}-${id}`, change, canvas);
      button.classList.add('picture');
      // Options have no names to read out, so they are numbered from 1 by their place, 'none'
      // included in the count: the beard in 'none', 'beard' is number 2.
      button.setAttribute('aria-label', id === 'none' ? texts.none : `${texts[label]} ${i + 1}`);
      return button;
    });
  }

  private swatch(
    { field, label }: Extract<Choice, { kind: 'colours' }>,
    colour: string,
    i: number,
  ): HTMLElement {
    const button = this.option(`${field}-${i}`, { [field]: colour });
    button.classList.add('swatch');
    button.style.setProperty('--colour', colour);
    button.setAttribute('aria-label', `${texts[label]} ${i + 1}`);
    return button;
  }

  private option(key: string, change: Partial<Recipe>, ...children: Node[]): HTMLButtonElement {
    const button = make('button', 'option', ...children);
    const { recipe } = this.look;
    // Pressed only if every field of the change already has its value. An option that would also
    // replace a colour or print therefore isn't marked as chosen.
    const chosen = Object.entries(change).every(([field, value]) => recipe[field as keyof Recipe] === value);
    button.type = 'button';
    button.dataset['key'] = key;
    button.setAttribute('aria-pressed', String(chosen));
    button.addEventListener('click', () => this.look.change(change));
    return button;
  }

  private slider({ field, label, least, most }: Extract<Choice, { kind: 'range' }>): HTMLElement {
    const input = make('input', '');
    Object.assign(input, { type: 'range', min: least, max: most, step: 0.01 });
    // Must follow the limits and step: a fresh range runs from 0 to 100 in whole steps, and a
    // build of -0.3 would become 0.
    input.value = String(this.look.recipe[field]);
    input.dataset['key'] = field;
    input.setAttribute('aria-label', texts[label]);
    // 'input' comes at each movement and changes the look coarsely; 'change' comes at the release
    // and makes the whole drag one step to undo.
    input.addEventListener('input', () => this.look.change({ [field]: Number(input.value) }, true));
    input.addEventListener('change', () => this.look.change({ [field]: Number(input.value) }));
    return input;
  }
}
