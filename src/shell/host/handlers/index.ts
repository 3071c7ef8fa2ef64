import './account';
import './conference';
import './doors';
import './game-flow';
import './position';
