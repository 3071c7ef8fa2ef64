import { expect } from 'vitest';
import { cases } from '../case';
import type { Person, Town } from '../town';

const place = '/v0/b/virtual-worlds/o';

/** The one form in which the SDK sends a whole file. */
function formOf(bytes: Uint8Array): Uint8Array {
  const head = `--b\r\nContent-Type: application/json\r\n\r\n{}\r\n--b\r\nContent-Type: image/png\r\n\r\n`;
  return new Uint8Array(Buffer.concat([Buffer.from(head), bytes, Buffer.from('\r\n--b--')]));
}

function upload(town: Town, as: Person, name: string, form: Uint8Array) {
  const headers = { 'Content-Type': 'multipart/related; boundary=b' };
  return town.ask(`${place}?name=${encodeURIComponent(name)}`, { as, body: form, headers });
}

export default cases(
  {
    name: 'four large files come at once',
    // The bystander lives in this process, which is busy sending.
    async run(town) {
      const person = await town.person('kenji');
      const film = formOf(new Uint8Array(40_000_000));
      const before = town.memory;
      let most = before;
      const watch = setInterval(() => (most = Math.max(most, town.memory)), 200);
      const uploads = [1, 2, 3, 4].map((n) =>
        upload(town, person, `userprofile/${person.uid}/${n}.mp4`, film),
      );
      const answers = await Promise.all(uploads).finally(() => clearInterval(watch));
      expect(answers.map(({ status }) => status)).toEqual([200, 200, 200, 200]);
      expect(most - before).toBeLessThan(100);
    },
  },
  {
    name: 'a guest fills the disk',
    async run(town) {
      const guest = await town.guest();
      const part = formOf(new Uint8Array(24_000_000));
      const statuses: number[] = [];
      for (let n = 0; n < 5; n++)
        statuses.push((await upload(town, guest, `userprofile/${guest.uid}/${n}`, part)).status);
      expect(statuses).toEqual([200, 200, 200, 200, 413]);
    },
  },
  {
    name: 'somebody replaces a picture that every world starts with',
    async run(town) {
      const name = 'events/1592880902713/tilesets/colors.png';
      const picture = formOf(Buffer.from('mine'));
      expect((await upload(town, await town.person('kenji'), name, picture)).status).toBe(403);
      expect((await upload(town, await town.person('helena'), name, picture)).status).toBe(200);
    },
  },
  {
    name: 'somebody puts pictures into another company’s folder',
    async run(town) {
      const send = async (person: string) =>
        upload(
          town,
          await town.person(person),
          'companies/feitoamao/background/_1.png',
          formOf(Buffer.from('x')),
        );
      expect([(await send('noah')).status, (await send('mateo')).status]).toEqual([403, 200]);
    },
  },
  {
    name: 'an upload that began first wants to replace somebody else’s file',
    async run(town) {
      const [late, early] = [await town.person('kenji'), await town.person('noah')];
      const name = 'events/5/pictures/a.png';
      const begun = await fetch(`${town.origin}${place}?name=${encodeURIComponent(name)}`, {
        method: 'POST',
        headers: { Authorization: `Bearer ${late.idToken}`, 'X-Goog-Upload-Command': 'start' },
        body: '{}',
      });
      const address = begun.headers.get('x-goog-upload-url')!;
      expect((await upload(town, early, name, formOf(Buffer.from('early')))).status).toBe(200);
      const headers = { 'X-Goog-Upload-Command': 'upload, finalize', 'X-Goog-Upload-Offset': '0' };
      expect((await fetch(address, { method: 'POST', headers, body: 'late' })).status).toBe(403);
    },
  },
);
