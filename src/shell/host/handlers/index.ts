import './account';
import './conference';
import './game-flow';
import './position';
