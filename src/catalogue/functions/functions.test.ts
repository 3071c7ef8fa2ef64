/*
 * Pins down how questions to cloud functions are read. In the table, an object as third entry is
 * the cleaned record that must come out, while a string is the path of the field that must be
 * refused.
 */
import { expect, it } from 'vitest';
import { WrongQuestion, functions, readQuestion } from '.';
import type { FunctionForm } from './declare';

it.each([
  ['getUser', { uid: -5, admin: true }, { uid: '-5' }],
  ['getUser', { uid: '../rooms/1' }, 'uid'],
  ['getUser', {}, 'uid'],
  ['getUser', { uid: '__proto__' }, 'uid'],
  // An address carries everything as text.
  [
    'userLoggedOff',
    { uid: 'a', roomId: '7', logged: '12', activeItens: '[{"objectId":3,"start":"4"}]' },
    { uid: 'a', roomId: '7', logged: 12, activeItens: [{ objectId: '3', start: 4 }] },
  ],
  ['userLoggedOff', { uid: 'a', roomId: '7', activeItens: '[{"objectId":"a/b"}]' }, 'activeItens.0.objectId'],
  ['subscribeMail', { email: ' Ana@X.org ' }, { email: 'ana@x.org' }],
  ['sendLamports', { uid: 'a', quantity: 'NaN' }, 'quantity'],
  ['buyZintels', { token: 't', holder: 'A', brand: 'b', quantity: -3, id: 'a', kind: 'user' }, 'quantity'],
  ['getWallet', { id: 'a', kind: 'constructor' }, 'kind'],
] as const)('%s asked with %j', (name, sent, expected) => {
  // Wrapped in a function so that `expect` itself can call it and catch the throw.
  const read = () => readQuestion(functions[name] as FunctionForm, sent);
  if (typeof expected !== 'string') return expect(read()).toEqual(expected);
  expect(read).toThrow(WrongQuestion);
  // The quotes make the whole path count: `uid` wouldn't match a message about `"owner.uid"`.
  return expect(read).toThrow(`"${expected}"`);
});

it('tells a page that knows an earlier form of the question from one that asks nonsense', () => {
  const reasonFor = (question: object) => {
    try {
      return readQuestion(functions.getUser, question);
    } catch (error) {
      return (error as WrongQuestion).reason;
    }
  };
  // A missing field counts as outdated, a malformed one gives no reason. Were nothing thrown, the
  // returned record would match neither.
  expect([reasonFor({}), reasonFor({ uid: '../rooms/1' })]).toEqual(['outdated', undefined]);
});
