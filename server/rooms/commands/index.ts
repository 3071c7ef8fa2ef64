import './combat';
import './moves';
import './objects';
import './presence';

export { commandHandlers } from './registry';
