/*
 * Runs Things over a real PresentRoom and checks that the stored records, the events and what is
 * displayed keep in step. The records live in the visit's room, so the tests read them back from
 * there. Events come even without a view; where display matters, a test passes a stub view whose
 * make returns just the fields that its path through Things touches.
 */
import { expect, test } from 'vitest';
import { Things } from './things';
import { PresentRoom } from './visit';

test('the room’s things stay true however often they are told, taken away and put back', () => {
  const visit = new PresentRoom();
  const things = new Things(visit);
  visit.room = { id: 'plaza' };
  const told: string[] = [];
  things.on('added', ({ objectId }) => told.push(`+${objectId}`));
  things.on('changed', ({ objectId }) => told.push(`~${objectId}`));
  things.on('removed', ({ objectId }) => told.push(`-${objectId}`));
  const [cup, book] = [
    { objectId: 'cup', name: 'Xícara' },
    { objectId: 'book', name: 'Livro' },
  ];
  things.compare([cup, book]);
  // Records are compared as JSON, so the copied cup is passed over and only the renamed book is
  // told as "~book".
  things.compare([{ ...cup }, { ...book, name: 'Livro molhado' }]);
  things.remove('cup');
  // Nothing is left to remove, so this returns before any event.
  things.remove('cup');
  things.put(cup);
  things.compare([cup]);
  expect(told).toEqual(['+cup', '+book', '~book', '-cup', '+cup', '-book']);
  expect(visit.userItens).toEqual([cup]);
});

test('decorations change where they are kept, and go like things', () => {
  const visit = new PresentRoom();
  const things = new Things(visit);
  const [on, off] = ['/on', '/off'].map((link) => ({
    triggers: { onClick: [{ kind: 'openLink', param: { link } }] },
  }));
  const lamp = { objectId: '7', position: { x: 1 } };
  visit.room = { id: 'plaza', roomObjects: [lamp], userItens: [{ objectId: 'cup', name: 'Xícara' }] };
  things.putObject({ objectId: '7', position: { x: 2 }, ...on });
  // The cup is an item, so the new position is merged into its record and the name stays, whereas
  // object 7 was replaced whole.
  things.putObject({ objectId: 'cup', position: { x: 3 } });
  // Only the first click action gets the new param: "/on" becomes "/off", while its kind and the
  // position x 2 stay.
  things.putParam('7', { link: '/off' });
  expect(visit.room.roomObjects).toEqual([{ objectId: '7', position: { x: 2 }, ...off }]);
  expect(visit.userItens).toEqual([{ objectId: 'cup', name: 'Xícara', position: { x: 3 } }]);
  things.remove('7');
  expect(visit.room.roomObjects).toEqual([]);
});

test('what the user holds stays in the hand whatever others say of its place, and is found there in the end', () => {
  const visit = new PresentRoom();
  const things = new Things(visit);
  visit.room = { id: 'plaza', userItens: [{ objectId: 'cup', name: 'Xícara', position: { x: 1 } }] };
  things.show({
    make: (record) =>
      ({
        dbObject: record,
        placeNow: {},
        placeAt: () => undefined,
        // Runs only when a shown thing is renewed, by which time the cup constant below is set;
        // the first display goes through make.
        updateItemFromDb: (told: object) => Object.assign(cup()!, { dbObject: told }),
      }) as never,
  });
  const cup = () => things.find('cup');
  const letGo = things.hold('cup');
  // The record takes x 5 at once, but a held thing is renewed with its own old place, so its
  // dbObject keeps x 1.
  things.move('cup', { position: { x: 5 } });
  things.put({ ...things.records[0]!, name: 'Xícara azul' });
  expect(cup()!.dbObject).toMatchObject({ name: 'Xícara azul', position: { x: 1 } });
  // Letting go displays the stored record again, now without the hold, and x 5 arrives.
  letGo();
  expect(cup()!.dbObject.position).toEqual({ x: 5 });
});

test('what has yet to come stays known as such when all is made anew, and the room’s things become known once', () => {
  const visit = new PresentRoom();
  const things = new Things(visit);
  visit.room = { id: 'cellar' };
  const told: unknown[] = [];
  things.on('shown', () => told.push('shown'));
  things.on('rebuilt', (away) => told.push(away));
  things.show({ make: (dbObject) => ({ dbObject, destroy: () => undefined }) as never });
  // News of one of them may come before all of them do.
  things.put({ objectId: 'medal' });
  // The put created the list of items but marked the room as partly told, so it doesn't count as
  // known although a view is set.
  expect([things.areShown, told]).toEqual([false, []]);
  things.compare([{ objectId: 'medal' }, { objectId: 'box' }]);
  things.compare([{ objectId: 'medal' }, { objectId: 'box' }]);
  things.find('medal')!.forceInvisible = true;
  things.rebuild(() => undefined);
  // The splice also empties the log, so the checks below start from nothing.
  expect(told.splice(0)).toEqual(['shown', ['medal']]);

  // Who asks later to have them shown waits for them all the same.
  const later = new Things(visit);
  later.on('shown', () => told.push('shown'));
  // The room already has its items and this instance has no partial mark for it, so the comparison
  // isn't a first one: it drops the box and leaves "shown" to the call of show.
  later.compare([{ objectId: 'medal' }]);
  expect(told).toEqual([]);
  later.show({ make: (dbObject) => ({ dbObject, destroy: () => undefined }) as never });
  expect(told).toEqual(['shown']);
});

test('a fire that gets a look becomes a thing that burns', () => {
  const things = new Things(new PresentRoom());
  const made: (string | undefined)[] = [];
  things.show({
    make(dbObject) {
      made.push(dbObject.model);
      return { dbObject, destroy: () => undefined, updateItemFromDb: () => undefined } as never;
    },
  });
  const fire = { objectId: 'fire', kind: 'particle' };
  things.put(fire);
  things.put({ ...fire, name: 'Fogo' });
  things.put({ ...fire, model: 'bowl' });
  // Three puts make two things: the new name only renews the first, while the model changes the
  // kind shown and calls make again.
  expect(made).toEqual([undefined, 'bowl']);
});
