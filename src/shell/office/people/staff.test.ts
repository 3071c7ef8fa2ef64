/*
 * Checks the changes to a company's list of workers by applying each to a small fixed document and
 * comparing the outcome. takeOn, assign and dismiss return functions, so every test calls twice:
 * first with the change, then with the company.
 */
import { expect, test } from 'vitest';
import type { CompanyDocument, CompanyWorker } from '../../../model/company';
import type { UserRecord } from '../../../model/user';
import { assign, dismiss, takeOn } from './staff';

const company: CompanyDocument = {
  name: 'Café',
  workers: [
    { uid: 'ana', full_name: 'Ana', kind: 1, admin: true },
    { uid: 'rui', full_name: 'Rui', kind: 2 },
  ],
};
const record: UserRecord = { uid: 'ana', full_name: 'Ana Maria', email: 'ana@x', kind: 9, admin: false };

test('whoever is refreshed keeps group and standing, and nobody brings their own', () => {
  expect(takeOn(record)(company).workers).toEqual([
    { uid: 'ana', full_name: 'Ana Maria', profile_picture: '', kind: 1, admin: true },
    company.workers![1],
  ]);
  // The record brings kind 9 and admin true, yet neither may show up in the new third entry.
  const added = takeOn({ ...record, uid: 'eva', admin: true })(company).workers!;
  expect(added[2]).toEqual({ uid: 'eva', full_name: 'Ana Maria', profile_picture: '' });
});

test('a list that names somebody twice names them once afterwards', () => {
  const twice = { workers: [...company.workers!, { uid: 'ana' }] };
  expect(takeOn(record)(twice).workers!.map(({ uid }) => uid)).toEqual(['ana', 'rui']);
});

test('of several whom older lists name without an id only the one who is meant goes', () => {
  const [ana, rui, none] = [{ full_name: 'Ana' }, { full_name: 'Rui' }, {}] as CompanyWorker[];
  // The spread makes a copy, so the match can't rest on object identity.
  expect(dismiss({ ...ana! })({ workers: [ana!, rui!, none!] }).workers).toEqual([rui, none]);
});

test('changes reach the people who are there by then, and no one else', () => {
  // toEqual treats an undefined property like a missing one, so this proves that no group is left,
  // not that the key is gone.
  expect(assign('rui', { kind: undefined })(company).workers![1]).toEqual({ uid: 'rui', full_name: 'Rui' });
  expect(assign('gone', { admin: true })(company)).toEqual(company);
  expect(dismiss({ uid: 'ana' })(company)).toEqual({ ...company, workers: [company.workers![1]] });
});
