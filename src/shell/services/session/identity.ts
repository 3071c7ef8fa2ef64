import type { Stores } from '../../../backend/stores';
import { documents } from '../../../catalogue';
import type { UserRecord } from '../../../model/user';
import type { AccountService } from '../account.service';
import { signedIn } from './signed-in';
import { guestLook, guestPortrait } from './guest-look';

interface Sources {
  accounts: Pick<AccountService, 'restore' | 'refresh' | 'remember' | 'guest'>;
  backend: Pick<Stores, 'records'>;
  guestName: string;
}

/** Who is here: the logged-in user with a fresh record, or a guest. A guest who comes back stays the same one. */
export async function whoIsHere(uidInAddress: string, sources: Sources): Promise<UserRecord> {
  const { accounts } = sources;
  if (await accounts.restore()) return (await accounts.refresh())!;
  const asked = uidInAddress && (await signedInRecord(uidInAddress, sources));
  if (asked) {
    accounts.remember(asked);
    return asked;
  }
  const uid = await accounts.guest();
  return {
    uid,
    avatarUrl: guestLook(uid),
    full_name: sources.guestName,
    tutorial: false,
    profile_picture: guestPortrait(uid),
  };
}

/** An address may name the account, as links between pages do. It counts only for the one that is signed in. */
async function signedInRecord(uid: string, { backend }: Sources): Promise<UserRecord | undefined> {
  return (await signedIn()) === uid ? backend.records.read(documents.users().at(uid)) : undefined;
}
