/*
 * Runs as soon as it is loaded and wires up the one-page layout. The menu, navbar and dark mode
 * button must already be in the document. A single scroll listener marks the link of the section
 * in view, makes the header sticky and closes the menu. Unless reduced motion is preferred, chosen
 * elements start transparent and glide in when they first come into sight.
 */
import { carousel } from '../../../look/carousel';

/** What a one-page layout does: menu, marked links, a header that stays, dark mode, and parts that come in. */
const navbar = document.querySelector('.navbar')!;
const menu = document.getElementById('menu-icon')!;
/**
 * Icon, navbar and aria-expanded change together here; the click handler reads the current state
 * back from the navbar's class, so there is no separate flag.
 */
const showMenu = (isOpen: boolean) => {
  menu.classList.toggle('bx-x', isOpen);
  navbar.classList.toggle('active', isOpen);
  menu.setAttribute('aria-expanded', String(isOpen));
};
menu.addEventListener('click', () => showMenu(!navbar.classList.contains('active')));

const AHEAD = 150;
addEventListener('scroll', () => {
  for (const { id, offsetTop, offsetHeight } of document.querySelectorAll<HTMLElement>('section')) {
    const begin = offsetTop - AHEAD;
    // A section 600 high at offset 900 counts from 750 up to, but not including, 1350. Between
    // sections nothing is cleared, so the last mark stays.
    if (scrollY < begin || scrollY >= begin + offsetHeight) continue;
    for (const link of navbar.querySelectorAll('a')) link.classList.remove('active');
    // Matches the id anywhere in the href, so links with a path before the # are found too.
    navbar.querySelector(`a[href*="${CSS.escape(id)}"]`)?.classList.add('active');
  }
  document.querySelector('.header')!.classList.toggle('sticky', scrollY > 100);
  showMenu(false);
});

for (const gallery of document.querySelectorAll<HTMLElement>('.gallery.carousel')) carousel(gallery);

const dark = document.getElementById('darkMode-icon')!;
dark.addEventListener('click', () => {
  dark.classList.toggle('bx-sun');
  // `toggle` returns the new state, which keeps aria-pressed true to the class.
  dark.setAttribute('aria-pressed', String(document.body.classList.toggle('dark-mode')));
});

const COMES_FROM = {
  top: '.home-content, .heading',
  bottom: '.home-img img, .services-container, .portfolio-box, .testimonial-wrapper, .contact form',
  left: '.home-content h1, .about-img img',
  right: '.home-content h3, .home-content p, .about-content',
} as const;
const START = { top: '0 -80px', bottom: '0 80px', left: '-80px 0', right: '80px 0' } as const;

// The check encloses the hiding as well: with reduced motion nothing is made transparent that
// would then wait to be shown.
if (!matchMedia('(prefers-reduced-motion: reduce)').matches) {
  const sides = new Map<Element, keyof typeof START>();
  const sight = new IntersectionObserver((entries) => {
    for (const { target, isIntersecting } of entries) {
      if (!isIntersecting) continue;
      // Each element comes in once; scrolling back doesn't repeat it.
      sight.unobserve(target);
      (target as HTMLElement).style.opacity = '';
      // The inline opacity is already gone, so the backwards fill is what keeps the element unseen
      // during the 200 ms delay. The empty last keyframe means the element's own style.
      target.animate([{ opacity: 0, translate: START[sides.get(target)!] }, {}], {
        duration: 2000,
        delay: 200,
        fill: 'backwards',
        easing: 'cubic-bezier(0.2, 0.8, 0.2, 1)',
      });
    }
  });
  for (const [side, elements] of Object.entries(COMES_FROM))
    for (const element of document.querySelectorAll<HTMLElement>(elements)) {
      sides.set(element, side as keyof typeof START);
      element.style.opacity = '0';
      sight.observe(element);
    }
}
