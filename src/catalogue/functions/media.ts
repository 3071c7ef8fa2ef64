import type { SpaceTransition } from '../../model/room';
import { get, json, post, tells, text as textAnswer } from './declare';
import { id, optional, text, words } from './readers';

/** Something a search found. Each service describes its finds in its own way. */
type Find = Record<string, unknown>;

export const mediaFunctions = {
  /** The access that pages show to the AI service. */
  getKey: tells({}, textAnswer),
  getMetaDataPanoId: tells(
    { panoId: id },
    json<{ transitions: SpaceTransition[]; tilt: number; heading: number; roll: number }>(),
  ),
  /** Pictures, models and sounds, or the task that makes them; a spoken text comes as a file. */
  getAdminAssets: get(
    {
      term: text,
      kind: words,
      voice: optional(text),
      avatar: optional(text),
      page: optional(text),
      lang: optional(text),
    },
    json<{ data?: Find[] | { task_id?: string; video_id?: string }; results?: Find[] }>(),
  ),
  getElevenLabsVoices: tells({}, json<{ voices: (Find & { voice_id: string })[] }>()),
  getHeyGenVoices: tells({}, json<{ data: { voices: (Find & { voice_id: string })[] } }>()),
  getHeyGenAvatars: tells({}, json<{ data: { avatars: (Find & { avatar_id: string })[] } }>()),
  getHeyGenVideoStatus: tells({ taskId: id }, json<{ data: { status: string; video_url?: string } }>()),
  /** Copies a file from outside into a room's icons; the answer’s first entry is its address. */
  downloadAndStore: post({ externalLink: words, path: words }, json<string[]>()),
  /** Makes a shared document of this type and answers with its address. */
  addFilesOnFolder: post({ user: id, type: words, name: words }, textAnswer),
};
