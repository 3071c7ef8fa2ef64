/*
 * Answers media searches from fixed shelves and makes speech, pictures and films on request. A
 * search is answered directly; a kind containing `IA` must first pass the checks on length and
 * rate. Speech comes back as the reply itself, pictures as a task id whose record `paintAll`
 * writes later, and a film as an id to ask about with `getHeyGenVideoStatus`. Films in the making
 * are kept in this module's memory.
 */
import { randomUUID } from 'node:crypto';
import { documents } from '../../../src/catalogue';
import { newId } from '../../../src/model/ids';
import { countAsked } from '../../ai/patience';
import { Attempts } from '../../fairness/attempts';
import type { Platform } from '../../contracts';
import { speak } from '../../standins/ai/apart';
import { paint } from '../../standins/media/painter';
import * as shelf from '../../standins/media/shelf';
import type { Ware } from '../../standins/media/shelf';
import { HttpFault, machineOf } from '../../web/http';
import { defineFunction, Reply, type Call } from '../registry';

/** Plays the outside catalogues of media, and the services that make pictures, voices and talking films. */

/** What is made costs time, whoever asks. */
const making = new Attempts(20, 60_000);
/**
 * Counted on the text as sent, with the spaces around it.
 */
const LONGEST = 1000;
const PICTURES = 3;
/**
 * Milliseconds for a whole set: with 3 pictures, 500 go by before each.
 */
const PAINTING = 1500;

const catalogues = new Map<string, readonly Ware[]>([
  ['iconSearch', [...shelf.models, ...shelf.things]],
  ['imagesSearch', shelf.pictures],
  ['videoSearch', shelf.films],
]);

defineFunction('getAdminAssets', async ({ term, kind, page, voice, lang }, call) => {
  // Characters speak to guests as well.
  const speaks = kind === 'voiceIA';
  const caller = call.signedIn(speaks ? 'guests too' : undefined);
  const { uid } = caller;
  // Pages run from 1 to 1000: 2.7 becomes 2, -4 becomes 1, and text that is no number gives NaN,
  // which `|| 1` turns into 1.
  const number = Math.min(1000, Math.max(1, Math.floor(Number(page)) || 1));
  const name = namesFor(call, lang);
  if (kind === 'soundSearch') return { results: shelf.find(shelf.sounds, term, number).map(asSound(name)) };
  const searched = catalogues.get(kind);
  if (searched) return { data: shelf.find(searched, term, number).map(asFind(name)) };
  // A kind that is neither searched nor made finds nothing instead of failing.
  if (!kind.includes('IA')) return { data: [] };

  if (!term.trim() || term.length > LONGEST)
    throw new HttpFault(400, 'Say what to make, in a few sentences.');
  // Searches and refused texts have left by now, so they don't use up the limit.
  if (making.tooMany(uid)) throw new HttpFault(429, 'That is a lot at once. Wait a minute.');
  making.count(uid);
  if (caller.guest) countAsked(caller, machineOf(call.request));
  if (speaks) return new Reply(await speak(term, pitchOf(voice)), 'audio/wav');
  if (kind === 'avatarIA') return { data: { video_id: beginFilm() } };
  const task = newId();
  // Not awaited, so the caller has the task id while the painting goes on. The `catch` is needed
  // because nobody else would handle a rejection.
  void paintAll(call.platform, task, term).catch((error: unknown) =>
    console.error('Nothing was painted.', error),
  );
  return { data: { task_id: task } };
});

/** The names of things in the language that the caller reads, else the one that their browser prefers. */
function namesFor({ request }: Call, lang?: string): (ware: Ware) => string {
  const language = lang ?? request.headers['accept-language']?.slice(0, 2) ?? 'pt';
  // The order here must match that of `names` in each ware. `de` isn't listed, so -1 is raised to
  // 0 and the Portuguese name is used.
  const at = Math.max(0, ['pt', 'es', 'en'].indexOf(language));
  return ({ names }) => names[at]!;
}

const asFind = (name: (ware: Ware) => string) => (ware: Ware) => ({
  id: ware.id,
  name: name(ware),
  title: name(ware),
  tags: ware.also?.split(' ') ?? [],
  ...(ware.picture && { thumbnails: [{ url: ware.picture }] }),
  ...(ware.model && { model: ware.model }),
  ...(ware.film && { previews: [{ url: ware.film }] }),
});

const asSound = (name: (ware: Ware) => string) => (ware: Ware) => ({
  id: ware.id,
  name: name(ware),
  tags: ware.also?.split(' ') ?? [],
  previews: { 'preview-hq-mp3': ware.sound },
});

/** Tells the task's record when the pictures are there. */
async function paintAll(platform: Platform, task: string, term: string): Promise<void> {
  const generated: string[] = [];
  for (let number = 1; number <= PICTURES; number++) {
    // One at a time, with a pause: others want to be answered too.
    await new Promise((next) => setTimeout(next, PAINTING / PICTURES));
    const place = `generated/${task}/${randomUUID()}.png`;
    generated.push(await platform.files.put(place, paint(term, number), 'image/png'));
  }
  // Written once, after the last picture, so the record never shows half a set.
  await platform.documents.set(documents.mediaTasks().at(task).path, { generated });
}

const VOICES = [
  { id: 'clara', name: 'Clara', pitch: 1.25 },
  { id: 'otto', name: 'Otto', pitch: 0.7 },
  { id: 'nina', name: 'Nina', pitch: 1 },
];
/**
 * An unknown or absent voice speaks at pitch 1.
 */
const pitchOf = (voice = '') => VOICES.find(({ id }) => id === voice)?.pitch ?? 1;
const voices = VOICES.map(({ id, name }) => ({ voice_id: id, name }));

defineFunction('getElevenLabsVoices', (_, { signedIn }) => signedIn() && { voices });
defineFunction('getHeyGenVoices', (_, { signedIn }) => signedIn() && { data: { voices } });
defineFunction('getHeyGenAvatars', (_, { signedIn }) => {
  signedIn();
  const avatars = ['maya', 'leo', 'sofia', 'kenji', 'amara', 'malik'].map((id) => ({
    avatar_id: id,
    avatar_name: id[0]!.toUpperCase() + id.slice(1),
    preview_image_url: `/assets/people/${id}.jpg`,
  }));
  return { data: { avatars } };
});

/** Films in the making, by id: how often somebody has asked for them. */
const films = new Map<string, number>();

function beginFilm(): string {
  const id = newId();
  films.set(id, 0);
  // A Map keeps the order of insertion, and setting a key again doesn't move it. The first key is
  // therefore the oldest film, and the 201st pushes it out.
  if (films.size > 200) films.delete(films.keys().next().value!);
  return id;
}

defineFunction('getHeyGenVideoStatus', ({ taskId }, { signedIn }) => {
  signedIn();
  const asked = films.get(taskId);
  if (asked === undefined) return { data: { status: 'failed' } };
  films.set(taskId, asked + 1);
  // The first question finds 0 and hears `processing`; the second finds 1 and gets the film. An id
  // that was pushed out has already been answered with `failed`.
  if (!asked) return { data: { status: 'processing' } };
  return { data: { status: 'completed', video_url: shelf.films[0]!.film! } };
});
