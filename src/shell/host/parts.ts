/** What takes part in the host: each file registers itself. */
import './core/belongings';
import './things/dressed';
import './things/half-stored';
import './core/room-media';
import './core/settling';
import './feeds';
import './handlers';
import './presence/part';
import './quests/entry';
import './quests/race';
import './requests';
import './talk/participants';
