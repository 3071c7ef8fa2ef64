import { asStored, changesAsStored, ofToday } from '../../src/catalogue';
import type { Fields } from '../contracts';
import { toFields, type ValueMap } from './value';

interface Document {
  readonly path: string;
  readonly fields: ValueMap;
}

export const storedIn = (document: Pick<Document, 'fields'> | undefined): Fields | undefined =>
  document && toFields(document.fields);

/** A document as the server's own code reads it: older ones in the form of today. */
export const recordIn = ({ path, fields }: Document): Fields => ofToday(path, toFields(fields));

type Writing = (path: string, fields: Fields) => Fields;

/** What is written of documents that were read so: nothing but what was changed in them. */
export function writingOver(storedAt: (path: string) => Fields | undefined): {
  whole: Writing;
  single: Writing;
} {
  const writing =
    (write: typeof asStored): Writing =>
    (path, fields) => {
      const stored = storedAt(path);
      return stored ? write(path, stored, fields) : fields;
    };
  return { whole: writing(asStored), single: writing(changesAsStored) };
}
