/** Copies from one folder to another in a process of its own, as the command does. */
import { copyData } from '../copy';

const [from, to] = process.argv.slice(2) as [string, string];
await copyData(from, to);
