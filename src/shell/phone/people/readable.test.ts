/*
 * Checks that names in capitals come back in ordinary case, and that a name in mixed case stays as
 * stored.
 */
import { expect, test } from 'vitest';
import { readable } from './readable';

test.each([
  ['PRAÇA DA FONTE', 'Praça da Fonte'],
  ['FEITO À MÃO', 'Feito à Mão'],
  ['ÍRIS D’ÁVILA-SÁ E SOUZA', 'Íris D’Ávila-Sá e Souza'],
  ['GRACE’S STALL', 'Grace’s Stall'],
  ['DA VINCI', 'Da Vinci'],
  ['Ana de Sá', 'Ana de Sá'],
])('%s is read as %s', (stored, read) => expect(readable(stored)).toBe(read));
