import { documents } from '../../../../src/catalogue';
import { idText } from '../../../../src/model/ids';
import { bagOf, type Deal, type Place } from '../../../wealth';

export { changeOne, thingIn } from '../../../wealth';

/** Somebody's bag, in which things arrive in the world that the person is in. */
export async function bagIn(deal: Deal, uid: string): Promise<Place> {
  return bagOf(uid, idText((await deal.get(documents.users().at(uid).path))?.event));
}
