import { WORKER_GROUPS } from '../../../model/company';
import type { TextKey } from '../../texts/keys';

type Group = (typeof WORKER_GROUPS)[number];

/** What a group of the company's people is called; nothing for none and for those of older records. */
export const groupOf = (kind: number | undefined): TextKey | undefined =>
  WORKER_GROUPS.includes(kind as Group) ? `WORKER_GROUP_${kind as Group}` : undefined;
