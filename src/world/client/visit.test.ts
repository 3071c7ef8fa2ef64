/*
 * Runs a `Visit` through calls in a fixed order and compares the events it tells and the records
 * it keeps, first for things and then for decorations.
 */
import { expect, test } from 'vitest';
import { Visit } from './visit';

test('the room’s things stay true however often they are told, taken away and put back', () => {
  const visit = new Visit();
  visit.room = { id: 'plaza' };
  const told: string[] = [];
  visit.on('itemAdded', ({ objectId }) => told.push(`+${objectId}`));
  visit.on('itemChanged', ({ objectId }) => told.push(`~${objectId}`));
  visit.on('itemRemoved', ({ objectId }) => told.push(`-${objectId}`));
  const [cup, book] = [
    { objectId: 'cup', name: 'Xícara' },
    { objectId: 'book', name: 'Livro' },
  ];
  visit.compareItems([cup, book]);
  // Copies with equal values count as no change: the cup stays silent, and only the book's new
  // name gives '~book'.
  visit.compareItems([{ ...cup }, { ...book, name: 'Livro molhado' }]);
  visit.removeItem('cup');
  // A second removal of the same thing tells nothing, so '-cup' stands once in the list.
  visit.removeItem('cup');
  visit.putItem(cup);
  // The book is left out of this list, which counts as its removal.
  visit.compareItems([cup]);
  expect(told).toEqual(['+cup', '+book', '~book', '-cup', '+cup', '-book']);
  expect(visit.userItens).toEqual([cup]);
});

test('decorations change where they are kept, and go like things', () => {
  const visit = new Visit();
  const lamp = { objectId: 7, position: { x: 1 } };
  visit.room = { id: 'plaza', roomObjects: [lamp], userItens: [{ objectId: 'cup', name: 'Xícara' }] };
  // The text '7' has to find the lamp stored under the number 7, replacing it rather than adding a
  // second entry.
  visit.putObject({ objectId: '7', position: { x: 2 } });
  visit.putObject({ objectId: 'cup', position: { x: 3 } });
  visit.putParam('7', { link: '/landing' });
  expect(visit.room.roomObjects).toEqual([
    { objectId: '7', position: { x: 2 }, param: { link: '/landing' } },
  ]);
  expect(visit.userItens).toEqual([{ objectId: 'cup', name: 'Xícara', position: { x: 3 } }]);
  visit.removeItem('7');
  expect(visit.room.roomObjects).toEqual([]);
});
