/*
 * Searches media, lists voices and avatars, and has new media made, all by calls to the backend
 * whose answers become Find or Person. Making goes three ways: speech comes back directly as a
 * file, pictures are awaited by watching a task's record, and films by asking for their status
 * again and again. Pictures and films that exceed their time end in an error.
 */
import { inject, Injectable } from '@angular/core';
import { call } from '../../../backend/call';
import { fetchAsset } from '../../../backend/records/outside-services';
import { documents } from '../../../catalogue';
import { newId } from '../../../model/ids';
import type { MediaList } from '../../../model/room';
import { Page } from '../../services/page';
import { findsIn, searchKind, type Find, type Making } from './find';

export interface Person {
  id: string;
  name: string;
  picture?: string;
}

/** Who speaks in what is made. */
export interface Speaker {
  voice?: string;
  avatar?: string;
}

/** Pictures come within a minute or not at all; films take longer. */
const PICTURES = 60_000;
const FILM = 10 * 60_000;
/**
 * The pause between two questions about a film: within the ten minutes of FILM that makes about 60
 * questions at most.
 */
const ASKING = 10_000;

/** The catalogues of media outside the platform, and the services that make some. The backend asks them for us. */
@Injectable({ providedIn: 'root' })
export class Catalogues {
  private readonly page = inject(Page);

  async search(list: MediaList, term: string, page: number): Promise<Find[]> {
    const asked = { term, kind: searchKind(list), page: String(page), lang: this.page.language() };
    return findsIn(list, await call('getAdminAssets', asked));
  }

  async voices(kind: Making): Promise<Person[]> {
    // One service answers with the voices at the top, the other wraps them in `data`.
    const { voices } =
      kind === 'voiceIA' ? await call('getElevenLabsVoices') : (await call('getHeyGenVoices')).data;
    // A name that is empty or no text gives way to the id, so that each voice has something to
    // show.
    return voices.map(({ voice_id, name }) => ({ id: voice_id, name: asText(name) || voice_id }));
  }

  async speakers(): Promise<Person[]> {
    const { avatars } = (await call('getHeyGenAvatars')).data;
    return avatars.map(({ avatar_id, avatar_name, preview_image_url }) => ({
      id: avatar_id,
      name: asText(avatar_name) || avatar_id,
      picture: asText(preview_image_url),
    }));
  }

  /** Has something made, and waits until it is there. */
  async make(kind: Making, term: string, speaker: Speaker): Promise<Find[]> {
    if (kind === 'voiceIA') return [await this.speech(term, speaker)];
    const { data } = await call('getAdminAssets', { term, kind, ...speaker });
    // Making is expected to answer with one object that names a task; a list or nothing means that
    // no task was started.
    if (!data || Array.isArray(data)) return [];
    const addresses = data.video_id
      ? [await this.film(data.video_id)]
      : data.task_id
        ? await this.pictures(data.task_id)
        : [];
    return addresses.map((src) => ({ id: newId(), title: term, src }));
  }

  private async speech(term: string, speaker: Speaker): Promise<Find> {
    const { body } = await fetchAsset({ term, kind: 'voiceIA', ...speaker });
    // The address points into this page's memory and means nothing elsewhere, so the blob itself
    // goes along as `file`.
    return { id: 'iaGeneratorFile', title: term, src: URL.createObjectURL(body), file: body };
  }

  private pictures(task: string): Promise<string[]> {
    return new Promise((resolve, reject) => {
      // Stops both the clock and the watch, whichever of them ended the wait.
      const done = () => {
        clearTimeout(timer);
        end();
      };
      const timer = setTimeout(() => {
        done();
        reject(new Error('The pictures did not come.'));
      }, PICTURES);
      const end = this.page.backend.records.watch(documents.mediaTasks().at(task), (record) => {
        const { generated } = record ?? {};
        // The record may be absent or still without pictures; the watch then simply goes on.
        if (!Array.isArray(generated) || !generated.length) return;
        done();
        resolve(generated.map(String));
      });
    });
  }

  private async film(taskId: string): Promise<string> {
    // The pause stands in the loop's last clause, so the first question is asked at once.
    for (const last = performance.now() + FILM; performance.now() < last; await pause()) {
      const { status, video_url } = (await call('getHeyGenVideoStatus', { taskId })).data;
      // A film that is completed but has no address yet is asked for again.
      if (status === 'completed' && video_url) return video_url;
      if (status === 'failed') break;
    }
    throw new Error('The film did not come.');
  }
}

const asText = (value: unknown): string => (typeof value === 'string' ? value : '');
const pause = () => new Promise((next) => setTimeout(next, ASKING));
