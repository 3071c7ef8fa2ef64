import type { Answer, Visitor } from '../visitor';

const place = '/v0/b/virtual-worlds/o';

/** Puts a picture there. */
export async function uploadTo({ town, person }: Visitor, path: string): Promise<Answer> {
  const parts = [
    ['application/json', JSON.stringify({ name: path, contentType: 'image/png' })],
    ['image/png', 'x'],
  ];
  const body = parts.map(([kind, held]) => `--part\r\ncontent-type: ${kind}\r\n\r\n${held}\r\n`).join('');
  const { status, body: said } = await town.ask(`${place}?name=${encodeURIComponent(path)}`, {
    as: person,
    body: Buffer.from(`${body}--part--`),
    headers: {
      'content-type': 'multipart/related; boundary=part',
      'x-goog-upload-protocol': 'multipart',
    },
  });
  return { ok: status === 200, text: JSON.stringify(said) };
}

export async function erase({ town, person }: Visitor, path: string): Promise<Answer> {
  const { status } = await town.ask(`${place}/${encodeURIComponent(path)}`, { as: person, method: 'DELETE' });
  return { ok: status < 300, text: '' };
}
