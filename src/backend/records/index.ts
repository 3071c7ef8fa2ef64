import { companyOperations } from './companies';
import { contactOperations } from './contacts';
import type { Context } from './context';
import { eventOperations } from './events';
import { itemOperations } from './items';
import { mapOperations } from './map-tiles';
import { membershipOperations } from './membership';
import { notificationOperations } from './notifications';
import { offeredOperations } from './offered';
import { linkOperations } from './outside-links';
import { serviceOperations } from './outside-services';
import { roomOperations } from './rooms';
import { socialOperations } from './social';
import { talkOperations } from './talk';
import { usageOperations } from './usage';
import { userOperations } from './users';

export type { Context, SharedState } from './context';

/** Every operation on the platform's records. Each subject has a file of its own in this folder. */
export function recordOperations(context: Context) {
  return {
    ...offeredOperations(context),
    ...userOperations(context),
    ...eventOperations(context),
    ...membershipOperations(context),
    ...contactOperations(context),
    ...companyOperations(context),
    ...roomOperations(context),
    ...itemOperations(context),
    ...talkOperations(context),
    ...socialOperations(context),
    ...usageOperations(context),
    ...notificationOperations(context),
    ...linkOperations(context),
    ...serviceOperations(context),
    ...mapOperations(context),
  };
}

export type RecordOperations = ReturnType<typeof recordOperations>;
