import type { Client } from '../client/client';
import type { End } from '../client/part';
import { element } from '../notices/own-dialog';
import type { ItemEntity } from './item-entity';
import { use } from './use';

/** Metres, and so many things at most: more than that nobody wants to go through. */
const NEAR = 5;
const MOST = 6;
/** Milliseconds between two looks around. */
const EVERY = 500;
/** Whoever has gone so far, in metres, stands somewhere else. */
const STEP = 0.5;

/** For whoever can't point: a button for each thing and character that stands near, seen while the focus is there. */
export function showWithinReach(client: Client): End {
  const { notices, panels, pose, things } = client;
  const list = element('nav', 'withinReach');
  list.setAttribute('aria-label', notices.text('withinReach'));
  document.body.append(list);
  let shown: readonly ItemEntity[] = [];
  let from = { x: NaN, y: NaN };

  const far = ({ place: { x, y } }: ItemEntity) => Math.hypot(x - pose.at.x, y - pose.at.y);
  const around = () =>
    [...things.all]
      .filter((one): one is ItemEntity => one.isUseful && Boolean(one.name) && !one.hidden && !one.isLifted)
      .filter((one) => far(one) < NEAR)
      .sort((one, other) => far(one) - far(other))
      .slice(0, MOST);
  const button = (thing: ItemEntity) => {
    const one = element('button', '', thing.name);
    one.type = 'button';
    one.addEventListener('click', () => use(client, thing));
    return one;
  };
  const look = () => {
    // The page remembers its last focus while the shell around it has the keys.
    const hasFocus = document.hasFocus() && list.contains(document.activeElement);
    const stays = Math.hypot(pose.at.x - from.x, pose.at.y - from.y) < STEP;
    // Nothing changes its place while somebody goes through the list.
    if (panels.open || (hasFocus && stays && !shown.some(({ destroyed }) => destroyed))) return;
    const found = around();
    from = { x: pose.at.x, y: pose.at.y };
    if (found.length === shown.length && found.every((one, at) => one === shown[at])) return;
    const at = shown.findIndex((_, index) => list.children[index] === document.activeElement);
    const next = Math.max(0, found.indexOf(shown[at]!));
    shown = found;
    list.replaceChildren(...found.map(button));
    if (hasFocus) (list.children[next] as HTMLElement | undefined)?.focus();
  };
  const timer = window.setInterval(look, EVERY);
  return () => {
    window.clearInterval(timer);
    list.remove();
  };
}
