import { BACK, type Choice, type Conversation } from '../../model/npc-dialog';
import type { NpcQuestion } from '../../model/npc';
import type { Figure } from '../characters/crowd/figure';
import type { Client } from '../client/client';
import { Voice } from '../npcs/voice';
import type { Area } from './card';
import { AskField } from './ask-field';
import { Panel, type Frame } from './panel';
import { control, CONTROL, glass, row, rowHeight, words, type Sign } from './parts';
import { frameSpeaker } from './portrait';
import { Questions } from './questions';
import type { PanelWord } from './words';
import { COLOURS, lineHeight, linesOf } from './writing';

/** In the panel's pixels. */
const GAP = 8;
const WIDEST = 600;
/**
 * So many lines of an answer are seen at least, however much there is to choose, and so many rows: two choices and the
 * way to the others. A phone held sideways has room for less.
 */
const USUAL = { edge: 18, lines: 3, rows: 3, letters: 20 };
const LOW = { edge: 10, lines: 2, rows: 2, letters: 17 };
const isLow = ({ isTall, height }: Frame) => !isTall && height < 480;
/** Lines that a press on the arrows moves on. */
const SCROLL = 3;

interface Row {
  text: string;
  height: number;
  act?: () => void;
}

export interface Setting {
  name: string;
  /** Who is spoken with, where somebody can be seen. */
  speaker?: Figure;
  voice?: string;
  /** Answers questions in the user's own words. */
  ask?: (question: string) => Promise<string | undefined>;
  /** Does what a choice does in the world. */
  chosen?: (node: NpcQuestion) => void;
}

/** What somebody says, and what can be answered. */
export class DialogPanel extends Panel {
  private line = 0;
  private firstRow = 0;
  private said = '';
  private readonly voice: Voice;
  private readonly questions: Questions | undefined;
  private readonly field: AskField | undefined;
  readonly conversation: Conversation;

  /** `begin` makes the talk, which tells of its changes. */
  constructor(
    client: Client,
    private readonly setting: Setting,
    begin: (changed: () => void) => Conversation,
  ) {
    super(client, setting.speaker);
    const { speaker, voice, ask } = setting;
    this.voice = new Voice(speaker?.face, voice);
    this.questions =
      ask &&
      new Questions(
        ask,
        () => this.conversation,
        (word) => this.word(word),
      );
    if (ask && !client.headset) {
      const words = { hint: this.word('asks'), send: this.word('send') };
      this.field = new AskField(words, (question) => void this.questions?.put(question));
    }
    this.keep(() => {
      this.voice.hush();
      this.questions?.end();
      this.field?.end();
    });
    this.conversation = begin(() => this.changed());
    this.changed();
  }

  protected override appear(): void {
    super.appear();
    if (this.speaker) this.keep(frameSpeaker(this.client, this.speaker));
  }

  protected lay(frame: Frame): void {
    const area = areaIn(frame, this.speaker !== undefined && !this.client.headset);
    const { edge, ...least } = isLow(frame) ? LOW : USUAL;
    const inner = { x: area.x + edge, width: area.width - 2 * edge };
    const letters = { size: frame.isTall ? 18 : least.letters };
    const lines = linesOf(this.conversation.talk.line, inner.width, letters);
    const asking = this.field ? CONTROL + GAP : 0;
    const room = area.height - 2 * edge - CONTROL - asking;
    const all = this.rows(letters.size - 2, inner.width);
    // What is said comes before the later choices, which can wait on another page.
    const most = Math.floor((room - 2 * GAP - heightOf(all.slice(0, least.rows))) / lineHeight(letters));
    const here = lines.slice(this.line, this.line + Math.max(least.lines, most));
    const textHeight = here.length * lineHeight(letters) + 2 * GAP;
    const rows = this.page(all, room - textHeight, letters.size - 2, inner.width);
    const height = 2 * edge + CONTROL + GAP + textHeight + heightOf(rows) - GAP + asking;
    // On phones the words stand below the face, and near the thumb.
    const free = isLow(frame) ? 0 : area.height - height;
    const top = area.y + (frame.isTall ? free : free / 2);

    this.card(glass({ ...area, y: top, height }));
    const name = { size: letters.size - 2, weight: 700, colour: COLOURS.accent };
    this.card(words({ ...inner, y: top + edge + 9 }, [this.setting.name], name));
    this.controls({ ...inner, y: top + edge }, lines.length > this.line + here.length);
    let y = top + edge + CONTROL + GAP;
    this.card(words({ ...inner, y }, here, letters));
    y += textHeight;
    for (const { text, act, height: high } of rows) {
      const isBusy = this.conversation.pending !== undefined;
      this.card(row({ ...inner, y }, { text, size: letters.size - 2, act, isBusy }));
      y += high + GAP;
    }
    this.field?.place({ ...inner, y, height: CONTROL });
  }

  private controls({ x, y, width }: Omit<Area, 'height'>, hasMore: boolean): void {
    let right = x + width;
    const put = (sign: Sign, word: PanelWord, act: () => void, isLit = false) => {
      right -= CONTROL;
      const area = { x: right, y, width: CONTROL, height: CONTROL };
      this.card(control(area, sign, this.word(word), act, isLit));
      right -= GAP;
    };
    const scroll = (lines: number) => () => {
      this.line = Math.max(0, this.line + lines);
      this.draw();
    };
    put('close', 'close', () => this.close());
    const { questions } = this;
    if (questions) {
      const sign = questions.isListening ? 'stop' : 'microphone';
      put(sign, 'speak', () => void questions.speak(), questions.isListening);
    }
    if (hasMore) put('down', 'down', scroll(SCROLL), true);
    if (this.line > 0) put('up', 'up', scroll(-SCROLL));
  }

  private rows(size: number, width: number): Row[] {
    const own = this.questions?.answers;
    if (own) return own.map((answer) => ({ ...answer, height: rowHeight(answer.text, size, width) }));
    return this.conversation.talk.choices.map((choice) => {
      const text = (choice.at !== BACK && choice.node.question) || this.word('back');
      return { text, height: rowHeight(text, size, width), act: () => void this.choose(choice) };
    });
  }

  /** As many rows as there is room for, and one that leads on to the rest. */
  private page(all: readonly Row[], room: number, size: number, width: number): Row[] {
    if (heightOf(all) <= room) return [...all];
    const text = this.word('more');
    const more = { text, height: rowHeight(text, size, width) };
    const rows: Row[] = [];
    for (const next of all.slice(this.firstRow)) {
      if (rows.length && heightOf([...rows, next, more]) > room) break;
      rows.push(next);
    }
    const next = (this.firstRow + rows.length) % all.length;
    const act = () => {
      this.firstRow = next;
      this.draw();
    };
    return [...rows, { ...more, act }];
  }

  private async choose(choice: Choice): Promise<void> {
    if (this.conversation.pending) return;
    await this.conversation.choose(choice);
    this.setting.chosen?.(choice.node);
  }

  private changed(): void {
    const { line } = this.conversation.talk;
    if (line !== this.said) {
      this.line = this.firstRow = 0;
      // Whoever listens is silent: it would hear itself.
      if (this.questions?.isListening) this.voice.hush();
      else void this.voice.say(line);
    }
    this.said = line;
    this.draw();
  }
}

const heightOf = (rows: readonly Row[]): number => rows.reduce((sum, { height }) => sum + height + GAP, 0);

/** The column for the words: beside the face, or below it. */
function areaIn(frame: Frame, hasFace: boolean): Area {
  const { width, height, isTall } = frame;
  if (isTall)
    return { x: 12, y: height * (hasFace ? 0.36 : 0.1), width: width - 24, height: height * 0.62 - 84 };
  const wide = Math.min(WIDEST, width * 0.52);
  // The page's own tools stand at the right and lower edges.
  const x = hasFace ? width - wide - 96 : (width - wide) / 2;
  if (isLow(frame)) return { x, y: 6, width: wide, height: height - 12 };
  return { x, y: 24, width: wide, height: height - 24 - 96 };
}
