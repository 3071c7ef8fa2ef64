import { Component, ElementRef, inject, input, type OnDestroy, type OnInit, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import type { Host } from '../../host/core/host';
import { copyAddress } from '../../host/toolbar/actions';
import { SwitchComponent } from '../../kit/forms/switch.component';
import { TextComponent } from '../../kit/forms/text.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { Openers } from '../../kit/openers/openers.service';
import { meetingAddress } from '../../services/address';
import { runsHere } from '../../services/rights';
import { TranslateModule } from '../../texts/translate.module';
import { AskAllComponent } from '../base/ask-all.component';
import { checkCookie } from '../base/cookies';
import '../conference.texts';
import { changeRoom, formOf, type MeetingForm } from './change';
import { lockedRoomControl } from './door';

/** Copies the address that leads into the meeting. */
export const getLink = (host: Pick<Host, 'dialogs' | 'state' | 'text'>): Promise<void> =>
  copyAddress(host, meetingAddress(host.state.event?.id, host.state.room!.id), 'MEETING_LINK_COPIED');

/** What the meeting is about, its door, and for whoever looks after the room the form for both. */
@Component({
  selector: 'meeting-panel',
  imports: [AskAllComponent, FormsModule, IconComponent, SwitchComponent, TextComponent, TranslateModule],
  templateUrl: './meeting-panel.component.html',
  styleUrl: './meeting-panel.component.css',
  host: { class: 'panel meeting', role: 'region', '[attr.aria-label]': 'host().text("MEETING")' },
})
export class MeetingPanelComponent implements OnInit, OnDestroy {
  readonly host = input.required<Host>();
  protected readonly runsHere = runsHere;
  protected readonly getLink = getLink;
  /** As it is being typed; none while the form is closed. */
  protected readonly meetingForm = signal<MeetingForm | undefined>(undefined);
  protected readonly saving = signal(false);
  private readonly openers = inject(Openers);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** What else stands at that edge goes below it. */
  private readonly size = new ResizeObserver(() => makeRoom(this.element.offsetHeight));
  private end = () => {};

  ngOnInit(): void {
    this.size.observe(this.element);
    this.end = this.openers.register('meetingRoomChangeForm', () => this.onChangeForm());
    checkCookie(this.host());
    this.logUserToRoom();
  }

  ngOnDestroy(): void {
    this.end();
    this.size.disconnect();
    makeRoom(0);
  }

  protected edit(): void {
    this.meetingForm.set(this.meetingForm() ? undefined : formOf(this.host().state.room));
  }

  protected async changeRoom(form: MeetingForm): Promise<void> {
    if (this.saving()) return;
    this.saving.set(true);
    const isChanged = await changeRoom(form, this.host());
    this.saving.set(false);
    if (isChanged) this.meetingForm.set(undefined);
  }

  protected ring(): void {
    void lockedRoomControl(this.host());
  }

  /** Into an unlocked room's conversation one comes with the world itself. */
  private logUserToRoom(): void {
    const { state, talk } = this.host();
    if (state.room?.locked && !talk.admitted()) this.ring();
  }

  /** Somebody has changed the meeting: what it says now counts, in an open form too. */
  private onChangeForm(): void {
    const { state, talk } = this.host();
    if (this.meetingForm()) this.meetingForm.set(formOf(state.room));
    if (!state.room?.locked) talk.admit();
  }
}

const makeRoom = (height: number) =>
  document.documentElement.style.setProperty('--meeting-height', `${height}px`);
