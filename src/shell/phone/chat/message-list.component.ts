import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IconComponent } from '../../kit/icon/icon.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { TranslateModule } from '../../texts/translate.module';
import type { Shown } from './messages';
import { inBlocks, type Row } from './rows';
import { VoiceNoteComponent } from './voice-note.component';

/** The messages of a conversation. On its own, so that thousands of them are not gone through with every letter typed. */
@Component({
  selector: 'message-list',
  imports: [EmptyComponent, IconComponent, LoadingComponent, TranslateModule, VoiceNoteComponent],
  templateUrl: './message-list.component.html',
  styleUrl: './message-list.component.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MessageListComponent {
  /** The name of whoever the user talks with. */
  readonly other = input.required<string>();
  readonly rows = input.required<readonly Row[]>();
  readonly loaded = input(false);
  readonly failed = input(false);
  readonly again = output<Shown>();
  /** A picture is to be seen large. */
  readonly see = output<string>();
  readonly follow = output<string>();
  protected readonly blocks = computed(() => {
    const rows = this.rows();
    this.first ||= rows[0]?.message.key ?? '';
    return inBlocks(rows, this.first);
  });
  private first = '';
}
