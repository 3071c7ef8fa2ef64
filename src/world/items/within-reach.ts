import { inOrder } from '../../model/texts/in-order';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { isForLooking } from '../control/look-around';
import { element } from '../notices/own-dialog';
import type { ItemEntity } from './item-entity';
import { beside, use } from './use';

/** Metres, and so many things at most: more than that nobody wants to go through. */
const NEAR = 5;
/** On tiles characters don't answer from further away. */
const NEAR_ON_TILES = 4;
const MOST = 6;
/** Milliseconds between two looks around. */
const EVERY = 500;
/** Whoever has gone so far, in metres, stands somewhere else. */
const STEP = 0.5;
/** One stops so many metres before a thing, or further off where there is no ground. */
const STOPS = [0.9, 1.8, 2.7, 3.6];

/**
 * For whoever can't point: a button for each thing and character that stands near, seen while the focus is there. The
 * last one shows what else there is in the room, and leads there.
 */
export function showWithinReach(client: Client): End {
  const { notices, panels, pose, things } = client;
  const legs = isForLooking(client.room) ? undefined : client.walk;
  const list = element('nav', 'withinReach');
  list.setAttribute('aria-label', notices.text('withinReach'));
  document.body.append(list);
  const near = client.flat ? NEAR_ON_TILES : NEAR;
  let shown: readonly ItemEntity[] = [];
  let names = '';
  let from = { x: NaN, y: NaN };
  let showsMore = false;
  /** The thing to which a button is leading the user. */
  let goal: ItemEntity | undefined;
  /** Where the focus was when it went to the shell: the browser forgets it while a dialog stands there. */
  let left: ItemEntity | undefined;

  const far = ({ place: { x, y } }: ItemEntity) => Math.hypot(x - pose.at.x, y - pose.at.y);
  /** The nearest first. Of a whole heap of planks one is enough. */
  const around = () => {
    const nearest = new Map<string, ItemEntity>();
    for (const one of things.all) {
      if (!(one.invites && one.name) || one.hidden || one.isLifted) continue;
      const other = nearest.get(one.name);
      if (!other || far(one) < far(other)) nearest.set(one.name, one);
    }
    return [...nearest.values()].sort((one, other) => far(one) - far(other));
  };
  /** The page remembers its last focus while the shell around it has the keys. */
  const hasFocus = () => document.hasFocus() && list.contains(document.activeElement);
  const focused = () => shown.find((_, at) => list.children[at] === document.activeElement);
  const focus = (thing: ItemEntity | undefined) =>
    (list.children[Math.max(0, shown.indexOf(thing!))] as HTMLElement | undefined)?.focus();

  const goTo = (thing: ItemEntity) => {
    const spot = STOPS.map((stop) => beside(thing.place, pose.at, stop)).find(
      (one) => client.ground.way(pose.at, one).length,
    );
    if (!spot) return notices.toast('noWay');
    goal = thing;
    legs?.move(spot);
    pose.once('stopped', () => {
      if (goal !== thing) return;
      goal = undefined;
      const hadFocus = hasFocus();
      showsMore = false;
      show();
      if (hadFocus) focus(thing);
    });
  };
  const button = (text: string, click: () => void) => {
    const one = element('button', '', text);
    one.type = 'button';
    one.addEventListener('click', click);
    return one;
  };
  const buttonOf = (thing: ItemEntity) =>
    legs && far(thing) > near
      ? button(inOrder(`${thing.name} · ${Math.round(far(thing))} m`), () => goTo(thing))
      : button(thing.name, () => use(client, thing));
  const show = () => {
    const all = around();
    const close = all.filter((one) => far(one) < near).slice(0, MOST);
    const found = showsMore ? all.filter((one) => !close.includes(one)) : close;
    const hasMore = Boolean(legs) && !showsMore && close.length < all.length;
    from = { x: pose.at.x, y: pose.at.y };
    const isSame =
      found.length === shown.length &&
      found.every((one, at) => one === shown[at]) &&
      namesOf(found) === names;
    if (isSame && list.childElementCount === found.length + Number(hasMore)) return;
    const hadFocus = hasFocus();
    const last = focused();
    const buttons = found.map(buttonOf);
    if (hasMore) buttons.push(button(notices.text('furtherAway'), showMore));
    shown = found;
    names = namesOf(found);
    renew(list, buttons, found.indexOf(last!));
    if (hadFocus && !hasFocus()) focus(last);
  };
  const showMore = () => {
    showsMore = true;
    show();
  };
  const look = () => {
    const stays = goal || Math.hypot(pose.at.x - from.x, pose.at.y - from.y) < STEP;
    // Nothing changes its place while somebody goes through the list.
    const isTrue = !shown.some(({ destroyed }) => destroyed) && namesOf(shown) === names;
    if (panels.open || (hasFocus() && stays && isTrue)) return;
    if (!hasFocus()) showsMore = false;
    show();
  };
  const leave = (event: FocusEvent) => {
    const at = [...list.children].indexOf(event.target as Element);
    left = event.relatedTarget ? undefined : shown[at];
  };
  const comeBack = () => {
    if (left && document.activeElement === document.body) focus(left);
    left = undefined;
  };
  list.addEventListener('focusout', leave);
  window.addEventListener('focus', comeBack);
  const timer = window.setInterval(look, EVERY);
  return () => {
    window.clearInterval(timer);
    window.removeEventListener('focus', comeBack);
    list.remove();
  };
}

const namesOf = (things: readonly ItemEntity[]) => things.map(({ name }) => name).join('\n');

/** The one with the focus stays in the page: put in anew it would be read aloud again at every step. */
function renew(list: HTMLElement, buttons: readonly HTMLElement[], at: number): void {
  const held = [...list.children].find((one) => one === document.activeElement);
  if (!held || held.textContent !== buttons[at]?.textContent) return list.replaceChildren(...buttons);
  for (const one of [...list.children]) if (one !== held) one.remove();
  held.before(...buttons.slice(0, at));
  held.after(...buttons.slice(at + 1));
}
