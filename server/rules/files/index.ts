import type { Caller } from '../../contracts';
import { editsRoomAt, isCompanyAdmin, isEventAdmin } from '../documents/roles';
import { isFolder } from '../documents/ids';
import type { Request } from '../documents/types';

export interface FileRules {
  mayRead(caller: Caller | undefined, path: string): boolean;
  /** `prefix` is a whole folder with its slash, or what names in it begin with. */
  mayList(caller: Caller | undefined, prefix: string): boolean;
  /** `present` is the file that would be replaced, changed or deleted. */
  mayWrite(caller: Caller | undefined, path: string, present: { owner?: string } | undefined): boolean;
  /** Bytes that one file of the caller may have. */
  largest(caller: Caller): number;
}

const megabyte = 2 ** 20;

/** What people send each other: only who has the full address, with its token, gets it. */
const letters = new Set(['chatFiles', 'waves']);

export function createFileRules(asking: (caller: Caller) => Request): FileRules {
  return {
    largest: ({ guest }) => (guest ? 25 : 2048) * megabyte,
    mayRead: (caller, path) => {
      const [top, owner, folder] = path.split('/');
      if (!caller) return false;
      return top !== 'userprofile' || owner === caller.uid || (folder !== undefined && !letters.has(folder));
    },
    mayList: (caller, prefix) => {
      const [top, owner, ...below] = prefix.split('/');
      if (!caller || owner === undefined) return false;
      return top !== 'userprofile' || (owner === caller.uid && below.length > 0);
    },
    mayWrite: (caller, path, present) => {
      const [top, place, ...below] = path.split('/');
      if (!caller || !place || !below.length) return false;
      if (top === 'userprofile') return place === caller.uid;
      if (caller.guest || (top !== 'events' && top !== 'companies')) return false;
      const request = asking(caller);
      if (top === 'companies') return isCompanyAdmin(request, place);
      // Anybody with an account adds pictures and media; what is there is its owner's and the administrators'.
      if (!present || present.owner === caller.uid) return true;
      const room = below[0] === 'rooms' && !isFolder(below[1]!) ? below[1]! : '';
      return isEventAdmin(request, place) || editsRoomAt(request, room);
    },
  };
}
