import './account';
import './conference';
import './doors';
import './game-flow';
import './grids';
import './panoramas';
import './position';
