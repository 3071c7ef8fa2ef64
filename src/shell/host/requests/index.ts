import './contact';
import './invitations';
import './meet';
import './teleport';
