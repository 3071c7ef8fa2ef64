import { turn, yawTo } from '../control/yaw';
import type { CharacterContainer3D } from './container-3d';

/** Others so near, in metres, are worth a look. */
const NEAR = 4;
/** As far aside as a head turns. */
const ASIDE = 1.15;
/** How quickly it does, a second. */
const EASE = 4;
/** A voice draws eyes as if its owner stood so much nearer. */
const VOICE = 3;

interface Glance {
  at: CharacterContainer3D | undefined;
  /** Seconds until the next one. */
  left: number;
}

/** Turns heads: people look at whoever speaks or stands near them, and again where their users look. */
export class Attention {
  private readonly glances = new WeakMap<CharacterContainer3D, Glance>();

  step(people: ReadonlyMap<string, CharacterContainer3D>, seconds: number): void {
    const ease = 1 - Math.exp(-EASE * seconds);
    for (const person of people.values()) {
      const { figure } = person;
      const wanted = person.isSelf ? person.lookingAside : this.glance(person, people, seconds);
      const gaze = Math.abs(wanted) > ASIDE ? 0 : wanted;
      figure.stance.gaze += (gaze - figure.stance.gaze) * ease;
    }
  }

  private glance(
    person: CharacterContainer3D,
    people: ReadonlyMap<string, CharacterContainer3D>,
    seconds: number,
  ) {
    let glance = this.glances.get(person);
    if (!glance) this.glances.set(person, (glance = { at: undefined, left: 0 }));
    glance.left -= seconds;
    if (glance.left <= 0) {
      glance.left = 1 + 3 * Math.random();
      glance.at = Math.random() < 0.25 ? undefined : mostInteresting(person, people);
    }
    return glance.at && !glance.at.destroyed ? aside(person, glance.at) : person.lookingAside;
  }
}

const aside = ({ figure: { stance } }: CharacterContainer3D, other: CharacterContainer3D) =>
  turn(stance.yaw, yawTo(stance, other.figure.stance));

function mostInteresting(person: CharacterContainer3D, people: ReadonlyMap<string, CharacterContainer3D>) {
  const { stance } = person.figure;
  let found: CharacterContainer3D | undefined;
  let best = NEAR;
  for (const other of people.values()) {
    if (other === person || other.figure.hidden) continue;
    const { x, y } = other.figure.stance;
    const distance = Math.hypot(x - stance.x, y - stance.y) - (other.label.speaks ? VOICE : 0);
    if (distance >= best || Math.abs(aside(person, other)) > ASIDE) continue;
    best = distance;
    found = other;
  }
  return found;
}
