interface Carousel {
  /** Milliseconds after which the next picture comes by itself, unless somebody is looking at this one. */
  every?: number;
}

/**
 * Brings a row of pictures to life: buttons, bullets, a mouse that pulls, and after the last one the first again. The
 * browser itself scrolls and snaps, so fingers and keys work without this. Inside `root` stand `.slides` with a child for
 * each picture, `.previous`, `.next` and `.bullets`, which is filled here. Returns the end of it.
 */
export function carousel(root: HTMLElement, { every }: Carousel = {}): () => void {
  const strip = root.querySelector<HTMLElement>('.slides')!;
  const slides = [...strip.children] as HTMLElement[];
  const ended = new AbortController();
  const { signal } = ended;
  const left = (slide: HTMLElement) => slide.offsetLeft - slides[0]!.offsetLeft;
  const distance = (slide: HTMLElement) => Math.abs(left(slide) - strip.scrollLeft);
  const at = () =>
    slides.reduce((best, slide, i) => (distance(slide) < distance(slides[best]!) ? i : best), 0);
  const show = (place: number) =>
    strip.scrollTo({ left: left(slides[(place + slides.length) % slides.length]!), behavior: 'smooth' });

  const bullets = slides.map((slide, i) => {
    const bullet = Object.assign(document.createElement('button'), {
      type: 'button',
      ariaLabel: nameOf(slide, i),
    });
    bullet.addEventListener('click', () => show(i), { signal });
    return bullet;
  });
  root.querySelector('.bullets')?.replaceChildren(...bullets);
  const mark = () => bullets.forEach((bullet, i) => bullet.setAttribute('aria-current', String(i === at())));
  mark();
  strip.addEventListener('scroll', mark, { signal, passive: true });
  for (const button of root.querySelectorAll<HTMLElement>('.previous, .next')) button.dataset['quick'] = '';
  root.querySelector('.previous')?.addEventListener('click', () => show(at() - 1), { signal });
  root.querySelector('.next')?.addEventListener('click', () => show(at() + 1), { signal });
  pulledByMouse(strip, () => show(at()), signal);

  if (every && !matchMedia('(prefers-reduced-motion: reduce)').matches) {
    const goOn = setInterval(() => {
      if (!root.matches(':hover, :focus-within') && !document.hidden) show(at() + 1);
    }, every);
    signal.addEventListener('abort', () => clearInterval(goOn));
  }
  return () => ended.abort();
}

const nameOf = (slide: HTMLElement, place: number) =>
  slide.querySelector('figcaption, img[alt]:not([alt=""])')?.textContent?.trim() || String(place + 1);

/** Fingers do this without help. */
function pulledByMouse(strip: HTMLElement, settle: () => void, signal: AbortSignal): void {
  let from: number | undefined;
  strip.addEventListener(
    'pointerdown',
    (event) => {
      if (event.pointerType !== 'mouse' || event.button) return;
      event.preventDefault();
      from = event.clientX + strip.scrollLeft;
      strip.setPointerCapture(event.pointerId);
      strip.classList.add('pulled');
    },
    { signal },
  );
  strip.addEventListener(
    'pointermove',
    ({ clientX }) => {
      if (from !== undefined) strip.scrollLeft = from - clientX;
    },
    { signal },
  );
  strip.addEventListener(
    'lostpointercapture',
    () => {
      from = undefined;
      strip.classList.remove('pulled');
      settle();
    },
    { signal },
  );
}
