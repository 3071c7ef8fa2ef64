import { readParts } from '../files/multipart';

export interface FormFile {
  name: string;
  type: string;
  bytes: Buffer;
}

export interface Form {
  fields: Map<string, string>;
  files: Map<string, FormFile>;
}

/** Reads a form that a page sent with files in it. */
export function readForm(body: Buffer, contentType: string | undefined): Form {
  const form: Form = { fields: new Map(), files: new Map() };
  for (const { headers, body: bytes } of readParts(body, contentType)) {
    const disposition = headers.get('content-disposition') ?? '';
    const name = /[; ]name="([^"]*)"/.exec(disposition)?.[1];
    const file = /filename="([^"]*)"/.exec(disposition)?.[1];
    if (name === undefined) continue;
    if (file === undefined) form.fields.set(name, bytes.toString());
    else
      form.files.set(name, {
        name: file,
        type: headers.get('content-type') ?? 'application/octet-stream',
        bytes,
      });
  }
  return form;
}
