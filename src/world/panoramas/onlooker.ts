import { sentAt, type PositionDocument } from '../../model/position';
import { cssUrl } from '../../model/safe-url';
import { initialOf } from '../../model/texts/letters';
import { shortened } from '../characters/labels/label';
import { emojiOf, pictureOf, stateOf } from '../characters/signs';
import { Trail, type Place } from '../characters/trail';
import type { Person } from '../client/people';
import { Sign } from './signs';

const SAID_FOR = 5000;
/** Their signs hang a little over the horizon, where they hide least; in radians. */
const HEIGHT = 0.2;

/** Somebody else in the same picture: a photo and a name that hang over what they are looking at. */
export class Onlooker extends Sign {
  private readonly photo = document.createElement('i');
  private readonly words = document.createElement('span');
  private readonly trail = new Trail();
  private readonly place: Place = { x: 0, y: 0, z: 0, yaw: 0 };
  private saidUntil = 0;
  private shown = '';

  constructor(
    readonly person: Person,
    click: () => void,
  ) {
    super('onlooker', click);
    this.element.append(this.photo, this.words);
  }

  reported(report: PositionDocument, now: number): void {
    const { o = 0, f } = report;
    // Everybody stands where the picture was taken.
    this.trail.add({ x: 0, y: 0, z: 0, yaw: Number(o) || 0 }, now, { sent: sentAt(report), last: f });
  }

  say(now: number): void {
    this.saidUntil = now + SAID_FOR;
  }

  speak(speaks: boolean): void {
    this.element.classList.toggle('speaks', speaks);
  }

  step(now: number, isHere: boolean): void {
    this.trail.read(now, this.place);
    this.direction = isHere ? { yaw: this.place.yaw, pitch: HEIGHT } : undefined;
    this.draw(now < this.saidUntil ? this.person.line : undefined);
  }

  /** The page is written to only when something is another than before. */
  private draw(line: string | undefined): void {
    const { person, element, photo, words } = this;
    const { full_name: name = '', profile_picture } = person.record;
    const feeling = emojiOf(person) || stateOf(person);
    const shown = JSON.stringify([name, profile_picture, feeling, line]);
    if (shown === this.shown) return;
    this.shown = shown;
    element.classList.toggle('says', line !== undefined);
    element.ariaLabel = line ? `${name}: ${line}` : name;
    words.textContent = shortened(line ?? name);
    photo.textContent = profile_picture ? '' : initialOf(name);
    photo.style.backgroundImage = cssUrl(profile_picture);
    element.classList.toggle('feels', feeling !== '');
    element.style.setProperty('--feeling', feeling && cssUrl(pictureOf(feeling)));
    this.measure();
  }
}
