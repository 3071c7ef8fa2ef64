/** What the world tells of the things and pictures in a room. */
import './decorations';
import './grids';
import './items';
import './panoramas';
import './room/furnish/placing';
import './room/undo';
