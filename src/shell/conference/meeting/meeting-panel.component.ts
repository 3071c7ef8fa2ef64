/*
 * Shows a meeting's panel, keeps the form for changing it and sends a newcomer to the door of a
 * locked room. On start it measures itself, registers for changes of the meeting and looks at the
 * lock; on destruction it takes all of that back. Saving goes through the typed form to changeRoom
 * of the neighbouring file, and the news of a change comes back through the registered opener.
 */
import { Component, ElementRef, inject, input, type OnDestroy, type OnInit, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import type { Host } from '../../host/core/host';
import { copyAddress } from '../../host/toolbar/actions';
import { SwitchComponent } from '../../kit/forms/switch.component';
import { TextComponent } from '../../kit/forms/text.component';
import { Typed } from '../../kit/forms/typed';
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
  /**
   * Both arguments are functions because a required input can't be read yet while the fields are
   * set up. The room's id is part of the key, so what was typed for one room isn't taken for
   * another's.
   */
  protected readonly typed = new Typed<MeetingForm>(
    () => `meeting/${this.host().state.room?.id ?? ''}`,
    () => formOf(this.host().state.room),
  );
  protected readonly isEditing = signal(false);
  protected readonly saving = signal(false);
  private readonly openers = inject(Openers);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** What else stands at that edge goes below it. */
  private readonly size = new ResizeObserver(() => makeRoom(this.element.offsetHeight));
  /**
   * Does nothing until ngOnInit puts the function here that takes the registration back.
   */
  private end = () => {};

  ngOnInit(): void {
    this.size.observe(this.element);
    this.end = this.openers.register('meetingRoomChangeForm', () => this.onChangeForm());
    checkCookie(this.host());
    this.logUserToRoom();
  }

  ngOnDestroy(): void {
    this.end();
    // The observer stops before the height is set to 0, so no late measurement can put the old
    // height back.
    this.size.disconnect();
    makeRoom(0);
  }

  protected cancel(): void {
    this.typed.drop();
    this.isEditing.set(false);
  }

  protected async changeRoom(): Promise<void> {
    // A second press while the first is under way would send the notice twice.
    if (this.saving()) return;
    this.saving.set(true);
    const isChanged = await this.typed.save(() => changeRoom(this.typed.form(), this.host()));
    this.saving.set(false);
    // After a refusal the form stays open, so the user can try again.
    if (isChanged) this.isEditing.set(false);
  }

  protected ring(): void {
    void lockedRoomControl(this.host());
  }

  /** Into an unlocked room's conversation one comes with the world itself. */
  private logUserToRoom(): void {
    const { state, talk } = this.host();
    // Only a locked room asks; somebody already admitted isn't stopped again.
    if (state.room?.locked && !talk.admitted()) this.ring();
  }

  /** Somebody has changed the meeting. */
  private onChangeForm(): void {
    const { state, talk } = this.host();
    // Unlocking lets in those who wait outside. Locking does nothing here, so nobody already
    // inside is put out.
    if (!state.room?.locked) talk.admit();
  }
}

/**
 * The value sits on the root element, where styles of any component can use it: a height of 48
 * becomes "48px".
 */
const makeRoom = (height: number) =>
  document.documentElement.style.setProperty('--meeting-height', `${height}px`);
