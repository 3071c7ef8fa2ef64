import { changed, isFields, type Fields } from './forms';

/** Under this name a machine finds itself, and no other one. */
const ON_THIS_MACHINE = /^https?:\/\/(?:localhost|127\.0\.0\.1)(?::\d+)?(?=\/v0\/b\/)/;

/** Files of the platform that were noted with the address of the machine they were uploaded on are the site's own. */
export function siteRelative<T>(value: T): T;
export function siteRelative(value: unknown): unknown {
  if (typeof value === 'string') return value.startsWith('http') ? value.replace(ON_THIS_MACHINE, '') : value;
  if (Array.isArray(value)) return changed(value as unknown[], (entry) => siteRelative(entry));
  if (!isFields(value) || Object.getPrototypeOf(value) !== Object.prototype) return value;
  let read: Fields = value;
  for (const name in value) {
    const is = siteRelative(value[name]);
    if (is === value[name]) continue;
    if (read === value) read = { ...value };
    read[name] = is;
  }
  return read;
}
