import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  input,
  type OnDestroy,
  type OnInit,
  output,
  signal,
} from '@angular/core';
import { actionKind, readParam, recordOf, type ActionKind, type ItemAction } from '../../../model/actions';
import { draftOf, faultsOf, fieldsUnder, isNew, isSame, writeParam } from '../../../model/actions/editing';
import type { Caption, Fields, OfferKind, Values } from '../../../model/actions/fields/field';
import { sourceRoom } from '../../../model/actions/fields/fields';
import type { Section } from '../../../model/actions/record';
import type { RoomRecord } from '../../../model/room';
import { FieldComponent, focusFault } from '../../kit/forms/field.component';
import './actions.texts';
import { TranslateModule } from '../../texts/translate.module';
import { Page } from '../../services/page';
import { ActionIconComponent } from './action-icon.component';
import { CaptionPipe } from './caption.pipe';
import { FieldsComponent, type Change } from './form/fields.component';
import { actionInEdit, levelOf } from './hand-over';
import { Here } from './here.service';
import { Offers } from './offers/offers.service';
import { LookPreviewComponent } from './preview/look-preview.component';
import { ParticlePreviewComponent } from './preview/particle-preview.component';
import { changedIn, withoutRefused, type InnerForm } from './unfinished';

/** What no ready-made setting changes. */
const OWN = ['url', 'text', 'closeness', 'density'];
const LOW = matchMedia('(max-width: 30rem), (max-height: 34rem)');
const NO_FAULTS: ReadonlyMap<string, Caption> = new Map();

/**
 * Edits one action of any kind, from the kind's record. Put it on the page when an action is opened and take it away
 * when it is done: it takes the action from the shared state and hands the same one back.
 */
@Component({
  selector: 'action-editor',
  imports: [
    ActionIconComponent,
    CaptionPipe,
    FieldComponent,
    FieldsComponent,
    LookPreviewComponent,
    ParticlePreviewComponent,
    TranslateModule,
  ],
  providers: [Here, Offers],
  templateUrl: './action-editor.component.html',
  styleUrl: './action-editor.component.css',
})
export class ActionEditorComponent implements OnInit, OnDestroy {
  /** As it is stored: "door", or "doorSecondAction" inside another action. */
  readonly kind = input.required<string>();
  /** What was typed earlier and could not be stored: the form goes on with it. */
  readonly typed = input<Values>({});
  /** What the action would store now, after each change: the room can show it at once. */
  readonly changed = output<Values>();
  readonly cancelled = output();

  /** An action that follows on this one and is being edited inside the form: it comes first. */
  readonly inner = signal<InnerForm | undefined>(undefined);

  protected readonly record = computed(() => recordOf(this.known()));
  protected readonly draft = signal<Values>({});
  protected readonly ready = signal(false);
  protected readonly faults = signal(NO_FAULTS);
  /** By their captions. */
  protected readonly unfolded = signal<ReadonlySet<Caption>>(new Set());
  protected readonly offers = inject(Offers);
  private readonly known = computed(() => actionKind(this.kind()) as ActionKind);
  private readonly page = inject(Page);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private action?: ItemAction;
  private readonly trigger = signal('');
  private opened: Values = {};
  private unregister?: () => void;

  ngOnInit(): void {
    this.unregister = this.page.open.register(`action-${this.kind()}-reload`, () => this.reload());
    if (this.page.state[levelOf(this.kind()).field]) void this.reload();
    // What opened the form is gone. The keys go on right before its first field.
    const heading = () => this.host.querySelector('header');
    afterNextRender(() => heading()?.focus({ preventScroll: true }), { injector: this.injector });
  }

  ngOnDestroy(): void {
    this.unregister?.();
  }

  /** Loads the action from the shared state. What was typed since survives a second call for the same action. */
  async reload(): Promise<void> {
    const action = actionInEdit(this.kind(), this.page.state);
    if (action === this.action) return;
    this.action = action;
    this.trigger.set(this.page.state[levelOf(this.kind()).trigger] ?? '');
    this.faults.set(NO_FAULTS);
    if (this.choosesFromRooms()) {
      // Without the list there is still the room that the user is in.
      await this.offers
        .readRooms()
        .catch((error: unknown) => console.warn('The rooms could not be read.', error));
      if (action !== this.action) return;
    }
    const stored = draftOf(this.known(), action.param, this.trigger());
    const comesFromHere = this.hasSource() && isNew(this.fields(), action.param);
    const draft = this.picksThings()
      ? { ...stored, room: this.roomHere() }
      : comesFromHere
        ? { ...stored, room: this.firstSource() }
        : stored;
    this.opened = draft;
    this.draft.set({ ...draft, ...this.typed() });
    if (Object.keys(this.typed()).length) this.faults.set(faultsOf(this.fields(), this.draft()));
    this.ready.set(true);
    // The list it was chosen from may have been scrolled down. In half a phone's window the panel's own head would leave no
    // room for a field.
    const block = LOW.matches ? 'start' : 'nearest';
    const comeUp = () => this.host.querySelector('header')?.scrollIntoView({ block });
    afterNextRender(comeUp, { injector: this.injector });
  }

  protected change(change: Change): void {
    const room = this.hasSource() && !this.draft()['room'] ? { room: this.roomHere() } : {};
    this.draft.update((draft) => ({ ...draft, ...room, ...change(draft) }));
    // Once something was refused, each change tells whether it is right now.
    if (this.faults().size) this.faults.set(faultsOf(this.fields(), this.draft()));
    this.changed.emit(this.written());
  }

  /** What was chosen from another room's lists means nothing in this one. */
  protected chooseSource(room: string): void {
    const picks = Object.entries(this.fields()).filter(([, { control }]) => control.as === 'pick');
    this.change(() => ({ room, ...Object.fromEntries(picks.map(([name]) => [name, undefined])) }));
  }

  protected startWith(preset: Values): void {
    const kept = OWN.map((name) => [name, this.draft()[name]]);
    const fresh = draftOf(this.known(), preset, this.trigger());
    this.change(() => ({ ...fresh, ...Object.fromEntries(kept) }));
  }

  protected isStartedWith(preset: Values): boolean {
    const read = (values: Values): Values => readParam(this.known(), values);
    const [wanted, now] = [read(preset), read(this.draft())];
    return Object.keys(this.fields())
      .filter((name) => !OWN.includes(name))
      .every((name) => isSame(wanted[name], now[name]));
  }

  /** Gives false when something stands in the way, which is then said beside its field. */
  save(event?: Event): boolean {
    event?.preventDefault();
    const { action } = this;
    if (!action || !this.ready() || this.inner()?.finish() === false) return false;
    const faults = this.check();
    const wrong = this.sections().filter((section) => hasFault(section, faults));
    this.unfolded.update((open) => new Set([...open, ...wrong.map(({ caption }) => caption)]));
    if (faults.size) {
      focusFault(this.host);
      return false;
    }
    // The trigger editor holds this object, and may have written into it meanwhile.
    action.param = this.written();
    const itemKind = this.record().itemKind?.(this.trigger());
    if (itemKind && this.page.state.object && 'kind' in this.page.state.object)
      this.page.state.object.kind = itemKind;
    void this.page.open.open(levelOf(this.kind()).done);
    return true;
  }

  /** It would do something as it is. */
  isComplete(): boolean {
    return this.ready() && !faultsOf(this.fields(), this.draft()).size;
  }

  /** What stands in the form and not in the record. */
  unsaved(): Values {
    return this.ready() ? changedIn(this.draft(), this.opened, isSame) : this.typed();
  }

  /** For whoever turns to something else: stores all of it that can be. What can't is given as it was typed. */
  leave(): Values {
    const typed = this.unsaved();
    if (!this.ready()) return typed;
    const [wrong] = this.check();
    if (!wrong) return this.save() ? {} : typed;
    this.name(...wrong);
    const draft = this.draft();
    const rest = withoutRefused(this.fields(), draft, this.opened);
    // Out of a refused number alone comes no new action.
    if (!rest || (isNew(this.fields(), this.action!.param) && isSame(rest, this.opened))) return typed;
    this.draft.set(rest);
    return this.save() ? changedIn(draft, rest, isSame) : typed;
  }

  private name(path: string, fault: Caption): void {
    const language = this.page.language();
    const field = captionAt(this.fields(), path.split('.'))?.[language];
    const what = [field, fault[language]].filter(Boolean).join(': ');
    this.page.toasts.show(`${this.page.text('ACTION_WAITS')}. ${what}`, 'warning', 8000);
  }

  private check(): ReadonlyMap<string, Caption> {
    const fields = this.fields();
    const asItWas = !isNew(fields, this.action?.param ?? {}) && isSame(this.draft(), this.opened);
    const faults = asItWas ? NO_FAULTS : faultsOf(fields, this.draft());
    this.faults.set(faults);
    return faults;
  }

  private written(): Values {
    const { itself } = this.record();
    const { object } = this.page.state;
    const id = itself && object && 'objectId' in object ? object.objectId : undefined;
    const draft = id ? { ...this.draft(), [itself!]: [id] } : this.draft();
    return writeParam(this.known(), this.action?.param ?? {}, draft, this.trigger());
  }

  protected fields(): Fields {
    return fieldsUnder(this.known(), this.trigger());
  }

  /** What stands in no section comes first. */
  protected readonly main = computed(() => {
    const folded = new Set(this.record().sections?.flatMap(({ fields }) => fields));
    return this.ready() ? pickFields(this.fields(), (name) => !folded.has(name)) : {};
  });

  protected readonly sections = computed(() =>
    (this.ready() ? (this.record().sections ?? []) : []).map((section) => ({
      ...section,
      drawn: pickFields(this.fields(), (name) => section.fields.includes(name)),
    })),
  );

  protected fold({ caption }: Section, event: Event): void {
    const { open } = event.target as HTMLDetailsElement;
    this.unfolded.update((sections) => {
      const others = [...sections].filter((each) => each !== caption);
      return new Set(open ? [...others, caption] : others);
    });
  }

  protected roomHere(): string {
    return String(this.page.state.room?.id ?? '');
  }

  protected sources(): readonly RoomRecord[] {
    const rooms = this.hasSource() && !this.picksThings() ? this.roomsToTakeFrom() : [];
    return rooms.length > 1 ? rooms : [];
  }

  /** Few rooms have panoramas: only these are offered then, beside the one that is chosen. */
  private roomsToTakeFrom(): readonly RoomRecord[] {
    const { rooms } = this.offers;
    if (!this.picks('panoramas')) return rooms;
    return rooms.filter(({ id, backgroundPhoto }) => backgroundPhoto?.length || id === this.draft()['room']);
  }

  private firstSource(): string {
    const here = this.roomHere();
    const rooms = this.picks('panoramas') ? this.roomsToTakeFrom() : [];
    return rooms.some(({ id }) => id === here) ? here : (rooms[0]?.id ?? here);
  }

  /** Its media and things may come from another room. */
  private hasSource(): boolean {
    return this.record().fields['room'] === sourceRoom;
  }

  /** An action finds the things of its own room alone. */
  private picksThings(): boolean {
    return this.hasSource() && (this.picks('items') || this.picks('movables'));
  }

  private choosesFromRooms(): boolean {
    return this.hasSource() || this.picks('rooms');
  }

  private picks(from: OfferKind): boolean {
    const { fields } = this.record();
    return Object.values(fields).some(({ control }) => control.as === 'pick' && control.from === from);
  }
}

const hasFault = ({ fields }: Section, faults: ReadonlyMap<string, Caption>): boolean =>
  [...faults.keys()].some((path) => fields.includes(path.split('.')[0]!));

/** Fields in a group without a caption stand under the group's. */
function captionAt(fields: Fields, [name = '', ...rest]: readonly string[]): Caption | undefined {
  const { control, caption } = fields[name] ?? {};
  return (control?.as === 'group' && rest.length ? captionAt(control.fields, rest) : undefined) ?? caption;
}

function pickFields(fields: Fields, isWanted: (name: string) => boolean): Fields {
  return Object.fromEntries(Object.entries(fields).filter(([name]) => isWanted(name)));
}
