import type { Context } from '../context';
import { companyOperations } from './companies';
import { contactOperations } from './contacts';
import { eventOperations } from './events';
import { itemOperations } from './items';
import { membershipOperations } from './membership';
import { notificationOperations } from './notifications';
import { linkOperations } from './outside-links';
import { serviceOperations } from './outside-services';
import { questOperations } from './quests';
import { roomOperations } from './rooms';
import { socialOperations } from './social';
import { mapOperations } from './street-views';
import { talkOperations } from './talk';
import { usageOperations } from './usage';
import { userOperations } from './users';

/** Nothing here calls these operations: they are promised, by these names, to those who build on the platform. */
export const offeredOperations = (context: Context) => ({
  ...userOperations(context),
  ...eventOperations(context),
  ...membershipOperations(context),
  ...contactOperations(context),
  ...companyOperations(context),
  ...roomOperations(context),
  ...itemOperations(context),
  ...questOperations(context),
  ...socialOperations(context),
  ...mapOperations(context),
  ...talkOperations(context),
  ...usageOperations(context),
  ...notificationOperations(context),
  ...linkOperations(context),
  ...serviceOperations(context),
});
