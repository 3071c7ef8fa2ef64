/*
 * Checks the rule for file names from two sides: what readNames gets out of good names, and which
 * lines validateBackgroundPhotoFiles writes about bad ones. The second half compares whole
 * Portuguese sentences, so the bare import of the texts has to run first, and a change to those
 * sentences has to be made here too.
 */
import { expect, test } from 'vitest';
import { dictionary } from '../../texts/dictionary';
import { readNames, validateBackgroundPhotoFiles } from './file-names';
import './making.texts';

/**
 * Stands in for the translation function that the validator asks for, fixed to one language.
 */
const inPortuguese = (key: string) => dictionary.pt[key]!;
/**
 * Gives the lines about problems alone, and an empty list when the names are valid.
 */
const problemsOf = (...names: string[]) => {
  // The validator reads nothing of a file but its name, so plain objects will do.
  const checked = validateBackgroundPhotoFiles(
    names.map((name) => ({ name })),
    inPortuguese,
  );
  // The message begins with a heading and an empty line; slice(2) drops both. A heading of two
  // lines would shift this.
  return checked.valid ? [] : checked.message.split('\n').slice(2);
};

// Ids stay strings, so '7' and '07' are two pictures. A name is cut at its first dot:
// 'id-4.final.png' is read as 'id-4'. Parts that aren't 't' are passed over, like the 'x' here,
// and a picture may lead to itself, since its own id counts as present.
test.each<[names: string[], files: [id: string, ...ways: string[]][]]>([
  [
    ['id-1-t-2.png', 'id-2-t-1.png'],
    [
      ['1', '2'],
      ['2', '1'],
    ],
  ],
  [['lobby-id-3-t-3.png'], [['3', '3']]],
  [
    ['id-7.png', 'id-07.jpg', 'id-4.final.png'],
    [['7'], ['07'], ['4']],
  ],
  [
    ['id-1-x-t-2-t-3.png', 'id-2.png', 'id-3.mp4'],
    [['1', '2', '3'], ['2'], ['3']],
  ],
])('%j say how the pictures hang together', (names, files) => {
  // The empty list matters as much as the files: a way to a missing id would still leave the files
  // as expected.
  expect(readNames(names)).toEqual({ files: files.map(([id, ...ways]) => ({ id, ways })), problems: [] });
});

// In 'tour.2-id-4.png' the cut at the first dot leaves 'tour', so the id is never seen. In the
// last row the ways are told in the order of object keys: whole numbers rise, 3 before 20, but
// '010' with its leading zero is an ordinary string key and comes after them, though its file came
// first. The ways of one file keep their order, 8 before 7.
test.each<[names: string[], problems: string[]]>([
  [['ID-1.png'], ['Arquivo "ID-1.png" não possui "id-<ID>" corretamente formatado.']],
  [['tour.2-id-4.png'], ['Arquivo "tour.2-id-4.png" não possui "id-<ID>" corretamente formatado.']],
  [['id-1a.png'], ['Arquivo "id-1a.png" possui ID inválido: "1a". IDs devem ser numéricos.']],
  [['id-5.png', 'id-5.jpg'], ['ID duplicado encontrado: "5" no arquivo "id-5.jpg".']],
  [['id-1-t.png'], ['Transição mal formatada em "id-1-t.png". Exemplo correto: id-160-t-161.']],
  [
    // First what is wrong with each file; then the ways to nowhere, small numbers first.
    ['id-010-t-9.png', 'id-20-t-8-t-7.png', 'id.png', 'id-3-t-6.png'],
    [
      'Arquivo "id.png" não possui "id-<ID>" corretamente formatado.',
      'Arquivo com id "3" possui transição para ID inexistente: "6".',
      'Arquivo com id "20" possui transição para ID inexistente: "8".',
      'Arquivo com id "20" possui transição para ID inexistente: "7".',
      'Arquivo com id "010" possui transição para ID inexistente: "9".',
    ],
  ],
])('%j are named with what is wrong', (names, problems) => {
  // Compares the order too, not just which problems there are.
  expect(problemsOf(...names)).toEqual(problems);
});
