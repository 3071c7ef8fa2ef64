/** A process full of people who walk about a room: each reports ten times a second. */
import { Person, type Place } from './person';

export interface Crowd {
  places: Place[];
  people: { uid: string; idToken: string }[];
}

const between = 100;

process.once('message', async ({ places, people }: Crowd) => {
  const crowd = people.map(({ uid, idToken }, i) => new Person(places[i % places.length]!, uid, idToken));
  await Promise.all(crowd.map((person) => person.enter()));
  for (const person of crowd) person.lookAway();
  crowd.forEach((person, i) => {
    let step = i;
    // Spread over the tenth of a second, as people are.
    setTimeout(
      () => setInterval(() => void person.report(Math.cos(++step / 20), Math.sin(step / 20)), between),
      (i * between) / people.length,
    );
  });
  process.send!('walking');
});
