import { invalid } from './errors';
import type { Value, ValueMap } from './value';

/** What the hosted store takes, in bytes as it counts them. */
const largest = 1_048_576;

/** What people write often or for others to see at once stays small. */
const smaller: Record<string, number> = {
  'userPosition/*/position': 4_000,
  'conferenceUsers/*': 100_000,
  'roomComments/*/comments': 20_000,
  'social-rooms': 20_000,
  'videorooms/*/videos': 10_000,
  'roomView/*/user': 20_000,
  'contact-message': 50_000,
  mailMkt: 5_000,
  'remove-email': 5_000,
};

export function checkSize(path: string, fields: ValueMap): void {
  const family = path
    .split('/')
    .slice(0, -1)
    .map((segment, i) => (i % 2 ? '*' : segment))
    .join('/');
  const limit = Object.hasOwn(smaller, family) ? smaller[family]! : largest;
  const size = nameSize(path) + mapSize(fields) + 32;
  if (size > limit) throw invalid(`The document ${path} has ${size} bytes; ${limit} are the most.`);
}

const textSize = (text: string) => Buffer.byteLength(text) + 1;
const nameSize = (path: string) => path.split('/').reduce((sum, segment) => sum + textSize(segment), 16);

function mapSize(fields: ValueMap): number {
  let size = 0;
  for (const [name, value] of Object.entries(fields)) size += textSize(name) + valueSize(value);
  return size;
}

function valueSize(value: Value): number {
  if (value.stringValue !== undefined) return textSize(value.stringValue);
  if (value.mapValue) return mapSize(value.mapValue.fields ?? {});
  if (value.arrayValue) return (value.arrayValue.values ?? []).reduce((sum, one) => sum + valueSize(one), 0);
  if (value.bytesValue !== undefined) return Buffer.byteLength(value.bytesValue, 'base64');
  if (value.referenceValue !== undefined)
    return nameSize(value.referenceValue.replace(/^.*?\/documents\//, ''));
  if (value.geoPointValue) return 16;
  return value.booleanValue !== undefined || 'nullValue' in value ? 1 : 8;
}
