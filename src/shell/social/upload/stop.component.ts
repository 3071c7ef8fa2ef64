/*
 * Shows one stop and turns what the user does with it into outputs. The parent owns the stop: it
 * comes in as an input and nothing here changes it. The preview is an object URL on the local
 * file, made when the component starts and given back when it ends.
 */
import {
  Component,
  computed,
  inject,
  input,
  type OnDestroy,
  type OnInit,
  output,
  signal,
} from '@angular/core';
import { IconComponent } from '../../kit/icon/icon.component';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import './making.texts';
import { titleOf, type Stop } from './stops';

/** Cameras differ by a few lines. */
const goesAround = (width: number, height: number) => Math.abs(width / height - 2) < 0.1;

/** One picture of the place to come: what it shows, where it leads, and how far it has been sent. */
@Component({
  selector: 'making-stop',
  imports: [IconComponent, TranslateModule],
  templateUrl: './stop.component.html',
  styleUrl: './stop.component.css',
})
export class StopComponent implements OnInit, OnDestroy {
  readonly stop = input.required<Stop>();
  readonly number = input.required<number>();
  readonly others = input.required<readonly Stop[]>();
  readonly busy = input(false);
  readonly linked = output<string>();
  readonly removed = output();
  /** The browser can't read it. */
  readonly broken = output();
  protected readonly title = computed(() => titleOf(this.stop().file));
  protected readonly isFlat = signal(false);
  protected preview = '';
  private readonly texts = inject(TranslationService);

  ngOnInit(): void {
    // Required inputs can't be read before this hook. One URL is enough, since news about a stop
    // copies it with the same file.
    this.preview = URL.createObjectURL(this.stop().file);
  }

  ngOnDestroy(): void {
    URL.revokeObjectURL(this.preview);
  }

  protected measure({ naturalWidth, naturalHeight }: HTMLImageElement): void {
    // 4096 by 2000 gives 2.048 and goes around; 1920 by 1080 gives 1.78 and is flat.
    this.isFlat.set(!goesAround(naturalWidth, naturalHeight));
  }

  protected remove(): string {
    // A function, so that `$&` in a file's name is put in as it stands.
    return this.texts.instant('MAKING_REMOVE')!.replace('{name}', () => this.title());
  }

  protected wayTo(other: Stop): string {
    const names = { a: this.title(), b: titleOf(other.file) };
    // Both names go in at one pass, so a title that contains `{b}` isn't filled in again.
    return this.texts.instant('MAKING_WAY_TO')!.replace(/{([ab])}/g, (_, one: 'a' | 'b') => names[one]);
  }
}
