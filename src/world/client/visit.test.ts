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
  visit.compareItems([{ ...cup }, { ...book, name: 'Livro molhado' }]);
  visit.removeItem('cup');
  visit.removeItem('cup');
  visit.putItem(cup);
  visit.compareItems([cup]);
  expect(told).toEqual(['+cup', '+book', '~book', '-cup', '+cup', '-book']);
  expect(visit.userItens).toEqual([cup]);
});
