import './link-from.texts';

/** How every form reads the address that somebody types, or a film. What they refuse is `LINK_WRONG` or `FILM_WRONG`. */
export { filmFrom, linkFrom } from '../../model/typed-address';
