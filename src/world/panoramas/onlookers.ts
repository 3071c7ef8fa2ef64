/*
 * Keeps one sign for each other person and feeds it from the events of people and talk. Those
 * already present are met first, later ones as they come, and both go through the same method.
 * Events only update an onlooker's state; the step then decides who is in the user's picture and
 * gets a direction. Releasing ends the listening before the signs are taken down.
 */
import { sameSpace } from '../../model/same-space';
import { clickOn } from '../characters/clicks';
import type { Client } from '../client/client';
import type { Person } from '../client/people';
import { Onlooker } from './onlooker';
import type { Signs } from './signs';

/** More signs would hide the picture; the others are in the list of people. */
const MOST = 12;

/** The others in the room's pictures: who is in the same one is noticed, heard and can be spoken to. */
export class Onlookers {
  private readonly known = new Map<string, Onlooker>();
  private readonly end: () => void;

  constructor(
    private readonly client: Client,
    private readonly signs: Signs,
  ) {
    const { people, talk, engine } = client;
    for (const person of people.all) this.meet(person);
    const listeners = [
      people.on('came', (person) => this.meet(person)),
      people.on('moved', ({ uid }, position) => this.known.get(uid)?.reported(position, engine.time)),
      people.on('said', ({ uid }) => this.known.get(uid)?.say(engine.time)),
      people.on('left', ({ uid }) => this.part(uid)),
    ];
    const speaking = talk?.on('speaking', (uid, speaks) => this.known.get(uid)?.speak(speaks));
    this.end = () => {
      for (const listener of listeners) people.off(listener);
      if (speaking) talk?.off(speaking);
    };
  }

  step(): void {
    const { engine, pose } = this.client;
    // Places go in the order people were met, since a Map keeps insertion order. A thirteenth
    // person in the picture gets no direction, but still counts as seen.
    let free = MOST;
    for (const onlooker of this.known.values()) {
      const isHere = this.isHere(onlooker.person);
      onlooker.step(engine.time, isHere && free > 0);
      if (isHere) free -= 1;
      // Whoever is in the same picture stands right beside the user.
      onlooker.person.seenAt = isHere ? pose.at : undefined;
    }
  }

  release(): void {
    this.end();
    for (const uid of [...this.known.keys()]) this.part(uid);
  }

  private meet(person: Person): void {
    const { client, known, signs } = this;
    // Without the check for known people, a second meeting would replace the entry and leave the
    // first sign hanging with nothing to take it down.
    if (person.uid === client.uid || known.has(person.uid)) return;
    const onlooker = new Onlooker(person, () => clickOn(client, { person, translation: client.pose.at }));
    // A position known beforehand is reported now, as the next move may be long in coming.
    if (person.position) onlooker.reported(person.position, client.engine.time);
    known.set(person.uid, onlooker);
    signs.hang(onlooker);
  }

  private part(uid: string): void {
    const onlooker = this.known.get(uid);
    if (onlooker) this.signs.takeDown(onlooker);
    this.known.delete(uid);
  }

  private isHere({ position }: Person): boolean {
    // Somebody without a position yet counts as elsewhere.
    return !!position && sameSpace(position.sp, this.client.visit.mySpace);
  }
}
