/*
 * Lets the logged-in user edit their record, one field at a time. There are two copies of the
 * fields: values holds what stands in the form, kept what was filled in or stored last, and a
 * difference between them means that somebody is typing. load() fills both from the record; save()
 * and saveBirthday() send a field through store() and move kept on only when that worked.
 * keepTyped() sends what still differs when the page is hidden or the form goes. The constructor
 * loads nothing, so whoever shows the form has to call load().
 */
import { Component, inject, type OnDestroy } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { call } from '../../backend/call';
import { outsideAddress } from '../../backend/records/outside-links';
import { becomeMember } from '../../backend/records/membership';
import { notifyEvent } from '../../backend/records/notices';
import type { EventNotification } from '../../model/notifications';
import { cut, isBlank } from '../../model/texts/letters';
import { timeNow } from '../../model/time-now';
import { hasCompleteProfile, LONGEST_BIO, type Language, type UserRecord } from '../../model/user';
import { CurrentWorld } from '../host/core/current-world';
import { FieldComponent } from '../kit/forms/field.component';
import type { Openers } from '../kit/openers/openers.service';
import type { ScreenId } from '../kit/openers/screens';
import type { Toast } from '../kit/toasts/toasts.service';
import { wantsToLogOut } from '../services/log-out';
import { Page } from '../services/page';
import { refusalText } from '../services/refusals.texts';
import { SiteLanguage } from '../services/site-language';
import { tellUndone } from '../services/unheard';
import { WalletService } from '../services/wallet.service';
import { TranslateModule } from '../texts/translate.module';
import { TranslationService } from '../texts/translation.service';
import { zintels } from '../texts/zintels';
import { birthdateOf, dayOf, today } from './birthday';
import { pageAddress, phoneNumber } from './links';
import { storePhoto } from './photo';
import './profile-modal.texts';
import './profile.texts';

/** What is typed here; each is stored by itself as soon as one leaves its field. */
const TYPED = [
  'full_name',
  'email',
  'phone',
  'bio',
  'instagram',
  'linkedIn',
  'street',
  'complement',
] as const;
type Typed = (typeof TYPED)[number];
/** Nobody is without them. */
const NEEDED: ReadonlySet<Typed> = new Set(['full_name', 'email']);
/**
 * The birthday is held as a date field's text, such as 1990-01-08, while the record has the number
 * birthdate. birthdateOf() and dayOf() turn one into the other.
 */
type Values = Record<Typed | 'birthday', string>;

interface Belonging {
  id: ScreenId;
  text: 'PROFILE_BAG' | 'PROFILE_SKILLS' | 'PROFILE_BUY' | 'PROFILE_HISTORY';
  open(openers: Pick<Openers, 'open'>): Promise<void>;
}

const BELONGINGS: readonly Belonging[] = [
  {
    id: 'containerModal',
    text: 'PROFILE_BAG',
    open: (openers) => openers.open('containerModal', { object: null }),
  },
  { id: 'skillsModal', text: 'PROFILE_SKILLS', open: (openers) => openers.open('skillsModal') },
  { id: 'cardModal', text: 'PROFILE_BUY', open: (openers) => openers.open('cardModal') },
  {
    id: 'transactionHistoryModal',
    text: 'PROFILE_HISTORY',
    open: (openers) => openers.open('transactionHistoryModal'),
  },
];

/** What the logged-in user has written about themselves, and what is theirs. */
@Component({
  selector: 'profile-form',
  imports: [FormsModule, FieldComponent, TranslateModule],
  templateUrl: './profile-form.component.html',
  styleUrl: './profile-form.component.css',
  host: {
    '(window:pagehide)': 'keepTyped()',
    // Phones may take a page away that nobody sees, and not tell it.
    '(document:visibilitychange)': 'keepTyped()',
  },
})
export class ProfileFormComponent implements OnDestroy {
  /**
   * Each language is named in itself, so that people find theirs whatever the page speaks.
   */
  protected readonly languages: readonly [Language, string][] = [
    ['pt', 'Português'],
    ['es', 'Español'],
    ['en', 'English'],
  ];
  protected readonly sexes = [
    ['F', 'PROFILE_WOMAN'],
    ['M', 'PROFILE_MAN'],
  ] as const;
  protected readonly values: Values = {
    full_name: '',
    email: '',
    phone: '',
    bio: '',
    instagram: '',
    linkedIn: '',
    street: '',
    complement: '',
    birthday: '',
  };
  /** What the fields held when they were filled or stored last. Where they differ somebody is typing. */
  private kept: Values = { ...this.values };
  /** By which the user logs in. Writing another address into the profile doesn't change it. */
  protected loginAddress = '';
  protected readonly today = today();
  protected fault?: { field: Typed | 'birthdate'; text: string };
  protected sending = false;
  /**
   * The message about the last successful save, held so that the next one replaces it instead of
   * piling up.
   */
  private told?: Toast;
  protected readonly page = inject(Page);
  protected readonly texts = inject(TranslationService);
  protected readonly zintels = zintels;
  protected readonly longestBio = LONGEST_BIO;
  private readonly language = inject(SiteLanguage);
  protected readonly wallets = inject(WalletService);
  private readonly world = inject(CurrentWorld);
  /**
   * Loads the form anew whenever redrawProfile is opened. Calling end() takes this registration
   * back, which ngOnDestroy() does so that a form that is gone isn't loaded again.
   */
  private readonly end = this.page.open.register('redrawProfile', () => void this.load());

  ngOnDestroy(): void {
    this.end();
    this.keepTyped();
  }

  /**
   * Fields are stored when they are left: so is the one in which somebody types when the page goes. Whoever comes back to
   * it leaves it as usual.
   */
  protected keepTyped(): void {
    const birthdate = birthdateOf(this.values.birthday);
    const fields = this.typed
      .flatMap((field): ['birthdate' | Typed, string | number][] => {
        // An impossible date is left out; an emptied one is sent as 0.
        if (field === 'birthday') return birthdate === undefined ? [] : [['birthdate', birthdate]];
        const value = this.written(field);
        // An emptied name or address is left out, while other fields may be emptied and are sent
        // as an empty text.
        return value || !NEEDED.has(field) ? [[field, value]] : [];
      })
      .filter(([field, value]) => value !== this.user?.[field]);
    // The filter above drops what the record already says, so hiding the page twice sends a change
    // once, provided the record has taken it on. kept stays as it is: save() must still find a
    // difference when the field is left, or the others would never hear of a new name.
    if (!fields.length) return;
    this.page.accounts
      .changeOnLeaving(Object.fromEntries(fields))
      .catch((error: unknown) => tellUndone(error, this.page));
  }

  protected get user(): UserRecord | null {
    // Read afresh each time, as the record may be replaced while the form is open.
    return this.page.state.instagramUser;
  }

  /** The mail of an account that came from a social network belongs there. */
  protected get canMailChange(): boolean {
    return !this.user?.id;
  }

  protected get isComplete(): boolean {
    return !!this.user && hasCompleteProfile(this.user);
  }

  protected get avatarPage(): string {
    // The room where the user is now goes before the one in their record; with neither, the
    // parameter is left out. Ana in room 2 gets /avatar?uid=ana&room=2.
    const room = this.page.state.room?.id ?? this.user?.room;
    return `/avatar?uid=${this.user?.uid ?? ''}${room ? `&room=${encodeURIComponent(room)}` : ''}`;
  }

  /** What else is the user's, as far as there are screens for it. Skills are a world's. */
  protected get belongings(): readonly Belonging[] {
    const { open, state } = this.page;
    return BELONGINGS.filter(({ id }) => open.knows(id) && (id !== 'skillsModal' || state.event));
  }

  protected pageOf(link = ''): string | undefined {
    return outsideAddress(link);
  }

  protected async show(belonging: Belonging): Promise<void> {
    this.page.open.close('profileModal');
    await belonging.open(this.page.open);
  }

  /** Another tab may have changed it since this page was opened. */
  async load(): Promise<void> {
    this.fault = undefined;
    // Treats all that stands in the fields as stored, so that the first fill() replaces it with
    // the record. What is typed while the requests below are under way differs from kept again,
    // and the second fill() leaves it alone.
    this.kept = { ...this.values };
    this.fill();
    // Not waited for: without a balance the rest of the form works all the same.
    this.wallets.refresh().catch((error: unknown) => console.warn('The balance is not known.', error));
    const [address] = await Promise.all([
      this.page.accounts.loginAddress().catch(() => undefined),
      this.page.accounts.refresh(),
    ]);
    this.loginAddress = address ?? '';
    this.fill();
  }

  /** Stores the one field, if it was changed. */
  protected async save(field: Typed): Promise<void> {
    const value = this.written(field);
    this.fault = undefined;
    // Nothing is sent and kept stays, so the empty field still counts as being typed and fill()
    // doesn't put the old text back under the message.
    if (!value && NEEDED.has(field)) {
      const text = this.page.text(field === 'email' ? 'PROFILE_COMPONENT_18' : 'PROFILE_COMPONENT_17');
      this.fault = { field, text };
      return;
    }
    // Puts the tidied text back into the field: 11987654321 becomes (11) 98765-4321 there too.
    this.values[field] = value;
    // When storing fails kept stays behind, so the text survives a fill() and is sent again the
    // next time the field is left.
    if (value === this.kept[field] || !(await this.store({ [field]: value }))) return;
    // Takes the value that was sent, not what is in the field by now: letters typed during the
    // wait still count as a change.
    this.kept[field] = value;
    if (field !== 'full_name') return;
    // A new name goes two ways: through the world's connection, and as a notice by tellOthers().
    // Both come after storing, so nobody hears of a name that was refused.
    this.world.host?.world.send('updateUserStatus', { full_name: value });
    this.tellOthers({ kind: 'updateUserName', full_name: value });
  }

  /** Lists of who is in the room show it at once. */
  private tellOthers(change: Pick<EventNotification, 'kind' | 'full_name' | 'picture'>): void {
    const { state, backend } = this.page;
    const { event, instagramUser, room } = state;
    // Outside of a room there is nobody to tell.
    if (!event || !room || !this.world.host) return;
    // Not waited for, and a failure is only logged: the change itself is stored by now.
    notifyEvent(backend, event, {
      ...change,
      subject: instagramUser!.uid,
      room: room.id,
      date: timeNow(),
    }).catch((error: unknown) => console.warn('The others were not told.', error));
  }

  protected async saveBirthday(): Promise<void> {
    const { birthday } = this.values;
    const birthdate = birthdateOf(birthday);
    this.fault =
      birthdate === undefined
        ? { field: 'birthdate', text: this.page.text('PROFILE_NO_BIRTHDAY') }
        : undefined;
    // Days are compared as text. An earlier birthdate, stored as a midnight elsewhere, is
    // therefore not written anew when the same day still stands in the field.
    if (birthdate === undefined || birthday === this.kept.birthday) return;
    if (await this.store({ birthdate })) this.kept.birthday = birthday;
  }

  /** Takes part in what led the user here: at once when it is on now, else on the list of those who come. */
  protected async addToEvent(): Promise<void> {
    const { eventToGo, instagramUser } = this.page.state;
    if (!eventToGo || !instagramUser) return;
    const { dateStart = 0, dateEnd = 0, gameEvent } = eventToGo;
    const now = timeNow();
    // Missing dates count as 0, so an event without an end is never on now and goes the way of the
    // list.
    if (gameEvent && dateStart < now && now < dateEnd) return this.page.accounts.join(eventToGo);
    try {
      await becomeMember(this.page.backend, eventToGo, instagramUser);
    } catch (error) {
      console.warn(error);
      return void this.page.dialogs.fail(refusalText(error, this.page, 'PROFILE_NOT_SAVED'));
    }
    // Only reached once the user is on the list. Without eventToGo another call returns at the
    // top.
    delete this.page.state.eventToGo;
    await this.page.dialogs.ask({
      title: this.page.text('PROFILE_COMPONENT_20'),
      text: this.page.text('PROFILE_COMPONENT_21'),
    });
  }

  protected async sendWalletMail(): Promise<void> {
    try {
      await this.wallets.sendWalletMail();
      this.page.toasts.show(this.page.text('PROFILE_COMPONENT_8'));
    } catch {
      await this.page.dialogs.fail(this.page.text('PROFILE_COMPONENT_9'));
    }
  }

  /** False when that failed, which the user is told. */
  protected async store(fields: Partial<UserRecord>): Promise<boolean> {
    try {
      await this.page.accounts.change(fields);
      // The old message goes first, so that leaving several fields in a row shows one at a time.
      if (this.told) this.page.toasts.remove(this.told);
      this.told = this.page.toasts.show(this.page.text('PROFILE_SAVED'), 'check', 2500);
      // Any stored field may be the one that completes the profile, so points are counted after
      // each success. Nobody waits for it.
      void this.countPoints();
      return true;
    } catch (error) {
      console.error(error);
      await this.page.dialogs.fail(refusalText(error, this.page, 'PROFILE_NOT_SAVED'));
      return false;
    }
  }

  /** The page speaks it at once. */
  protected async selectLanguage(lang: Language): Promise<void> {
    // Comes before storing, so that the choice neither waits for the server nor depends on its
    // answer.
    this.language.remember(lang);
    await this.store({ lang });
  }

  protected async userFileEvent({ target }: Event): Promise<void> {
    const input = target as HTMLInputElement;
    const [file] = input.files ?? [];
    // Browsers report no change when the same file is chosen twice, so the input is emptied to let
    // a failed picture be tried again. The file has to be taken out first.
    input.value = '';
    if (!file || !this.user) return;
    this.sending = true;
    try {
      const profile_picture = await storePhoto(file, this.user.uid);
      // store() has told the user of its own failure, so this just leaves; the finally below still
      // ends sending. The catch is there for pictures that can't be read or uploaded.
      if (!(await this.store({ profile_picture }))) return;
      this.world.host?.world.send('updateUserStatus', { profile_picture });
      this.tellOthers({ kind: 'updateUserProfile', picture: profile_picture });
    } catch (error) {
      console.warn(error);
      await this.page.dialogs.fail(refusalText(error, this.page, 'PROFILE_NO_PHOTO'));
    } finally {
      this.sending = false;
    }
  }

  /** A link by which friends sign up. */
  protected async copyLink(): Promise<void> {
    const link = `${location.origin}/?indication=${this.user?.uid ?? ''}`;
    try {
      await navigator.clipboard.writeText(link);
      this.page.toasts.show(this.page.text('PROFILE_LINK_COPIED'));
    } catch {
      // Browsers may refuse the clipboard. Then the link is shown in a field from which it can be
      // copied by hand.
      await this.page.dialogs.ask({
        title: this.page.text('PROFILE_INVITE'),
        inputs: [{ name: 'link', label: 'Link', value: link }],
      });
    }
  }

  protected async unlog(): Promise<void> {
    if (!(await wantsToLogOut(this.page.dialogs, this.page.text))) return;
    this.page.open.close('profileModal');
    // The user leaves the room while still logged in. A failure here is passed over, as it mustn't
    // keep anybody from logging out.
    await this.world.host?.presence?.leave().catch(() => undefined);
    await this.page.accounts.logOut();
    // Loads the start page anew, so nothing of the user stays in this page's memory.
    location.assign('/');
  }

  /**
   * Compares the raw text, so even an added space counts as typing until save() has trimmed it.
   */
  private get typed(): (keyof Values)[] {
    return (Object.keys(this.values) as (keyof Values)[]).filter(
      (field) => this.values[field] !== this.kept[field],
    );
  }

  /** With what the record says. What is being typed stays. */
  private fill(): void {
    // typed is worked out here, once, before values and kept change below.
    const { user, typed } = this;
    const stored = Object.fromEntries(TYPED.map((field) => [field, user?.[field] ?? ''])) as Values;
    stored.birthday = user?.birthdate ? dayOf(user.birthdate) : '';
    // Fields in which somebody types are taken out of the record's values. Neither copy of them is
    // touched, so they go on counting as typed.
    for (const field of typed) delete (stored as Partial<Values>)[field];
    Object.assign(this.values, stored);
    Object.assign(this.kept, stored);
  }

  private written(field: Typed): string {
    const typed = isBlank(this.values[field]) ? '' : this.values[field].trim();
    if (field === 'phone') return phoneNumber(typed);
    // One from before there was a limit.
    if (field === 'bio') return cut(typed, LONGEST_BIO);
    return field === 'instagram' || field === 'linkedIn' ? pageAddress(field, typed) : typed;
  }

  /** A complete profile earns points. The server looks at the stored record and counts. */
  private async countPoints(): Promise<void> {
    // A failed call ends as undefined and is passed over in silence, since the field itself was
    // stored.
    const { vippoints } = (await call('countProfilePoints').catch(() => undefined)) ?? {};
    if (vippoints === undefined || !this.user) return;
    if (vippoints > (this.user.vippoints ?? 0)) this.page.toasts.show(this.page.text('PROFILE_POINTS_WON'));
    // The record is read again after the call, so changes made in the meantime aren't overwritten
    // by an older copy.
    this.page.accounts.remember({ ...this.user, vippoints });
  }
}
