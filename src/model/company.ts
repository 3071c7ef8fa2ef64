import type { Wording } from './texts/wording';

export interface CompanyWorker {
  uid: string;
  full_name?: string;
  profile_picture?: string;
  /** The worker's group, taken over into the user record while they are in the company's rooms. */
  kind?: number;
  /** Administers the company. */
  admin?: boolean;
}

/** The groups that a company's people are in, from those who lead it on. Notices may be for one of them alone. */
export const WORKER_GROUPS = [1, 2, 3, 4] as const;

/** The company (tenant) record: a placeholder until the stored document arrives. */
export class CompanyBean {
  dbId?: string;
  name?: string;
  /** The texts in other languages. */
  wording?: readonly Wording[];
  code?: string;
  /** The company's entry room. */
  room?: string;
  logo?: string;
  /** Shown as the company's logo inside the world. */
  thumbnail?: string;
  /** The company login lets everyone in, straight to `room`. */
  allCanEnter?: boolean;
  workers?: CompanyWorker[];
  npcs?: { id: string }[];
  writs?: { group: string }[];
  mission?: string;
  values?: string;
  description?: string;
  attractions?: string;
  website?: string;
  site?: string;
  /** Pictures for its rooms. Older records hold one address. */
  background?: string | string[];
  companyIcon?: string;
  companyMainThumbnail?: string;
  companyMiddleThumbnail?: string;
  companyThumbnailList1?: string;
  companyThumbnailList2?: string;
  companyThumbnailList3?: string;
  companyThumbnailList4?: string;
  companyThumbnailList5?: string;
  companyThumbnailList6?: string;
  companyThumbnailList7?: string;
  companyThumbnailList8?: string;

  thumbnails: string[] = [];
  carvelosHide = false;
}

export type CompanyDocument = Partial<CompanyBean>;
