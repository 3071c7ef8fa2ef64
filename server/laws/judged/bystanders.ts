import { isDeepStrictEqual } from 'node:util';
import type { Fields } from '../../contracts';
import { hasWorth } from '../../rules/documents/wealth';
import { LINES } from '../../realtime/old-news';
import { isOpen } from '../../rules/presence';
import { familyOf, labelOf, topOf } from '../told';
import { witness, type Change } from '../witness';
import type { Breach, Happened, Law } from '.';

/** What strangers may plainly change of what others have: what becomes of it and by what, and why. */
const may: readonly (readonly [form: RegExp, why: string])[] = [
  [/^social-rooms\/\* (views|likes|likes,views) by/, 'Who looks at a card or likes it is counted.'],
  [/^(user|room|event)_notifications read by/, 'The first who reads a notice marks it.'],
  [/^conferenceUsers\/\* gone by/, 'The last one clears the list of those who talk away.'],
  [/^clearing\/\* /, 'What was deleted goes in pieces, whoever does something meanwhile.'],
  [/^event_emojis gone /, 'Emojis that have flown go after a minute.'],
  [/^letIn /, 'How long somebody may come back is the server’s own note, and runs out.'],
  [/ more by /, 'Whoever is given something has more of it.'],
  [/ gone by (.* & )?(collectItem|packItem)/, 'Loose things are there to be taken.'],
  [
    / thrown away by (.* [&+] )?(collectItem|packItem|delete roomObjects)/,
    'What is worth nothing, such as a note, may go for good.',
  ],
  [
    /^container\/\*\/itens\/\* (gone|quantity) by (.* & )?takeStoredItem/,
    'So is what lies in a chest, for whoever gets into its room.',
  ],
  [
    / (position|position,rotation|rotation) by (.* & )?(questStep|npcChoice)/,
    'A quest puts its things back.',
  ],
  [/^(wallets|ledger|harvests|tokens|nfts)\/\* .* by (?!look)/, 'The law of worth sees to it.'],
];

/** What the server clears away by itself when its time has come, whatever somebody does then. */
const PASSING = /^(conferenceUsers\/\*|userPosition\/\*\/position\/\*|clearing\/\*|event_emojis|letIn)$/;

/** Nobody else loses or finds changed what is theirs; and where they have cleared something away nobody takes its place. */
export const bystanders = (): Law => {
  const made = new Set<string>();
  const cleared = new Set<string>();
  const judge = (change: Change, happened: Happened): string | undefined => {
    const { step, stage } = happened;
    const { store, path, before, after, isUnasked } = change;
    // Each minute the server notes who is in the rooms, and for how long, whatever somebody does then.
    if (isUnasked || isDeepStrictEqual(before, after)) return undefined;
    const place = store === 'documents' ? familyOf(path) : topOf(path);
    // Whoever has left is cleared away some time, by the server or by those who are there.
    if (place === 'attendance' && exists(before) && before !== true && !isOpen(before)) return undefined;
    if (place === 'talk' && !exists(after) && isFull(path)) return undefined;
    if (step.do === 'look') return exists(after) || !PASSING.test(place) ? `${place} changes by looking` : '';
    if (!stage.isStranger(step.who)) return undefined;
    if (!exists(before))
      return store === 'documents' && cleared.has(path) ? `${place} founded anew` : undefined;
    const isTheirs = made.has(path) || stage.isOfStrangers(path, before);
    const isThrown = !exists(after) && isLitter(place, before);
    const difference = isTheirs ? '' : isThrown ? 'thrown away' : differenceOf(before, after);
    return difference && `${place} ${difference}`;
  };
  const remember = ({ path, before, after }: Change, isStranger: boolean) => {
    if (exists(after)) return void (isStranger && !exists(before) && made.add(path));
    made.delete(path);
    if (!isStranger && exists(before)) cleared.add(path);
  };
  return (happened) => {
    const { step, stage, changes } = happened;
    const broken = changes.flatMap((change) => {
      const harm = judge(change, happened);
      const law = harm && `${harm} by ${labelOf(step)}`;
      const isBreach = law && !may.some(([form]) => form.test(law));
      return isBreach ? [[`bystanders: ${law}`, toldOf(change)] as Breach] : [];
    });
    if (step.do === 'stand' && !happened.answer.ok)
      broken.push(['bystanders: a figure moved', happened.answer.text]);
    const isFile = step.do === 'upload' || step.do === 'erase';
    if (isFile && happened.answer.ok) broken.push([`bystanders: a file by ${labelOf(step)}`, step.path]);
    for (const change of changes) remember(change, stage.isStranger(step.who));
    return broken;
  };
};

/** Each minute the server clears away the oldest lines of a conversation that has more than it keeps. */
function isFull(line: string): boolean {
  const conversation = line.slice(0, line.lastIndexOf('/') + 1);
  return [...witness.values.keys()].filter((path) => path.startsWith(conversation)).length >= LINES;
}

/** Whether something lay loose in a room, and nobody could do anything with it. */
const isLitter = (place: string, thing: unknown) =>
  place === 'roomObjects/*/itens/*' && (thing as Fields).static !== true && !hasWorth(thing as Fields);

const exists = (value: unknown) => value !== undefined && value !== null;

type Held = { [name: string]: unknown };
const isHeld = (value: unknown): value is Held => typeof value === 'object' && value !== null;

function differenceOf(before: unknown, after: unknown): string {
  if (!exists(after)) return 'gone';
  if (!isHeld(before) || !isHeld(after)) return 'replaced';
  const fields = Object.keys({ ...before, ...after }).filter(
    (name) => !isDeepStrictEqual(before[name], after[name]),
  );
  const isMore = fields.join() === 'quantity' && Number(after.quantity) > Number(before.quantity);
  if (isMore) return 'more';
  return fields.length > 3 ? 'replaced' : fields.sort().join();
}

const toldOf = ({ path, before, after }: Change) =>
  `${path}: ${[before, after].map((value) => (JSON.stringify(value) ?? 'nothing').slice(0, 300)).join(' → ')}`;
