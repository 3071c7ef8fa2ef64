/*
 * Writes the page's fixed words into their places and then makes the Demo, whose constructor
 * begins the call; window.demo keeps it within reach.
 */
import '../play/play.css';
import './peer.css';
import { fillHead } from '../play/head';
import { Demo } from './demo';
import { texts } from './texts';

const find = (selector: string) => document.querySelector<HTMLElement>(selector)!;

fillHead(find('header'), texts.title);
find('#peers-header').textContent = texts.others;
find('#zero-state').textContent = texts.alone;
find('#my-video').setAttribute('aria-label', texts.me);

declare global {
  interface Window {
    demo: Demo;
  }
}
window.demo = new Demo();
