/*
 * Prepares what the template of the phone's first screen shows: the coming activity, the open step
 * of a quest, an unread talk and the buttons to everything else. The buttons are plain tables of
 * entries; `offered` drops those that are not for this user, and `open` carries out the chosen
 * one. Screens of the phone are reached through `Phone.go`, while dialogs outside it are opened
 * through the host. The agenda and the quests come from lists that may still be loading, and until
 * then their computed values are undefined.
 */
import { Component, computed, inject } from '@angular/core';
import { documents } from '../../../catalogue';
import { filled } from '../../../model/entries';
import { clock } from '../../services/clock';
import { liveList } from '../../services/live-list';
import { editsHere, runsHere } from '../../services/rights';
import { IconComponent } from '../../kit/icon/icon.component';
import type { IconName } from '../../kit/icon/icons';
import { AvatarComponent } from '../../kit/lists/avatar.component';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { Phone } from '../phone.service';
import type { ScreenName } from '../screens';
import { notedDates } from '../rooms/noted-dates';
import { conversations } from '../talks/conversations';
import { inShort } from '../talks/in-short';
import { when } from '../when';

/**
 * What a touch does is told by `screen` or by `open`. Where both are set `screen` wins, and an
 * entry with neither does nothing.
 */
interface Entry {
  icon: IconName;
  label: TextKey;
  screen?: ScreenName;
  open?: () => void;
  colour: string;
  /** Not offered to those for whom it is nothing. */
  isFor?: () => boolean;
}

/**
 * A day in milliseconds, so it can be added to the clock's time directly.
 */
const SOON = 24 * 60 * 60_000;

/** The phone's first screen: the next thing to do, and everything else at a touch. */
@Component({
  selector: 'app-screen',
  imports: [AvatarComponent, IconComponent, TranslateModule],
  templateUrl: './home-screen.component.html',
  styleUrl: './home-screen.component.css',
})
export class HomeScreenComponent {
  protected readonly phone = inject(Phone);
  protected readonly texts = inject(TranslationService);
  /**
   * A template reaches only members of its class, so imported state and functions are kept as
   * fields.
   */
  protected readonly conversations = conversations;
  protected readonly when = when;
  /** The next activity of the user's agenda. */
  protected readonly next = computed(() => {
    const now = this.now();
    // An activity that has begun still counts until its end; without an end it drops out the
    // moment it starts. One that began an hour ago and ends in ten minutes is found, one that
    // starts in 25 hours is not. The first match in the agenda's order is taken.
    return this.agenda.records()?.find(({ start, end }) => (end || start) > now && start < now + SOON);
  });
  private readonly now = clock();
  private readonly agenda = notedDates(this.phone);
  /** The step that the user's quest waits for. */
  protected readonly quest = computed(() => {
    // Only the first unfinished quest is looked at. If it has no unfinished job the result is
    // undefined, even when a later quest has one.
    const quest = this.quests.records()?.find(({ completed }) => !completed);
    const job = filled(quest?.jobs ?? []).find(({ completed }) => !completed);
    return job && { name: quest!.name, job: job.name };
  });
  private readonly quests = liveList(documents.userQuests(this.phone.uid));
  /**
   * Must stand above `entries`, which reads this field while the class is being set up. Being a
   * function, it asks for the rights at each call instead of once.
   */
  private readonly runs = () => runsHere(this.phone.state);

  protected readonly dock: Entry[] = [
    { icon: 'chat', label: 'PHONE_TALKS', screen: 'talks', colour: 'var(--mata)' },
    { icon: 'contact', label: 'PHONE_CONTACTS', screen: 'contatos', colour: '#2b49c9' },
    { icon: 'people', label: 'PHONE_PEOPLE', screen: 'usuariosNaSala', colour: '#a8531a' },
    { icon: 'bell', label: 'PHONE_NOTICES', screen: 'notifications', colour: 'var(--caju)' },
  ];
  protected readonly entries: Entry[] = [
    { icon: 'calendar', label: 'PHONE_AGENDA', screen: 'calendar', colour: '#c9341c' },
    { icon: 'quest', label: 'PHONE_QUESTS', screen: 'writs', colour: '#8a5a00' },
    {
      icon: 'home',
      label: 'BAR_PLACES',
      colour: '#0f6b74',
      open: () => void this.phone.host.open.open('placesModal'),
    },
    { icon: 'heart', label: 'PHONE_ROOMS', screen: 'favoriteRooms', colour: '#b3275e' },
    { icon: 'image', label: 'PHONE_GALLERY', screen: 'gallery', colour: '#0b7a53' },
    { icon: 'trophy', label: 'PHONE_LEVEL', screen: 'level', colour: '#6a3fb5' },
    { icon: 'building', label: 'PHONE_ATTENDEES', screen: 'userOnEvent', colour: '#1f6f8b' },
    { icon: 'help', label: 'PHONE_QUESTIONS', screen: 'questions', colour: '#2b49c9' },
    { icon: 'speaker', label: 'PHONE_BROADCAST', screen: 'notify', colour: '#a8531a', isFor: this.runs },
    {
      icon: 'settings',
      label: 'PHONE_ROOM_EDIT',
      colour: '#526089',
      // Both are needed: the right to edit here, and a host that knows the dialog.
      isFor: () => editsHere(this.phone.state) && this.phone.host.open.knows('editRoomModal'),
      open: () => void this.phone.host.open.open('editRoomModal'),
    },
  ];

  protected get unread() {
    return conversations.list().find(({ isUnread }) => isUnread);
  }

  protected inShort = inShort;

  protected offered(entries: Entry[]): Entry[] {
    // An entry without `isFor` is for everybody.
    return entries.filter(({ isFor }) => !isFor || isFor());
  }

  protected open({ screen, open }: Entry): void {
    if (screen) this.phone.go(screen);
    else open?.();
  }

  protected me(): void {
    const { open } = this.phone.host;
    void open.open(this.phone.isGuest ? 'registerSocialModal' : 'profileModal');
  }
}
