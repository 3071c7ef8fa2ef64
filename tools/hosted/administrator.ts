/** `npm run hosted:administrator -- MAIL`: lets somebody who has signed up run the whole platform of a hosted project. */
import { nameAdministrator } from '../../server/accounts/administrators';
import { openProject } from '../../server/hosted/project';
import { stop } from '../hosting/command';
import { signedUp } from './signed-up';

const [email] = process.argv.slice(2);
if (!email) stop('Say whose address it is: npm run hosted:administrator -- ana@example.org');
const project = openProject();
await nameAdministrator(project.documents, await signedUp(project, email));
console.log(`${email} runs the platform now. Open pages show it when they are loaded again.`);
process.exit(0);
