import { functions, projectOf } from '../../../src/catalogue';
import type { Answer, Visitor } from '../visitor';
import type { Deeds } from '.';

/** Asks a function, as a page of the room that the question names would. Files in a form are small pictures. */
export async function call(who: Visitor, { name, question }: Deeds['call']): Promise<Answer> {
  const { method, body } = functions[name];
  const room = question.room;
  if (typeof room === 'string') await who.isIn(room);
  const written = Object.entries(question).map(([field, value]): [string, string] => [
    field,
    typeof value === 'object' ? JSON.stringify(value) : String(value),
  ]);
  const path = `/functions/${projectOf(name)}/${name}`;
  const answer = await who.town.ask(
    method === 'GET' ? `${path}?${new URLSearchParams(written).toString()}` : path,
    { as: who.person, ...(method === 'POST' && { body: body === 'form' ? formOf(written) : question }) },
  );
  return { ok: answer.status === 200, text: JSON.stringify(answer.body) };
}

/** Stands for a file, which can't be written down. */
export const PICTURE = 'a picture';

function formOf(written: readonly [string, string][]): FormData {
  const form = new FormData();
  for (const [field, value] of written)
    if (value === PICTURE) form.set(field, new Blob(['x'], { type: 'image/png' }), 'x.png');
    else form.set(field, value);
  return form;
}
