/** What takes part in the host: each file registers itself. */
import './core/belongings';
import './core/settling';
import './handlers';
import './presence/part';
