import '../play/play.css';
import './cups.css';
import { Cups } from './cups';

const table = document.querySelector<HTMLElement>('.table')!;
const [WIDTH, HEIGHT] = [400, 640];

/** The table keeps its own measures, which the aim is read in, and is shown as large as the page allows. */
new ResizeObserver(([entry]) => {
  const { width, height } = entry!.contentRect;
  table.style.scale = String(Math.min(width / WIDTH, height / HEIGHT));
}).observe(table.parentElement!);

new Cups().start();
