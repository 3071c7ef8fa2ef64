/*
 * Gathers files or a link, lets the user arrange them, and publishes the result as a room with a
 * card on the feed, or as a card alone. Chosen files are sorted by content into stops or a single
 * model; `upload` then sends them, founds the room and shows it, in that order, so that no card
 * leads to a room that isn't there. The ids and whatever is already stored outlast a failed
 * attempt, and the next one goes on from them. `startAnew` clears them once the place is
 * published.
 */
import { Component, computed, ElementRef, inject, output, signal } from '@angular/core';
import { folders } from '../../../catalogue';
import { isGuest, newId } from '../../../model/ids';
import { DEFAULT_WORLD } from '../../../model/platform';
import { isFull } from '../../../model/refusals';
import type { SocialEntry } from '../../../model/social';
import { modelRoom, tourRoom, type Background3D, type RoomRecord } from '../../../model/room';
import type { UserRecord } from '../../../model/user';
import { focusFault } from '../../kit/forms/field.component';
import { TextComponent } from '../../kit/forms/text.component';
import { Typed } from '../../kit/forms/typed';
import { IconComponent } from '../../kit/icon/icon.component';
import { FileRefused } from '../../kit/files/file-drop.component';
import { ModelCheck } from '../../services/files/model-check.service';
import { linkFrom } from '../../services/link-from';
import { Page } from '../../services/page';
import { refusalText } from '../../services/refusals.texts';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { kindOf, LARGEST } from './content-type';
import { told } from './file-names';
import './making.texts';
import { ModelComponent } from './model/model.component';
import { placesOf, planModel, type ModelPlan } from './model/model-plan';
import { sendModel } from './model/send-model';
import { foundRoom, showLink, showRoom } from './publish';
import { sendStops } from './send-stops';
import { StopComponent } from './stop.component';
import { countWays, linked, spacesOf, withFiles, without, type Stop } from './stops';

const MODEL = 'model/gltf-binary';

/**
 * What follows a failed sending: try again, publish without the lost files, or leave the attempt
 * with nothing published.
 */
type Decision = 'again' | 'go' | 'stop';

/** Makes a place: out of 360-degree pictures and films, of a 3D model, or of a link to a page. */
@Component({
  selector: 'upload',
  host: { '(window:beforeunload)': 'askFirst($event)' },
  imports: [IconComponent, ModelComponent, StopComponent, TextComponent, TranslateModule],
  templateUrl: './upload.component.html',
  styleUrl: './upload.component.css',
})
export class UploadComponent {
  /** The place has its card, and waits for its first visitor. */
  readonly made = output<SocialEntry>();
  protected readonly kinds = ['files', 'link'] as const;
  protected readonly kind = signal<(typeof this.kinds)[number]>('files');
  /**
   * Replaced by a new list at each change and never altered in place, so that the computed values
   * notice.
   */
  protected readonly stops = signal<readonly Stop[]>([]);
  /** The place is this model, and has no pictures to walk through. */
  protected readonly model = signal<ModelPlan | undefined>(undefined);
  protected readonly modelPart = signal(0);
  /** A model is being looked at. */
  protected readonly looking = signal(false);
  /** What is wrong with the files that came last. */
  protected readonly problems = signal<readonly string[]>([]);
  /**
   * Files that were not taken, each with its reason; `problems` is about the names of files that
   * were.
   */
  protected readonly refused = signal<readonly string[]>([]);
  protected readonly over = signal(false);
  protected readonly busy = signal(false);
  /** Something was missing when the user wanted to go on. */
  protected readonly checked = signal(false);
  protected readonly typed = new Typed(
    () => 'making',
    () => ({ name: '', description: '', link: '', photo: '' }),
  );
  /**
   * Stops with a fault stay in `stops`, so that `tellDone` can name them, but they don't count as
   * part of the place.
   */
  protected readonly good = computed(() => this.stops().filter(({ fault }) => !fault));
  protected readonly isEmpty = computed(() => !this.good().length && !this.model());
  private readonly page = inject(Page);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly modelCheck = inject(ModelCheck);
  /** Of the room to come. */
  private id = '';
  /**
   * True from the moment the room is stored. If its card then fails, the next attempt writes the
   * same room again instead of founding a second one.
   */
  private isFounded = false;
  /**
   * Kept until the link is published, so that a repeated attempt meets its own entry and doesn't
   * add another.
   */
  private linkId = '';
  /** The model as it is stored. */
  private scene?: Background3D;

  protected get words() {
    return this.typed.form();
  }

  /** Files can't be kept: the browser asks whoever leaves. */
  protected askFirst(event: Event): void {
    if (!this.isEmpty()) event.preventDefault();
  }

  protected get summary(): string {
    const { text } = this.page;
    const [rooms, ways] = [this.good().length, countWays(this.good())];
    const counted = (n: number, many: string) => many.replace('{n}', String(n));
    return [
      rooms === 1 ? text('MAKING_ONE_ROOM') : counted(rooms, text('MAKING_ROOMS')),
      ways > 1 ? counted(ways, text('MAKING_WAYS')) : text(ways ? 'MAKING_ONE_WAY' : 'MAKING_NO_WAY'),
    ].join(', ');
  }

  protected choose(field: HTMLInputElement): void {
    void this.take([...(field.files ?? [])]);
    // Emptied so that choosing the same file again still counts as a change. The files were copied
    // into an array first, because this clears the field's own list.
    field.value = '';
  }

  protected drop(event: DragEvent): void {
    // Otherwise the browser would open the dropped file itself.
    event.preventDefault();
    this.over.set(false);
    void this.take([...(event.dataTransfer?.files ?? [])]);
  }

  /** Files are what they hold, not what they are called. */
  protected async take(files: readonly File[]): Promise<void> {
    if (!files.length || this.busy() || this.looking()) return;
    const { text } = this.page;
    const kinds = await Promise.all(files.map(kindOf));
    // A model is taken only by itself and while there are no stops. If it comes along with a
    // picture, the model is refused and the picture taken. A single new model may replace an
    // earlier one.
    const isAlone = files.length === 1 && !this.stops().length;
    const faults = files.map(({ size }, place): TextKey | undefined => {
      if (!kinds[place]) return 'MAKING_WRONG_KIND';
      if (size > LARGEST) return 'MAKING_TOO_LARGE';
      return (kinds[place] === MODEL ? isAlone : !this.model()) ? undefined : 'MAKING_MODEL_ALONE';
    });
    this.refused.set(
      files.flatMap(({ name }, place) => (faults[place] ? `${name}: ${text(faults[place])}` : [])),
    );
    // Wrapped anew to carry the type found in the content, because `takeModel` and `sendStops` are
    // chosen and steered by `type`. The name stays, as the ways are read from it.
    const fit = files.flatMap((file, place) =>
      faults[place] ? [] : new File([file], file.name, { type: kinds[place] }),
    );
    // Looking at the first is enough: a model gets this far only if it came alone.
    if (fit[0]?.type === MODEL) return this.takeModel(fit[0]);
    const { stops, problems } = withFiles(this.stops(), fit);
    this.stops.set(stops);
    this.problems.set(problems.map((problem) => told(problem, text)));
  }

  /** Shows a model as it would stand, before anything is sent. */
  protected async takeModel(file: File, turned?: boolean): Promise<void> {
    const { text } = this.page;
    this.looking.set(true);
    try {
      // Without `turned` the file is new and has to pass the check; with it, the file is only
      // planned again.
      if (turned === undefined) await this.modelCheck.pass(file);
      this.model.set(await planModel(file, turned));
      // Any stored scene belongs to the former plan. If it stayed, `roomIn` would skip sending and
      // publish the old model.
      this.scene = undefined;
    } catch (error) {
      if (!(error instanceof FileRefused)) console.error(`${file.name} can't be shown.`, error);
      const why = error instanceof FileRefused ? error.message : text('MAKING_MODEL_BROKEN');
      // The plan is set only after it has succeeded, so a model chosen earlier stays when a new
      // one fails.
      this.refused.set([`${file.name}: ${why}`]);
    } finally {
      this.looking.set(false);
    }
  }

  protected link(from: string, to: string): void {
    // The same call opens a way or closes it, in both directions.
    this.stops.update((stops) => linked(stops, from, to));
  }

  protected remove(id: string): void {
    this.stops.update((stops) => without(stops, id));
  }

  protected isBroken(id: string): void {
    // The fault takes the stop out of `good`, and `sendStops` passes over it.
    this.note(id, { fault: 'MAKING_UNREADABLE' });
  }

  protected missing(field: keyof typeof this.words): string | undefined {
    // Silent until the first attempt to upload, so that an untouched form shows no faults. Spaces
    // alone count as nothing.
    return this.checked() && !this.words[field].trim() ? this.page.text('MAKING_MISSING') : undefined;
  }

  protected noAddress(field: 'link' | 'photo'): string | undefined {
    const isWrong = this.checked() && !linkFrom(this.words[field]);
    // An empty field is also no address, so the missing text is asked about first.
    return this.missing(field) ?? (isWrong ? this.page.text('LINK_WRONG') : undefined);
  }

  /** Sends the files and publishes the place; or the link. */
  protected async upload(): Promise<void> {
    if (this.busy()) return;
    const { state, open } = this.page;
    // Set before the checks below, since `missing` and `noAddress` give no message without it.
    this.checked.set(true);
    const isLink = this.kind() === 'link';
    if (!this.words.name.trim() || !this.words.description.trim()) return focusFault(this.element);
    if (isLink && !(linkFrom(this.words.link) && linkFrom(this.words.photo))) return focusFault(this.element);
    const user = state.instagramUser;
    if (!user || isGuest(user.uid)) {
      state.page = 'social';
      return void open.open('registerSocialModal');
    }
    this.busy.set(true);
    try {
      const entry = await (isLink ? this.doLink(user) : this.makeRoom(user));
      // The user has stopped, or no picture was left. Files, words and ids all stay for another
      // attempt.
      if (!entry) return;
      // Has to come before `startAnew`, which clears the stops that it reads.
      this.tellDone();
      this.startAnew();
      this.made.emit(entry);
    } catch (error) {
      console.error('A place could not be published.', error);
      await this.page.dialogs.fail(refusalText(error, this.page, 'MAKING_UNPUBLISHED'));
    } finally {
      this.busy.set(false);
    }
  }

  private doLink(user: UserRecord): Promise<SocialEntry> {
    const { link, photo } = this.words;
    // `upload` has already made sure that both give an address. They are spread after the words
    // below, so they replace what was typed.
    const addresses = { link: linkFrom(link)!, photo: linkFrom(photo)! };
    this.linkId ||= newId();
    return showLink(this.page.backend, user, { ...this.words, ...addresses }, this.linkId);
  }

  private async makeRoom(user: UserRecord): Promise<SocialEntry | undefined> {
    const { backend } = this.page;
    // Needed before anything is sent, because the folder of the files is named after it. The room
    // itself may still get a later id, if this one is taken.
    this.id ||= newId();
    const model = this.model();
    const record = model ? await this.roomIn(model, user) : await this.roomOfPictures(user);
    if (!record) return undefined;
    const room = await foundRoom(backend, record, { id: this.id, again: this.isFounded });
    // Noted before the card is tried: if `showRoom` fails, the next attempt must know the room's
    // final id and that it exists.
    [this.id, this.isFounded] = [room.id, true];
    return showRoom(backend, user, room);
  }

  private async roomIn(model: ModelPlan, { uid }: UserRecord): Promise<RoomRecord | undefined> {
    // A model stored by an earlier attempt is used as it is, so a failure after sending doesn't
    // send it twice.
    while (!this.scene) {
      try {
        this.scene = await sendModel(model, this.id, (part) => this.modelPart.set(part));
      } catch (error) {
        console.error(`${model.source.name} could not be sent.`, error);
        // There is no place without its model, so the user can only try again or stop.
        if ((await this.decide([model.source.name], false, isFull(error))) === 'stop') return undefined;
      }
    }
    const { name, description } = this.words;
    return modelRoom(name, description, uid, this.scene, placesOf(model).entrance);
  }

  private async roomOfPictures({ uid }: UserRecord): Promise<RoomRecord | undefined> {
    const folder = folders.panoramas(DEFAULT_WORLD, this.id);
    // Begins with 'again' so that the files are sent at least once. If one of five fails, the user
    // may go on with four; trying again sends just the one, as `sendStops` skips what is stored.
    for (let decision: Decision = 'again'; decision !== 'go';) {
      // The list is read afresh each round. News goes into the signal by way of `note`, not into
      // the list handed over.
      await sendStops(this.stops(), folder, (id, news) => this.note(id, news));
      const names = this.lost().map(({ file }) => file.name);
      const isTooMuch = this.lost().some((stop) => stop.isTooMuch);
      // Going on without the lost files is offered only if something remains: with five of five
      // lost, 5 < 5 is false.
      decision = await this.decide(names, names.length < this.good().length, isTooMuch);
      if (decision === 'stop') return undefined;
    }
    const spaces = spacesOf(this.stops());
    const { name, description } = this.words;
    // Nothing is left if each file proved unreadable, and then no room is founded.
    return spaces.length ? tourRoom(name, description, uid, spaces) : undefined;
  }

  /** Names what could not be sent. Nothing is published until the user has decided. */
  private async decide(
    names: readonly string[],
    canDoWithout: boolean,
    isTooMuch: boolean,
  ): Promise<Decision> {
    // With nothing lost there is nothing to ask.
    if (!names.length) return 'go';
    const { dialogs, text } = this.page;
    const { by } = await dialogs.ask({
      title: text(isTooMuch ? 'REFUSED_storage' : 'MAKING_LOST'),
      text: `${text('MAKING_SOME_FAILED')}\n\n${names.join('\n')}`,
      confirm: text('TRY_AGAIN'),
      ...(canDoWithout && { second: text('MAKING_WITHOUT') }),
      cancel: text('CANCEL'),
    });
    // Any answer but the two offered ways on counts as stopping, so closing the dialog publishes
    // nothing.
    return by === 'confirm' ? 'again' : by === 'second' ? 'go' : 'stop';
  }

  /** A file that turned out to be unreadable is named, since the place opens without it. */
  private tellDone(): void {
    const { dialogs, toasts, text } = this.page;
    const broken = this.stops().filter(({ fault }) => fault);
    if (!broken.length) return void toasts.show(text('MAKING_DONE'), 'check');
    const names = broken.map(({ file }) => `${file.name}: ${text('MAKING_UNREADABLE')}`);
    // Not awaited, so that `made` goes out while the dialog is still open.
    void dialogs.ask({ title: text('MAKING_DONE'), text: names.join('\n') });
  }

  private lost(): Stop[] {
    // Unreadable files are not among these, since sending them again would not help.
    return this.good().filter(({ stored }) => !stored);
  }

  private note(id: string, news: Partial<Stop>): void {
    // News about a stop that has been removed meanwhile matches no id and changes nothing.
    this.stops.update((stops) => stops.map((stop) => (stop.id === id ? { ...stop, ...news } : stop)));
  }

  private startAnew(): void {
    this.stops.set([]);
    this.model.set(undefined);
    this.scene = undefined;
    this.problems.set([]);
    this.refused.set([]);
    this.checked.set(false);
    this.typed.drop();
    // The ids must go together with `isFounded`: if they stayed, the next place would overwrite
    // the one just published.
    [this.id, this.linkId, this.isFounded] = ['', '', false];
  }
}
