import { companyOperations } from './companies';
import { contactOperations } from './contacts';
import type { Context } from './context';
import { eventOperations } from './events';
import { mapOperations } from './map-tiles';
import { membershipOperations } from './membership';
import { notificationOperations } from './notifications';
import { offeredOperations } from './offered';
import { serviceOperations } from './outside-services';
import { roomOperations } from './rooms';
import { socialOperations } from './social';
import { userOperations } from './users';

export type { Context, SharedState } from './context';

/**
 * The operations of `CompanyService`. Nothing new joins them: screens ask the stores, and functions of this folder such as
 * `notifyRoom` or `loadBag`. What only others call stands in `offered/`.
 */
export function recordOperations(context: Context) {
  return {
    ...offeredOperations(context),
    ...userOperations(context),
    ...eventOperations(context),
    ...membershipOperations(context),
    ...contactOperations(context),
    ...companyOperations(context),
    ...roomOperations(context),
    ...socialOperations(context),
    ...notificationOperations(context),
    ...serviceOperations(context),
    ...mapOperations(context),
  };
}

export type RecordOperations = ReturnType<typeof recordOperations>;
