import { ofToday } from '../../src/catalogue';
import type { Fields } from '../contracts';
import { toFields } from './value';
import type { Version } from './version';

/** A document as the server's own code reads it: older ones in the form of today. */
export const recordIn = ({ path, fields }: Pick<Version, 'path' | 'fields'>): Fields =>
  ofToday(path, toFields(fields));
