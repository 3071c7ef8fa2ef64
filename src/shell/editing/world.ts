/** What the world tells of the things and pictures in a room. */
import './grids';
import './items';
import './panoramas';
