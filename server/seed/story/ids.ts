/** The quests, and the things that know of them. */
export const UMBRELLA_QUEST = 'guarda-chuva';
export const STAFF_QUEST = 'boas-vindas';
export const CHAIR_QUEST = 'primera-silla';
export const KEY_QUEST = 'chave-do-tadeu';

export const things = {
  cup: '1709400000001',
  postcard: '1709400000002',
  splinter: '1709400000003',
  yellowBell: '1709400000004',
  greenBell: '1709400000005',
  redBell: '1709400000006',
  stool: '1709400000007',
  umbrella: '1709400000008',
  key: '1709400000009',
} as const;

/** The umbrella that everybody takes home. */
export const UMBRELLA_RECIPE = '1709400000011';
