/*
 * Takes a figure from choosing to stored, with state deciding where the page stands. A model
 * arrives from the creator's frame, a chosen file, a company's ready piece or the phone, is put
 * into model and then goes through make, which picks the wearer and hands both to Making. Without
 * an account make stops at 'account', and ngDoCheck starts it again once somebody is signed in. A
 * failure in make ends in 'failed' with model still set, so it can be run again without a new
 * choice. Success leaves the page for the room.
 */
import {
  afterNextRender,
  Component,
  type DoCheck,
  type ElementRef,
  inject,
  type OnDestroy,
  signal,
  viewChild,
  NgZone,
} from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { loadConfig } from '../../backend/config';
import { documents } from '../../catalogue';
import type { ItemDocument } from '../../model/item';
import { guestFigure } from '../../model/figures';
import { isGuest } from '../../model/ids';
import { figureFault, type FigureFault } from '../../model/own-figure';
import { DEFAULT_WORLD } from '../../model/platform';
import { LoadingComponent } from '../kit/states/loading.component';
import { Page } from '../services/page';
import { refusalText } from '../services/refusals.texts';
import { SiteLanguage } from '../services/site-language';
import { TranslateModule } from '../texts/translate.module';
import './avatar.texts';
import { Making } from './making';
import { answerPhone, phone } from './phone';
import { CharacterFigure, OwnFigure, type Wearer } from './wearers';

const EXPORTED = 'avaturn.avatar.exported';

/** `address` is set once the model can be fetched. */
interface Model {
  address: string;
  /** Already stored by the wearer. */
  own: boolean;
}

/** Where people make their figure, or a character's: at the outside creator, or with a model of their own. */
@Component({
  selector: 'avatar-page-component',
  imports: [LoadingComponent, TranslateModule],
  templateUrl: './avatar-page.component.html',
  styleUrl: './avatar-page.component.css',
})
export class AvatarPageComponent implements DoCheck, OnDestroy {
  protected state: 'choosing' | 'account' | 'sending' | 'making' | 'failed' = 'choosing';
  /** Why it failed, in the user’s words. */
  protected why = '';
  protected percent = 0;
  protected noCreator = false;
  protected creatorStands = false;
  /** What a company has ready for its characters, where the address names it. */
  protected readonly dresserM = signal<ItemDocument | undefined>(undefined);
  private readonly page = inject(Page);
  private readonly query = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly creator = viewChild.required<ElementRef<HTMLIFrameElement>>('creator');
  private readonly editor = viewChild.required<ElementRef<HTMLIFrameElement>>('editor');
  private readonly zone = inject(NgZone);
  /**
   * What has to be undone when the page goes: the phone's entry and the message listener.
   */
  private readonly endings: (() => void)[] = [];
  private making?: Making;
  private model?: Model;

  constructor() {
    inject(SiteLanguage).speak();
    // The login dialog leaves those who come from here on the page.
    this.page.state.page = 'avatar';
    this.endings.push(answerPhone(() => void this.photographPresent()));
    // Both frames are view children and exist only once the page has been rendered.
    afterNextRender(() => void this.openCreator());
    void this.openDresser().catch((error: unknown) => console.warn(error));
  }

  /** Whoever logs in meanwhile goes on where they were. */
  ngDoCheck(): void {
    // make sets state to 'making' before its first await, so the next check doesn't start it a
    // second time.
    if (this.state === 'account' && this.uid) void this.make();
  }

  ngOnDestroy(): void {
    this.making?.stop();
    for (const end of this.endings) end();
  }

  protected get back(): string {
    const room = this.query.get('room');
    return `/gameevent/${DEFAULT_WORLD}${room ? `?room=${encodeURIComponent(room)}` : ''}`;
  }

  protected logIn(): void {
    void this.page.open.open('registerSocialModal');
  }

  protected wearReady({ model }: ItemDocument): void {
    this.model = { address: model!, own: false };
    void this.make();
  }

  protected chooseAgain(): void {
    this.state = 'choosing';
  }

  /** One's own model: looked into first, so that nobody waits for a file that can't be used. */
  protected async userFileEvent({ target }: Event): Promise<void> {
    const input = target as HTMLInputElement;
    const [file] = input.files ?? [];
    // Emptying the input lets the same file be chosen again after a fault. The file has to be
    // taken out before, as this clears the list.
    input.value = '';
    if (!file) return;
    const fault = figureFault(new Uint8Array(await file.arrayBuffer()));
    if (fault) return void this.page.dialogs.ask(this.answerTo(fault));
    const wearer = this.wearer();
    // The file isn't kept over the login and has to be chosen again afterwards.
    if (!wearer) return this.logIn();
    this.state = 'sending';
    this.percent = 0;
    try {
      const address = await wearer.store(file, (percent) => {
        this.percent = percent;
        phone.progress(percent);
      });
      phone.uploaded();
      phone.progress('analyse');
      this.model = { address, own: true };
    } catch (error) {
      return this.fail(error);
    }
    await this.make();
  }

  protected async make(): Promise<void> {
    const wearer = this.wearer();
    if (!this.model) return this.chooseAgain();
    if (!wearer) {
      this.state = 'account';
      return;
    }
    const { address, own } = this.model;
    this.state = 'making';
    this.percent = 5;
    try {
      // A model of one's own is stored already, so there is nothing to wait for. Otherwise take
      // starts right here, and Making decides whether drawing waits for it: for a user it does,
      // for a character both run side by side.
      await this.making!.run(address, wearer, own ? Promise.resolve() : wearer.take(address));
      // replace keeps this page out of the history, so going back from the room doesn't land here
      // again.
      location.replace(this.back);
    } catch (error) {
      this.fail(error);
    }
  }

  /** The account that is signed in here, whoever the address names. */
  private get uid(): string {
    const uid = this.page.state.instagramUser?.uid ?? '';
    // Guests have a uid too, but count as nobody here, which is what sends them to 'account'.
    return uid && !isGuest(uid) ? uid : '';
  }

  private wearer(): Wearer | undefined {
    const [room, npc] = [this.query.get('room') ?? '', this.query.get('npc')];
    if (!this.uid) return undefined;
    // Making a character's figure needs an account as well, as the check above comes first.
    return npc
      ? new CharacterFigure(npc, room, this.page.backend, this.query.get('name'))
      : new OwnFigure(this.uid, room, this.page);
  }

  /** The model of whoever gets a new figure: their present look is where the new one begins. */
  private async worn(): Promise<string | undefined> {
    const [npc, room, uid] = ['npc', 'room', 'uid'].map((name) => this.query.get(name) ?? '');
    if (npc) {
      const character = await this.page.backend.records.read(documents.roomItems(room!).at(npc));
      return character?.model ?? (character?.param?.['model'] as string | undefined);
    }
    // The signed-in account wins over the uid in the address, which counts only for a guest.
    if (this.uid) return this.page.state.instagramUser?.avatarUrl;
    return isGuest(uid) ? guestFigure(uid!).model : undefined;
  }

  private async openDresser(): Promise<void> {
    const [npc, dresser, company] = ['npc', 'dresser', 'cid'].map((name) => this.query.get(name));
    if (!npc || !dresser || !company) return;
    const entry = await this.page.backend.records.read(documents.companyDresses(company).at(dresser));
    if (entry?.model) this.dresserM.set(entry);
  }

  private async openCreator(): Promise<void> {
    // Set up before anything is awaited, so a model of one's own can be made even where no creator
    // is configured.
    this.making = new Making(this.editor().nativeElement, (percent) => (this.percent = percent));
    // Started early and awaited later. The catch turns a failure into null, so neither wait for it
    // below can throw.
    const restored = this.page.accounts.restore().catch(() => null);
    const { avatarCreator } = await loadConfig();
    if (!avatarCreator) {
      this.noCreator = true;
      return;
    }
    const address = new URL(avatarCreator);
    address.searchParams.set('lang', this.page.language());
    await restored;
    const worn = await this.worn().catch(() => undefined);
    if (worn) address.searchParams.set('figure', worn);
    const name = this.query.get('npc') && this.query.get('name');
    if (name) address.searchParams.set('name', name);
    const frame = this.creator().nativeElement;
    const receive = ({ data, origin, source }: MessageEvent<Exported | undefined>) => {
      // Any window can post a message, so origin, sending frame and type must all fit.
      if (origin !== address.origin || source !== frame.contentWindow || data?.type !== EXPORTED) return;
      // A second export is dropped while the first is being made, because state is no longer
      // 'choosing'.
      if (!data.data?.glbUrl || this.state !== 'choosing') return;
      this.model = { address: data.data.glbUrl, own: false };
      // What the page hears comes from outside of Angular's sight.
      void restored.then(() => this.zone.run(() => this.make()));
    };
    // The listener stands before the frame gets its address, so no early message is missed.
    window.addEventListener('message', receive);
    this.endings.push(() => window.removeEventListener('message', receive));
    frame.src = address.href;
  }

  /** The phone has stored a model by itself. */
  private async photographPresent(): Promise<void> {
    await this.page.accounts.restore();
    const address = (await this.page.accounts.refresh())?.avatarUrl;
    if (!address) return;
    this.model = { address, own: true };
    await this.make();
  }

  private fail(error: unknown): void {
    console.error(error);
    this.why = refusalText(error, this.page, 'AVATAR_COMPONENT_47');
    this.state = 'failed';
  }

  private answerTo(fault: FigureFault): { title: string; text: string } {
    // The kind becomes part of the key, so a new kind needs an AVATAR_FAULT_ text of the same
    // spelling.
    const text = this.page.text(`AVATAR_FAULT_${fault.kind}`);
    const number = (value: number) =>
      value.toLocaleString(this.page.language(), { maximumFractionDigits: 1 });
    // Vertices are told in thousands: 81500 corners become 81.5, written 81,5 in Portuguese. The
    // other kinds give 0, which nobody sees, as their texts have no {is} or {most}.
    const is =
      fault.kind === 'heavy' ? fault.megabytes : fault.kind === 'detailed' ? fault.corners / 1000 : 0;
    const most = fault.kind === 'heavy' ? fault.most : fault.kind === 'detailed' ? fault.most / 1000 : 0;
    return {
      title: this.page.text('AVATAR_FAULT_TITLE'),
      text: text.replace('{is}', number(is)).replace('{most}', number(most)),
    };
  }
}

interface Exported {
  type?: string;
  data?: { glbUrl?: string };
}
