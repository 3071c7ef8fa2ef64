import { carousel } from '../../../look/carousel';
import { ask } from './backend';

interface Announced {
  image: string;
  date: string;
  name: string;
}

/** Shows what is on. Without an answer, or without events, the page has no such part. */
export async function showEvents(): Promise<void> {
  const part = document.querySelector<HTMLElement>('.events');
  const list = document.getElementById('EventosCarousel');
  if (!part || !list) return;
  const found = await announced();
  const card = document.getElementById('event-card') as HTMLTemplateElement;
  for (const event of (Array.isArray(found) ? (found as Announced[]) : []).reverse()) {
    const item = (card.content.cloneNode(true) as DocumentFragment).firstElementChild!;
    item.querySelector('img')!.src = event.image;
    item.querySelector('.date')!.textContent = event.date;
    item.querySelector('.name')!.textContent = event.name;
    list.prepend(item);
  }
  groupSlides();
  part.hidden = !list.children.length;
  part.querySelector('.wait')!.remove();
  const frame = part.querySelector<HTMLElement>('.carousel')!;
  frame.hidden = false;
  if (list.children.length) carousel(frame);
}

/** Whoever has lost the network meanwhile is told when it is back. */
async function announced(): Promise<unknown> {
  try {
    const { timeZone: zone } = Intl.DateTimeFormat().resolvedOptions();
    const answer = await ask(`getEvents?${new URLSearchParams({ zone })}`, { method: 'GET' });
    return answer.status === 200 ? await answer.json() : [];
  } catch {
    if (navigator.onLine) return [];
    await new Promise((back) => addEventListener('online', back, { once: true }));
    return announced();
  }
}

/** Each slide shows its own entry and the next three, counting on from the first after the last. */
export function groupSlides(): void {
  const items = [...document.querySelectorAll('.carousel .carousel-item')];
  const entries = items.map((item) => item.firstElementChild!);
  items.forEach((item, i) => {
    for (const ahead of [1, 2, 3]) {
      const copy = entries[(i + ahead) % entries.length]!.cloneNode(true) as Element;
      // Whoever listens hears each event once.
      copy.setAttribute('aria-hidden', 'true');
      item.append(copy);
    }
  });
}
