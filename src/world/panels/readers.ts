import type { Card } from './card';

/** The panel once more as a part of the page, unseen: it is read aloud, and its controls can be reached by key. */
export class ReadAloud {
  private readonly element = document.createElement('section');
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
    const isNew = !this.element.hasChildNodes();
    const isByKey = isNew ? this.before : this.element.contains(document.activeElement);
    this.element.replaceChildren(
      ...cards.flatMap((card) => {
        const { name, act } = card.look;
        if (!name) return [];
        const part = document.createElement(act ? 'button' : 'p');
        part.textContent = name;
        if (act) {
          part.addEventListener('click', act);
          // Whoever goes through the controls by key sees where they are.
          part.addEventListener('focus', () => (card.isHot = true));
          part.addEventListener('blur', () => (card.isHot = false));
        }
        return [part];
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

  /** What one most likely wants next; the way out stands before the words. */
  private answer(): HTMLElement | null {
    return this.element.querySelector('p:last-of-type ~ button') ?? this.element.querySelector('button');
  }
}
