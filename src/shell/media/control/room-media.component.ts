import { Component, computed, inject, type OnDestroy, type OnInit, signal } from '@angular/core';
import { clickAction } from '../../../model/actions';
import { noticeFrom } from '../../../model/notifications';
import type { ItemDocument } from '../../../model/item';
import type { RoomRecord } from '../../../model/room';
import { safeUrl } from '../../../model/safe-url';
import { asWritten } from '../../services/names';
import { editsHere, runsHere } from '../../services/rights';
import { SelectComponent, type Option } from '../../kit/forms/select.component';
import { SwitchComponent } from '../../kit/forms/switch.component';
import { TextComponent } from '../../kit/forms/text.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { ModalComponent } from '../../kit/modal/modal.component';
import { Openers } from '../../kit/openers/openers.service';
import { Toasts } from '../../kit/toasts/toasts.service';
import { AppDataService } from '../../services/app-data.service';
import { Page } from '../../services/page';
import { said } from '../../texts/said';
import { TranslateModule } from '../../texts/translate.module';
import './room-control.texts';
import { VOICES, voicesOf, type Voices } from './voices';

/** For whoever looks after a room while people are in it: its lock, its voices, and what all see and are told. */
@Component({
  selector: 'room-media-modal',
  imports: [IconComponent, ModalComponent, SelectComponent, SwitchComponent, TextComponent, TranslateModule],
  templateUrl: './room-media.component.html',
  styles: `
    form {
      display: grid;
      gap: var(--gap-2);
    }

    .row {
      display: flex;
      flex-wrap: wrap;
      gap: var(--gap-2);
    }
  `,
})
export class RoomMediaControlComponent implements OnInit, OnDestroy {
  protected readonly film = signal('');
  protected readonly filmFault = signal(false);
  protected readonly notice = signal('');
  protected readonly voices = signal<Voices>('near');
  protected readonly locked = signal(false);
  protected readonly films = signal<readonly Option<string>[]>([]);
  /** A plain key only locks and unlocks. */
  protected readonly runs = signal(false);
  protected readonly edits = signal(false);
  protected readonly busy = signal(false);
  protected readonly isOwnFilm = computed(() => this.films().some(({ value }) => value === this.film()));
  private readonly state = inject(AppDataService);
  private readonly page = inject(Page);
  private readonly openers = inject(Openers);
  private readonly toasts = inject(Toasts);
  private end = () => {};

  ngOnInit(): void {
    this.end = this.openers.register('mediaControlChange', () => this.onChange());
  }

  ngOnDestroy(): void {
    this.end();
  }

  onChange(): void {
    const { room, instagramUser } = this.state;
    const used = this.state.object as ItemDocument | null;
    this.state.object = null;
    if (!room) return;
    const isPlainKey = used && clickAction(used)?.kind === 'key' && !used.param?.['master'];
    this.edits.set(editsHere(this.state));
    this.runs.set(this.edits() || (runsHere(this.state) && !isPlainKey));
    this.locked.set(Boolean(room.locked));
    this.voices.set(voicesOf(room, instagramUser?.uid ?? ''));
    this.film.set(room.video ?? '');
    this.notice.set('');
    this.films.set(
      (room.textures?.videos ?? []).flatMap(({ url, name }) =>
        url ? [{ value: url, label: name || url }] : [],
      ),
    );
  }

  protected readonly modes = (): Option<Voices>[] =>
    (Object.keys(VOICES) as Voices[]).map((value) => ({ value, label: this.page.text(VOICES[value].text) }));

  protected lock(locked: boolean): Promise<void> {
    this.locked.set(locked);
    return this.work(() => this.change({ locked }));
  }

  /** Everybody's page takes its voices from the notice. */
  protected speak(voices: Voices): Promise<void> {
    this.voices.set(voices);
    return this.work(async () => {
      const user = asWritten(this.state.instagramUser!);
      const { voiceStatus, keepsMe, all, told } = VOICES[voices];
      const me = keepsMe ? [user.uid] : [];
      await this.change({ voiceStatus, microphone: me });
      const words = { subject: said('Modo de Audio Alterado'), message: told(user.full_name ?? '') };
      const event = String(this.state.event?.id);
      await this.page.backend.addRoomNotification(
        this.state.room!,
        noticeFrom(user, { event, kind: 'talkMode', link: { all, me }, ...words }),
      );
    });
  }

  protected async show(event: Event): Promise<void> {
    event.preventDefault();
    const video = this.film().trim();
    this.filmFault.set(video !== '' && !(safeUrl(video) && /^(https:\/\/|\/)/i.test(video)));
    if (this.filmFault()) return;
    await this.work(async () => {
      const { backend } = this.page;
      const { event: here, room } = this.state;
      await this.change({ video });
      if (video) await backend.addVideoToRoomList(room!.id, video);
      await backend.addEventNotification(here!, {
        ...{ subject: 'mudança de video', kind: 'updateRoomVideo' },
        ...{ video, room: room!.id, date: Date.now() },
      });
    });
  }

  protected async tell(event: Event): Promise<void> {
    event.preventDefault();
    const message = this.notice().trim();
    if (!message) return;
    const isFilm = message.startsWith('https');
    await this.work(async () => {
      await this.page.backend.addRoomNotification(this.state.room!, {
        subject: said('Notificação'),
        date: Date.now(),
        ...(isFilm ? { kind: 'video', video: message } : { kind: 'text', message }),
      });
      this.notice.set('');
    });
  }

  protected bring(): void {
    this.openers.close('roomMediaControlModal');
    void this.openers.open('editCardMediaModal', { tabToEdit: 'videos' });
  }

  private change(fields: Partial<RoomRecord>): Promise<unknown> {
    return this.page.backend.rooms.change(this.state.room!, fields);
  }

  private async work(task: () => Promise<unknown>): Promise<void> {
    if (this.busy()) return;
    this.busy.set(true);
    try {
      await task();
      this.toasts.show(this.page.text('CONTROL_DONE'), 'check');
    } catch (error) {
      console.error('The room was not changed.', error);
      this.toasts.show(this.page.text('CONTROL_FAILED'), 'warning');
    } finally {
      this.busy.set(false);
    }
  }
}
