import './ban-watch';
import './event-feed';
import './items';
import './room-feed';
import './room-videos';
import './user-feed';
