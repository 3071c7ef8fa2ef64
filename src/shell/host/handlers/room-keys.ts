import { platform } from '../../../model/platform';
import type { AppDataService } from '../../services/app-data.service';

type Bag = Pick<AppDataService, 'instagramUser' | 'userEventContainer'>;

/** Whether the user may use the key that a door or room names: it is theirs, or lies in the bag. */
export function holdsKey(key: string, { instagramUser, userEventContainer = [] }: Bag): boolean {
  return (
    instagramUser?.uid === key || userEventContainer.some(({ param }) => (param?.door || param?.room) === key)
  );
}

/** Whether the user may go on air in the present room. */
export function mayBroadcast({
  instagramUser,
  userEventContainer = [],
  room,
}: Bag & Pick<AppDataService, 'room'>): boolean {
  const isKeyHere = ({ action, param }: (typeof userEventContainer)[number]) =>
    action === 'key' && param?.room === room?.id;
  return instagramUser?.uid === platform.administrator || userEventContainer.some(isKeyHere);
}
