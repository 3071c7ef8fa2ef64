import type { Deed } from './deeds';

/** A path without the names that differ from one record to the next. */
export const familyOf = (path: string): string =>
  path
    .split('/')
    .map((name, at) => (at % 2 ? '*' : name))
    .join('/');

/** Of the realtime store, whose names lie on no fixed level. */
export const topOf = (path: string): string => path.split('/', 1)[0]!;

/** What a deed is, in few words: the same for all that do the same to other things. */
export function labelOf(deed: Deed): string {
  switch (deed.do) {
    case 'call':
      return deed.name;
    case 'write': {
      const each = deed.writes.map(
        ({ path, set, change }) => `${set ? 'set' : change ? 'change' : 'delete'} ${familyOf(path)}`,
      );
      return [...new Set(each)].sort().join(' + ');
    }
    case 'tell':
      return `${{ p: 'put', m: 'merge', o: 'leave' }[deed.by]} ${topOf(deed.path)}${deed.value === null ? ' away' : ''}`;
    case 'together':
      return [...new Set(deed.deeds.map(labelOf))].sort().join(' & ');
    case 'many':
      return labelOf(deed.deed);
    case 'play':
      return deed.command;
    case 'compare':
      return `compare by ${deed.by}`;
    case 'read':
    case 'list':
    case 'follow':
      return `${deed.do} ${deed.do === 'follow' && deed.values ? topOf(deed.path) : familyOf(deed.path)}`;
    case 'hear':
    case 'upload':
    case 'erase':
      return `${deed.do} ${topOf(deed.path)}`;
    default:
      return deed.do;
  }
}
