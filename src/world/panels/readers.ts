import type { Card } from './card';

/** The panel once more as a part of the page, unseen: it is read aloud, and its controls can be reached by key. */
export class ReadAloud {
  private readonly element = document.createElement('section');
  /** What each part of it says and does. */
  private cards: readonly Card[] = [];
  /** Whoever opened the panel by key goes on by key, and comes back there afterwards. */
  private readonly before = document.hasFocus()
    ? document.activeElement?.closest<HTMLElement>('button')
    : undefined;

  constructor() {
    this.element.className = 'panelReading';
    this.element.setAttribute('role', 'dialog');
    this.element.setAttribute('aria-live', 'polite');
    document.body.append(this.element);
  }

  tell(cards: readonly Card[]): void {
    const before = this.cards;
    this.cards = cards.filter(({ look }) => look.name);
    // The panel is drawn anew more often than it says something new. Put in again it would be read again.
    const isSame = (card: Card, at: number) => saysTheSame(card, before[at]);
    if (this.cards.length === before.length && this.cards.every(isSame)) return this.light();
    const isNew = !this.element.hasChildNodes();
    const isByKey = isNew ? this.before : this.element.contains(document.activeElement);
    this.element.replaceChildren(
      ...this.cards.map(({ look: { name = '', act } }, at) => {
        const part = document.createElement(act ? 'button' : 'p');
        part.textContent = name;
        if (act) {
          part.addEventListener('click', () => this.cards[at]?.look.act?.());
          part.addEventListener('focus', () => this.light());
          part.addEventListener('blur', () => this.cards[at] && (this.cards[at].isHot = false));
        }
        return part;
      }),
    );
    this.element.setAttribute('aria-label', this.element.querySelector('p')?.textContent ?? '');
    if (isByKey) this.answer()?.focus();
  }

  end(): void {
    const hadFocus = this.element.contains(document.activeElement);
    this.element.remove();
    if (hadFocus) this.before?.focus();
  }

  /** Whoever goes through the controls by key sees where they are. */
  private light(): void {
    const card = this.cards[[...this.element.children].indexOf(document.activeElement!)];
    if (card) card.isHot = true;
  }

  /** What one most likely wants next; the way out stands before the words. */
  private answer(): HTMLElement | null {
    return this.element.querySelector('p:last-of-type ~ button') ?? this.element.querySelector('button');
  }
}

const saysTheSame = ({ look }: Card, other: Card | undefined) =>
  look.name === other?.look.name && Boolean(look.act) === Boolean(other?.look.act);
