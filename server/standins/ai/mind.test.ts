/*
 * Tries `answerAs` on one small character that knows two things, each worded in three languages.
 * `talk` turns lines into a conversation and `ask` puts it to the character at a fixed time.
 */
import { expect, test } from 'vitest';
import type { NpcDialog } from '../../../src/model/npc';
import { answerAs, type Said } from './mind';

const pair = (pt: string, es: string, en: string) => ({ pt, es, en });
const tide = pair('A maré sobe às seis.', 'La marea sube a las seis.', 'The tide comes in at six.');
const boat = pair('O barco é do Zeca.', 'El barco es de Zeca.', 'The boat is Zeca’s.');
const when = pair('Quando sobe a maré?', '¿Cuándo sube la marea?', 'When does the tide come in?');
const whose = pair('De quem é o barco azul?', '¿De quién es el barco azul?', 'Whose is the blue boat?');
/**
 * Questions and answers are given in Portuguese alone; `wording` is what links them to the other
 * languages.
 */
const npc: NpcDialog = {
  id: 'nilo',
  name: 'Nilo',
  welcome: 'Oi',
  questions: [{ id: 1, question: when.pt, answer: tide.pt }],
  knowledge: [{ id: 2, question: whose.pt, answer: boat.pt }],
  wording: [tide, boat, when, whose],
};

/**
 * Roles are counted from the end, so the last line is the user's: three lines give user,
 * assistant, user.
 */
const talk = (...lines: string[]): Said[] =>
  lines.map((text, at) => ({ text, role: (lines.length - at) % 2 ? 'user' : 'assistant' }));
/**
 * Local time, so 15:04 reads as 3:04 in whatever zone the tests run.
 */
const ask = (...lines: string[]) => answerAs(npc, talk(...lines), new Date(2024, 2, 6, 15, 4));

test.each([
  ['que horas a maré sobe hoje?', tide.pt],
  ['a que hora sube la marea', tide.es],
  ['when is the tide coming?', tide.en],
  ['whose baot is that', boat.en],
  ['¿Y el barco?', boat.es],
])('"%s" is answered from the record, in its own language', (question, answer) => {
  expect(ask(question)).toBe(answer);
});

test('what it does not know leads to what it knows', () => {
  expect(ask('Do you like elephants?')).toContain(when.en);
  // The tide has been told already, so the other question is offered.
  expect(ask('elephants?', tide.en, 'and what about zebras?')).toContain(whose.en);
});

test('it remembers names, goes on when asked to, and can count', () => {
  expect(ask('me chamo ana', 'Prazer', 'obrigada!')).toContain('Ana');
  // "More" names no subject, so the answer is the record not yet told.
  expect(ask('the tide?', tide.en, 'tell me more')).toBe(boat.en);
  expect(ask('how much is 12 x 12?')).toContain('144');
  expect(ask('what time is it?')).toMatch(/3:04/);
  expect(answerAs(undefined, talk('hola'), new Date())).toMatch(/Hola|Buenas/);
});
