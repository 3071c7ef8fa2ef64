import { documents, isId } from '../../src/catalogue';
import { isGuest } from '../../src/model/ids';
import { giveQuest } from '../../src/model/quests/engine';
import type { Happening, QuestNews } from '../../src/model/quests/news';
import type { QuestDocument } from '../../src/model/quests/records';
import type { UserRecord } from '../../src/model/user';
import type { Fields } from '../contracts';
import type { Deal } from '../wealth';
import { Giver } from './giver';
import { putBack } from './hands';

/** The quests of one user, as one step reads and changes them. */
export class Journal {
  constructor(
    readonly deal: Deal,
    readonly uid: string,
    private readonly now: number,
    /** Whether the user is in a room of the world: what quests and characters give is for those alone. */
    readonly isHere: boolean,
  ) {}

  async copyOf(group: string): Promise<QuestDocument | undefined> {
    return isId(group) ? ((await this.deal.get(this.place(group))) as QuestDocument | undefined) : undefined;
  }

  /**
   * A company's own version of a quest comes first. Whatever it calls itself, it is the one that was asked for: in
   * another's place it would wipe out that the other has paid already.
   */
  private async template(group: string, company = ''): Promise<QuestDocument | undefined> {
    if (!isId(group)) return undefined;
    const own = isId(company) && (await this.deal.get(documents.companyQuests(company).at(group).path));
    if (own) return { ...(own as unknown as QuestDocument), group, company };
    const common = (await this.deal.get(documents.quests().at(group).path)) as QuestDocument | undefined;
    return common && { ...common, group, company: undefined };
  }

  /**
   * The user takes a quest on. Whoever is in the middle of it goes on where they were; `restart` begins anew, but a
   * reward is there once.
   */
  async give(
    group: string,
    job: number,
    company?: string,
    { restart = false, race }: { restart?: boolean | undefined; race?: string | undefined } = {},
  ): Promise<QuestNews> {
    const mine = await this.copyOf(group);
    if (mine && !restart) {
      const isNext = mine.jobs[job] && !mine.jobs[job].completed;
      return { quest: mine, passed: false, news: isNext ? [{ what: 'given', job }] : [] };
    }
    const template = await this.template(group, mine?.company ?? company);
    if (!template) return { passed: false, news: [{ what: 'missing' }] };
    const quest = giveQuest(template, this.now, mine?.rewarded);
    quest.race = race ?? mine?.race;
    for (const one of quest.jobs) if (one.kind === 'position') await putBack(this.deal, quest, one);
    await this.keep(quest);
    return { quest, passed: false, news: [{ what: 'given', job }] };
  }

  /** Stores the copy and its place in the ranking. A quest that is done brings what its template promises, once. */
  async settle({ quest, ...result }: QuestNews): Promise<QuestNews> {
    if (!quest) return result;
    const news = [...result.news];
    const copy = { ...quest };
    if (copy.completed && !copy.rewarded) {
      const { reward } = (await this.template(copy.group, copy.company)) ?? {};
      if (reward && isGuest(this.uid)) news.push({ what: 'needsAccount' });
      else if (reward && !this.isHere) news.push({ what: 'away' });
      else if (reward) {
        const giver = await Giver.of(this.deal, { company: copy.company });
        const given = await giver.reward(this.uid, reward);
        news.push(...(given ?? [{ what: 'empty' } as const]));
        copy.rewarded = given !== undefined;
      }
    }
    await this.keep(copy);
    return { ...result, quest: copy, news };
  }

  /** A quest of the guest who the user was is theirs. One that they have already stays as it is. */
  async takeOver(group: string, guest: string): Promise<void> {
    const theirs = documents.userQuests(guest).at(group).path;
    const quest = (await this.deal.get(theirs)) as QuestDocument | undefined;
    if (!quest) return;
    if (!(await this.copyOf(group))) await this.keep(quest);
    this.deal.remove(theirs);
    this.deal.remove(documents.questRanking(group).at(guest).path);
  }

  /** What a finished quest still owes: to whoever was a guest or away by then, or while its giver had nothing left. */
  async payUp(group: string): Promise<QuestNews> {
    const quest = await this.copyOf(group);
    if (!quest?.completed || quest.rewarded || isGuest(this.uid)) return none();
    const { reward } = (await this.template(group, quest.company)) ?? {};
    if (!reward) return none();
    const result = await this.settle({ quest, passed: true, news: [{ what: 'finished' }] });
    return result.quest?.rewarded ? result : none();
  }

  private async keep(quest: QuestDocument): Promise<void> {
    const { uid, deal } = this;
    const { group, myPoints: points = 0, totalPoints = 0, company = 'none' } = quest;
    deal.set(this.place(group), plain(quest));
    const user = (await deal.get(documents.users().at(uid).path)) as UserRecord | undefined;
    const { full_name = '', profile_picture = '' } = user ?? {};
    const ranked = { uid, full_name, profile_picture, group, company, points, totalPoints };
    deal.set(documents.questRanking(group).at(uid).path, ranked);
  }

  private place(group: string): string {
    return documents.userQuests(this.uid).at(group).path;
  }
}

/** Without fields that are undefined, which no store keeps. */
const plain = (record: object): Fields => JSON.parse(JSON.stringify(record)) as Fields;

export const none = (...news: Happening[]): QuestNews => ({ passed: false, news });
