import { fileAddress } from '../../../backend/catalogue';
import { guestFigure } from '../../../model/figures';
import { connectedBackend } from '../../services/backend';

/** The figure in which everybody sees this guest. */
export const guestLook = (uid: string) => fileAddress(connectedBackend().config, guestFigure(uid).model);
