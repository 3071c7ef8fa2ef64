/** `npm run administrator -- MAIL`: lets somebody who has signed up run the whole platform. It must be running. */
import { ADMINISTRATORS } from '../../server/accounts/administrators';
import { ask } from './ask';
import { stop } from './command';

const [email] = process.argv.slice(2);
if (!email) stop('Say whose address it is: npm run administrator -- ana@example.org');
await ask(ADMINISTRATORS, { email });
console.log(`${email} runs the platform now. Open pages show it when they are loaded again.`);
