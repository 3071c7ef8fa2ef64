import type { Card } from './card';

/** The panel once more as a part of the page, unseen: it is read aloud, and its controls can be reached by key. */
export class ReadAloud {
  private readonly element = document.createElement('section');

  constructor() {
    this.element.className = 'panelReading';
    this.element.setAttribute('role', 'dialog');
    this.element.setAttribute('aria-live', 'polite');
    document.body.append(this.element);
  }

  tell(cards: readonly Card[]): void {
    const hadFocus = this.element.contains(document.activeElement);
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
    if (hadFocus) this.element.querySelector('button')?.focus();
  }

  end(): void {
    this.element.remove();
  }
}
