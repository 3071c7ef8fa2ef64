import { refusals, type Refused } from '../../src/model/refusals';
import { HttpFault } from '../web/http';

/** Something does not change hands. Thrown inside a deal, it leaves everything as it was. */
export class Refusal extends HttpFault {
  constructor(override readonly reason: Refused) {
    super(409, refusals[reason]);
  }
}
