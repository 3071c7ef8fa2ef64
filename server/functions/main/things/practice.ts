/*
 * Tells how well somebody knows the skill of a recipe, and raises it after a lesson. Practice.of
 * takes the value from the skill tokens in a wallet of its own kind, or from the stored record
 * where there are none. `learn` pays in the new tokens and writes the value into that record, so
 * both agree afterwards.
 */
import { documents } from '../../../../src/catalogue';
import type { Crafted } from '../../../../src/catalogue';
import { BEGINNER, LESSON } from '../../../../src/model/crafting';
import type { EventDocument, SkillDefinition } from '../../../../src/model/event';
import type { RecipeBean } from '../../../../src/model/recipe';
import { skillValue, type UserSkills } from '../../../../src/model/skills';
import type { Fields } from '../../../contracts';
import { balanceOf, pay, world, type Account, type Deal } from '../../../wealth';

/**
 * Keeps nine decimals, so that sums of fractions carry no floating-point remainder into a payment:
 * 0.1 + 0.2 becomes 0.3.
 */
const exact = (tokens: number) => Math.round(tokens * 1e9) / 1e9;

/** What somebody knows of the skill that a recipe takes. */
export class Practice {
  private constructor(
    private readonly wallet: Account,
    private readonly event: string,
    private readonly skill: SkillDefinition | undefined,
    private readonly tokens: number,
    readonly value: number,
  ) {}

  static async of(deal: Deal, uid: string, event: string, { skill }: RecipeBean): Promise<Practice> {
    const { skills = [] } = ((await deal.get(documents.events().at(event).path)) ?? {}) as EventDocument;
    const found = skills.find(({ name }) => name === skill.name);
    const wallet: Account = { kind: 'skills', id: uid };
    const tokens = found?.tokenId ? await balanceOf(deal, wallet, found.tokenId) : 0;
    const stored = (await deal.get(documents.userSkills(event).at(uid).path)) as UserSkills | undefined;
    // An unknown skill gives NaN here, which becomes 0 and is then lifted to BEGINNER, the least
    // that anybody has.
    const known = tokens ? skillValue(tokens) : Number(stored?.[String(found?.id)]?.value);
    return new Practice(wallet, event, found, tokens, Math.max(BEGINNER, known || 0));
  }

  /** Somebody has learnt something. Skills of before there were tokens for them get theirs now. */
  async learn(deal: Deal): Promise<Crafted['learnt']> {
    const { skill, wallet, event, value } = this;
    if (!skill?.tokenId) return undefined;
    // Somebody with tokens is paid just LESSON. Somebody without, whose stored value is 30, counts
    // as having 2 ** 3 = 8 and is paid 8 + LESSON.
    const had = this.tokens || exact(2 ** (value / 10));
    await pay(deal, world(event), wallet, exact(had + LESSON - this.tokens), skill.tokenId);
    const now = skillValue(had + LESSON);
    const place = documents.userSkills(event).at(wallet.id).path;
    // The record keeps the skill's description without its token, beside the other skills that it
    // already holds.
    const { tokenId: _, ...known } = skill;
    deal.set(place, { ...(await deal.get(place)), [String(skill.id)]: { ...known, value: now } } as Fields);
    return { name: skill.name, before: value, now };
  }
}
