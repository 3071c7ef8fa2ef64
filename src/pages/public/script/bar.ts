/**
 * Handles what moves with scrolling or sliding: the navigation bar, the way back to the top and
 * the card track. Each start function looks for its main element and returns when the page has
 * none, so main.ts can call them on pages of different make-up. State such as the track's position
 * lives in the closure of the call.
 */
const by = (id: string) => document.getElementById(id);

/** The bar stays at the top after a little way, and what stood below it doesn't jump. */
export function startBar(): void {
  const bar = by('mainNav');
  if (!bar) return;
  addEventListener('scroll', () => {
    const stays = scrollY > 50;
    bar.classList.toggle('fixed-top', stays);
    // Measured after the class is switched, so the padding matches the bar's height in its present
    // form.
    const { offsetHeight } = document.querySelector<HTMLElement>('.navbar')!;
    document.body.style.paddingTop = stays ? `${offsetHeight}px` : '0';
  });
}

/**
 * Milliseconds, unlike the 300 pixels of scrolling after which the button shows.
 */
const RISE = 300;

export function startBackToTop(): void {
  const button = by('subir');
  if (!button) return;
  addEventListener('scroll', () => button.classList.toggle('show', scrollY > 300));
  button.addEventListener('click', (event) => {
    event.preventDefault();
    const from = scrollY;
    const begun = performance.now();
    const rise = (now: number) => {
      const part = Math.min(1, (now - begun) / RISE);
      // Computed from the starting point, not the current one, so dropped frames don't lengthen
      // the ride. From 1200 px, half the time gives 1200 × 0.25 = 300, and the capped end exactly
      // 0. 'instant' keeps smooth scrolling in the styles from animating each step again.
      scrollTo({ top: from * (1 - part) ** 2, behavior: 'instant' });
      if (part < 1) requestAnimationFrame(rise);
    };
    requestAnimationFrame(rise);
  });
}

/** Cards behind two buttons; the view's width is one step. */
export function startSlideTrack(): void {
  const view = document.querySelector<HTMLElement>('.carousel-container');
  if (!view) return;
  const [previous, next, track] = ['.prev', '.next', '.track'].map((name) =>
    view.parentElement!.querySelector<HTMLElement>(name)!,
  ) as [HTMLElement, HTMLElement, HTMLElement];
  let step = view.offsetWidth;
  // Counted in steps rather than pixels, so after a resize `move(0)` can redraw the same position
  // with the new width.
  let position = 0;
  const move = (by: number) => {
    position += by;
    track.style.transform = `translateX(-${position * step}px)`;
  };
  addEventListener('resize', () => {
    step = view.offsetWidth;
    move(0);
  });
  next.addEventListener('click', () => {
    move(1);
    previous.classList.add('show');
    // The position has already moved on. With a track of 2500 and a step of 1000, 1500 remain
    // after the first click and the button stays; 500 remain after the second and it goes.
    if (track.scrollWidth - position * step < step) next.classList.add('hide');
  });
  previous.addEventListener('click', () => {
    move(-1);
    next.classList.remove('hide');
    if (!position) previous.classList.remove('show');
  });
  // Whoever goes through the cards by keys sees the one they are on.
  track.addEventListener('focusin', ({ target }) => {
    const wanted = Math.floor((target as HTMLElement).offsetLeft / step);
    // `click()` runs the listeners before it returns, so `position` has changed when the loop
    // tests it again, and the buttons' classes stay in step.
    while (position < wanted) next.click();
    while (position > wanted) previous.click();
    // Browsers scroll a focused element into view by themselves; undoing that leaves the transform
    // as the one thing that shifts the cards.
    view.scrollLeft = 0;
  });
}
