import type { NpcDialog } from '../npc';
import type { QuestDocument } from '../quests/records';
import { concernsQuest, hasEffects, stepsOf, type Manner, type Step } from './manners';
import { questsIn, stillOpen, type Settled } from './settled';
import { moveOn, openTalk, turnedAway, type Choice, type NodePath, type OpenDialog } from './talk';

/** Longer, in milliseconds, nobody waits for a quest to take note. */
const PATIENCE = 10_000;

/** What the place of the talk does for it. */
export interface Surroundings {
  /**
   * Has the server give and note what the stored node says. Rejects or says false when it could not; a text is said
   * instead of the node's answer.
   */
  effects(at: NodePath): Promise<boolean | string>;
  go(step: Step): void;
  /** What the user has no reason to say. Asked only when the record speaks of quests. */
  settled?(): Promise<Settled>;
  /** Something on screen has changed. */
  changed?(): void;
  /** The address in the media popup. */
  stream?: string | null;
}

/** One talk between the user and a character, from the greeting on. The view draws `talk` and calls `choose`. */
export class Conversation {
  talk: OpenDialog;
  /** The same before what is done was left out: jumps count in it. */
  private whole: OpenDialog;
  private settled: Settled = {};
  private said: NodePath | undefined;
  /** A choice that the quest is taking note of; the others have to wait. */
  pending: Choice | undefined;
  /** Something did not work: the user may always go. */
  private released = false;

  constructor(
    readonly npc: NpcDialog,
    private readonly manner: Manner,
    private readonly around: Surroundings,
  ) {
    this.whole = openTalk(npc, around.stream);
    this.talk = this.whole;
  }

  /** Learns what need not be said any more. To be awaited before the talk is shown, and asked after every step. */
  async lookBack(): Promise<void> {
    if (!this.around.settled || !questsIn(this.npc).length) return;
    const settled = await this.around.settled().catch(() => undefined);
    if (settled) this.settled = settled;
    this.talk = stillOpen(this.npc, this.whole, this.settled, this.said);
  }

  /** To be called with the user's copy of the quest that `npc.writTest` names, where it names one. */
  admit(quest: Pick<QuestDocument, 'jobs'> | undefined): void {
    this.show(turnedAway(this.npc, quest) ?? this.whole);
  }

  /** A line that did not come from the record, e.g. the answer to a typed question. */
  say(line: string): void {
    this.show({ ...this.whole, line });
  }

  get mayLeave(): boolean {
    const tied = this.talk.choices.some(({ node }) => node.writAssociation || node.writTest);
    return this.released || !this.manner.holds || !tied;
  }

  async choose(choice: Choice): Promise<void> {
    if (this.pending) return;
    const { node } = choice;
    const effects = () => (hasEffects(node) ? this.effects(choice) : undefined);
    if (this.manner.answersFirst) {
      this.answer(choice);
      await effects();
      if (concernsQuest(node)) await this.lookBack();
      this.around.changed?.();
      return;
    }
    const noted = effects();
    let line: string | undefined;
    if (noted) {
      this.pending = choice;
      this.around.changed?.();
      line = await noted;
      if (concernsQuest(node) || node.until) await this.lookBack();
      this.pending = undefined;
    }
    this.answer(choice, line);
  }

  private answer(choice: Choice, line?: string): void {
    this.said = choice.at;
    const isListed = this.whole.choices.some(({ at }) => at === choice.at);
    const next = moveOn(this.npc, isListed ? this.whole : openTalk(this.npc), choice);
    this.show(line ? { ...next, line } : next);
    for (const step of stepsOf(choice.node, this.manner)) this.around.go(step);
  }

  private async effects({ at }: Choice): Promise<string | undefined> {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const tired = new Promise<false>((done) => (timer = setTimeout(() => done(false), PATIENCE)));
    const done = await Promise.race([this.around.effects(at), tired]).catch(() => false);
    clearTimeout(timer);
    if (!done) this.released = true;
    return typeof done === 'string' ? done : undefined;
  }

  private show(talk: OpenDialog): void {
    this.whole = talk;
    this.talk = stillOpen(this.npc, talk, this.settled, this.said);
    this.around.changed?.();
  }
}
