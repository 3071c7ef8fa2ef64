import type { TextKey } from '../../texts/keys';

/** What a company says of itself, in the order of its form. */
export const COMPANY_TEXTS = [
  'name',
  'mission',
  'values',
  'description',
  'attractions',
  'code',
  'website',
] as const;

export type CompanyText = (typeof COMPANY_TEXTS)[number];

export const LABELS: Readonly<Record<CompanyText, TextKey>> = {
  name: 'COMPANY_NAME',
  mission: 'COMPANY_MISSION',
  values: 'COMPANY_VALUES',
  description: 'COMPANY_DESCRIPTION',
  attractions: 'COMPANY_ATTRACTIONS',
  code: 'COMPANY_CODE',
  website: 'COMPANY_WEBSITE',
};

/** People write more than a line here. */
export const LONG: readonly string[] = ['mission', 'values', 'description'];
