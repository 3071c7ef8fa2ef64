import { fileAddress } from '../../../catalogue';
import { guestFigure } from '../../../model/figures';
import { connectedBackend } from '../backend';

/** The figure in which everybody sees this guest. */
export const guestLook = (uid: string) => fileAddress(connectedBackend().config, guestFigure(uid).model);

/** The same as a small picture, for lists of people. */
export const guestPortrait = (uid: string) => guestFigure(uid).portrait;
