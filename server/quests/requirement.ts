import { documents } from '../../src/catalogue';
import type { ItemDocument } from '../../src/model/item';
import { skillList, type UserSkills } from '../../src/model/skills';
import type { QuestDocument } from '../../src/model/quests/records';
import { bagOf, useUp } from '../wealth';
import type { Journal } from './journal';

/** What older quests ask for besides their jobs, when the reward is fetched. Without one the id is -1. */
interface Wanted {
  id: string | number;
  quantity: number;
}

const isWanted = (wanted: Wanted | undefined): wanted is Wanted =>
  wanted !== undefined && String(wanted.id) !== '-1' && Number(wanted.quantity) > 0;

type HandOver = () => Promise<unknown>;

/** How the user hands over what the quest asks for; undefined for whoever doesn't have it. Skills are only shown. */
export async function whatIsAsked(
  journal: Journal,
  quest: QuestDocument,
  event: string,
): Promise<HandOver | undefined> {
  const { itemReq, skillReq } = quest;
  if (isWanted(skillReq)) {
    const stored = await journal.deal.get(documents.userSkills(event).at(journal.uid).path);
    const skill = skillList(stored as UserSkills | undefined).find(
      ({ id }) => String(id) === String(skillReq.id),
    );
    if (!skill || skill.value < Number(skillReq.quantity)) return undefined;
  }
  return isWanted(itemReq) ? handOver(journal, itemReq) : async () => undefined;
}

/** How so many pieces of a thing leave somebody's bag; undefined for whoever has fewer. What is worn stays. */
export async function handOver(
  { deal, uid }: Pick<Journal, 'deal' | 'uid'>,
  { id, quantity }: Wanted,
): Promise<HandOver | undefined> {
  const bag = bagOf(uid);
  const named = (await deal.get(`${bag.path}/${id}`)) as ItemDocument | undefined;
  const alike = (await deal.find(bag.path, 'recipeId', String(id))) as Map<string, ItemDocument>;
  const mine = new Map([...(named ? [[String(id), named] as const] : []), ...alike]);
  const stacks = [...mine].filter(([, { equipped }]) => !equipped);
  const pieces = ({ quantity: held }: ItemDocument) => Number(held) || 1;
  if (stacks.reduce((sum, [, item]) => sum + pieces(item), 0) < Number(quantity)) return undefined;
  return async () => {
    let left = Number(quantity);
    for (const [objectId, item] of stacks) {
      const taken = Math.min(left, pieces(item));
      if (taken > 0) await useUp(deal, bag, objectId, taken);
      left -= taken;
    }
  };
}
