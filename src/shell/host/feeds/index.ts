import './acted';
import './ban-watch';
import './event-feed';
import './in-hand';
import './items';
import './room-feed';
import './room-videos';
import './user-feed';
