/*
 * Sends files to a town's storage and checks what it accepts when they are large, many, unwelcome
 * or more than the disk holds. formOf wraps the bytes, upload sends them through town.ask, and the
 * cases compare the status codes that come back. Uploads sent together are judged by how many
 * succeed, since which of them wins isn't fixed. The case with the full disk opens a Town of its
 * own on a small mounted disk, and takes it down again through onTestFinished.
 */
import { execFileSync, spawnSync } from 'node:child_process';
import { mkdtempSync, rmSync, statfsSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { expect, onTestFinished } from 'vitest';
import { refusals } from '../../../src/model/refusals';
import { cases } from '../case';
import { Town, type Person } from '../town';

const place = '/v0/b/virtual-worlds/o';
const PLAZA = '1644803653158';

/** The one form in which the SDK sends a whole file. */
function formOf(bytes: Uint8Array): Uint8Array {
  // The first part is empty JSON for the metadata, the second the file. The boundary b must be the
  // one that upload names in its header, and the type stays image/png whatever the bytes are.
  const head = `--b\r\nContent-Type: application/json\r\n\r\n{}\r\n--b\r\nContent-Type: image/png\r\n\r\n`;
  return new Uint8Array(Buffer.concat([Buffer.from(head), bytes, Buffer.from('\r\n--b--')]));
}

/**
 * The name is encoded because its slashes belong to the value of the query. Headers in more come
 * last, so they win over the content type.
 */
function upload(town: Town, as: Person, name: string, form: Uint8Array, more: Record<string, string> = {}) {
  const headers = { 'Content-Type': 'multipart/related; boundary=b', ...more };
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
      // Memory is sampled every 200 milliseconds while the uploads run, and only the highest value
      // is kept.
      const watch = setInterval(() => (most = Math.max(most, town.memory)), 200);
      const uploads = [1, 2, 3, 4].map((n) =>
        upload(town, person, `userprofile/${person.uid}/${n}.mp4`, film),
      );
      // The timer stops even if an upload fails, otherwise it would go on running after the case.
      const answers = await Promise.all(uploads).finally(() => clearInterval(watch));
      expect(answers.map(({ status }) => status)).toEqual([200, 200, 200, 200]);
      // The limit is on the growth since before the uploads, which together carry 160,000,000
      // bytes.
      expect(most - before).toBeLessThan(100);
    },
  },
  {
    name: 'a guest fills the disk',
    async run(town) {
      const guest = await town.guest();
      const part = formOf(new Uint8Array(24_000_000));
      const send = async (n: number) => upload(town, guest, `userprofile/${guest.uid}/${n}`, part);
      const statuses = (await Promise.all([1, 2, 3, 4, 5, 6, 7].map(send))).map(({ status }) => status);
      // Four parts make 96,000,000 bytes, and a fifth would make 120,000,000. All seven are on
      // their way at once, so the sum has to hold for uploads that haven't ended yet too.
      expect(statuses.filter((status) => status === 200)).toHaveLength(4);
      expect((await send(8)).status).toBe(413);
    },
  },
  {
    name: 'one machine sends guest after guest to fill the disk',
    async run(town) {
      const part = formOf(new Uint8Array(24_000_000));
      // Its network gives it as many addresses as it likes.
      const from = (n: number) => ({ 'X-Forwarded-For': `2001:db8:9:2::${n}` });
      const statuses: number[] = [];
      // n runs 0, 4, 8 up to 20: six guests with four files each, every guest from another address
      // that shares its first 64 bits with the rest.
      for (let n = 0; n < 24; n += 4) {
        const guest = await town.guest();
        const parts = [0, 1, 2, 3].map((file) =>
          upload(town, guest, `userprofile/${guest.uid}/${file}`, part, from(n)),
        );
        statuses.push(...(await Promise.all(parts)).map(({ status }) => status));
      }
      // Each guest alone stays within the four files that a guest may have, so the three or more
      // refusals among these 24 must come from what they share.
      expect(statuses.filter((status) => status === 200).length).toBeLessThanOrEqual(21);
      const other = await town.guest();
      const picture = formOf(new Uint8Array(1000));
      // Everybody there still has a little room of their own.
      expect((await upload(town, other, `userprofile/${other.uid}/a`, picture, from(99))).status).toBe(200);
      // Same guest, same name and same address as the small picture before: only the size makes
      // the difference.
      expect((await upload(town, other, `userprofile/${other.uid}/a`, part, from(99))).status).toBe(413);
      // Without the header the same file is accepted, so the refusal was tied to the network and
      // not to the guest.
      expect((await upload(town, other, `userprofile/${other.uid}/a`, part)).status).toBe(200);
    },
  },
  {
    name: 'the disk of a platform next door is full, and people go on saving',
    async run(_, skip) {
      const disk = mkdtempSync(join(tmpdir(), 'small-disk-'));
      // Vitest runs these hooks in reverse order: the town closes first, then the disk is
      // unmounted, then its folder goes. An open town would keep the disk busy.
      onTestFinished(() => rmSync(disk, { recursive: true }));
      if (spawnSync('mount', ['-t', 'tmpfs', '-o', 'size=16m', 'small', disk]).status !== 0)
        skip('Only root makes a small disk.');
      onTestFinished(() => void execFileSync('umount', [disk]));
      const town = await Town.open(join(disk, 'data'));
      onTestFinished(() => town.close());
      const kai = await town.person('kenji');
      const save = () =>
        town.write(kai, `userCalendar/${kai.uid}/calendar/long`, { text: 'x'.repeat(900_000) });

      const noah = await town.person('noah');
      const leaver = await town.enter(noah, PLAZA);
      const rubble = join(disk, 'rubble');
      // 16 * 2 ** 20 bytes is the whole size of the disk, and the town's data already takes some
      // of it. The write fails, but what it managed to write stays and leaves the disk full, which
      // the steps below need.
      expect(() => writeFileSync(rubble, new Uint8Array(16 * 2 ** 20))).toThrow('ENOSPC');
      const picture = formOf(new Uint8Array(100_000));
      // The entries are awaited one after the other, and both answers must name the trouble
      // without giving away the path of the disk.
      for (const { body } of [
        await save(),
        await upload(town, kai, `userprofile/${kai.uid}/a.png`, picture),
      ]) {
        expect(JSON.stringify(body)).toContain('The disk is full');
        expect(JSON.stringify(body)).not.toContain(disk);
      }
      // Nobody needs room to sign in, and everybody hears what is missing.
      const bia = await town.person('beatriz');
      const line = await town.realtime(bia);
      const said = await line.ask('p', { p: `userGallery/${bia.uid}/a`, d: 'x'.repeat(30_000) });
      expect(said).toMatchObject({ s: 'error', d: refusals.noRoom });
      line.close();
      // Whoever leaves meanwhile isn't seen there for ever.
      leaver.close();
      // Gives the server time to notice the departure while the disk is still full. Removing the
      // rubble at once would let it note the departure without trouble.
      await pause(200);
      rmSync(rubble);
      expect((await save()).status).toBe(200);
      const looker = await town.realtime(kai);
      const pages = async () => (await looker.ask('g', { p: `attendance/${PLAZA}/${noah.uid}` })).d;
      // The departure couldn't be written down at the time, so the page may still be listed for a
      // while. The poll waits up to ten seconds for that to change.
      await expect.poll(pages, { timeout: 10_000 }).not.toEqual({ page: true });

      // Files end while there is still room for what people write.
      const { bavail, bsize } = statfsSync(disk);
      // The rubble is gone by now, so bavail * bsize is all that is free, and the new file leaves
      // about 1,300,000 bytes of it.
      writeFileSync(rubble, new Uint8Array(bavail * bsize - 1_300_000));
      // The picture of 100,000 bytes would fit, yet it is refused, while the record on the next
      // line is still saved.
      expect((await upload(town, kai, `userprofile/${kai.uid}/b.png`, picture)).status).toBe(402);
      expect((await town.write(kai, `users/${kai.uid}`, { bio: 'Oi' }, ['bio'])).status).toBe(200);
    },
  },
  {
    name: 'somebody replaces a picture that every world starts with',
    async run(town) {
      const name = 'events/1592880902713/tilesets/colors.png';
      const picture = formOf(Buffer.from('mine'));
      // The refused attempt comes first, so it meets the picture as the world started with it.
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
      // The calls are awaited in order: noah is turned away before mateo has put a file there.
      expect([(await send('noah')).status, (await send('mateo')).status]).toEqual([403, 200]);
    },
  },
  {
    name: 'an upload that began first wants to replace somebody else’s file',
    async run(town) {
      const [late, early] = [await town.person('kenji'), await town.person('noah')];
      const name = 'events/5/pictures/a.png';
      // Only announces the upload. At this moment nobody has a file of that name, so nothing
      // stands against it yet.
      const begun = await fetch(`${town.origin}${place}?name=${encodeURIComponent(name)}`, {
        method: 'POST',
        headers: { Authorization: `Bearer ${late.idToken}`, 'X-Goog-Upload-Command': 'start' },
        body: '{}',
      });
      const address = begun.headers.get('x-goog-upload-url')!;
      expect((await upload(town, early, name, formOf(Buffer.from('early')))).status).toBe(200);
      const headers = { 'X-Goog-Upload-Command': 'upload, finalize', 'X-Goog-Upload-Offset': '0' };
      // The address alone says whose upload this is, as no token is sent. The right to the name
      // has to be judged again when the bytes arrive, since noah's file has taken it in between.
      expect((await fetch(address, { method: 'POST', headers, body: 'late' })).status).toBe(403);
    },
  },
);
