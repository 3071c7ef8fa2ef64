/** What the world tells of the things and pictures in a room. */
import './things/decorations';
import './rooms/grids';
import './things/items';
import './rooms/panoramas';
import './rooms/furnish/placing';
import './rooms/undo';
