/** The voices of the service that reads aloud, each with its height against the middle one, for those who make their own. */
const HEIGHTS = { onyx: 0.72, echo: 0.86, fable: 0.98, alloy: 1.08, nova: 1.24, shimmer: 1.4 } as const;
export type VoiceName = keyof typeof HEIGHTS;

const MEN: readonly VoiceName[] = ['echo', 'onyx'];
const WOMEN: readonly VoiceName[] = ['nova', 'shimmer'];

export const isVoice = (name: string): name is VoiceName => Object.hasOwn(HEIGHTS, name);

/** The voice that a record means: by its name, or in words ("Brazilian Portuguese Female"). Others sound alike each time. */
export function voiceNamed(words: string): VoiceName {
  const name = words.trim().toLowerCase();
  if (isVoice(name)) return name;
  if (/female|feminin|femenin|mulher|mujer|woman/.test(name)) return WOMEN[0]!;
  if (/male|masculin|homem|hombre|man\b/.test(name)) return MEN[0]!;
  const all = Object.keys(HEIGHTS) as VoiceName[];
  const sum = [...name].reduce((total, letter) => total + letter.codePointAt(0)!, 0);
  return all[sum % all.length]!;
}

export const voiceHeight = (words: string): number => HEIGHTS[voiceNamed(words)];
