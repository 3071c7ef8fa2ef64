/*
 * Edits a list of key frames without keeping a copy of it: the list comes in through `frames`, and
 * each edit goes out through `changed` as a function that turns the list of that moment into the
 * new one. These edits all pass through tell(), which sets the open frame and then emits. The open
 * frame is kept as a position, not as an object, so an edit that shifts positions must also say
 * which one is open afterwards. Poses come from Here, while show() sends the present list to the
 * world and changes nothing.
 */
import { Component, computed, forwardRef, inject, input, output, signal } from '@angular/core';
import type { Fields, Values } from '../../../../model/actions/fields/field';
import { FRAME, type KeyFrame } from '../../../../model/actions/kinds/walk-animation';
import { CurrentWorld } from '../../../host/core/current-world';
import { IconComponent } from '../../../kit/icon/icon.component';
import { Page } from '../../../services/page';
import { TranslateModule } from '../../../texts/translate.module';
import { Here } from '../here.service';
import { FieldsComponent, type Change } from './fields.component';
import { earlier, framesIn, newFrame, poseFields, type ChangeFrames } from './key-frames';

/** What posing the thing says, as numbers. */
const NUMBERS = ['place', 'turn', 'size'];
const only = (fields: Fields, names: readonly string[]): Fields =>
  Object.fromEntries(Object.entries(fields).filter(([name]) => names.includes(name)));
const without = (fields: Fields, names: readonly string[]): Fields =>
  Object.fromEntries(Object.entries(fields).filter(([name]) => !names.includes(name)));

/** The stops on a thing's way. Each is recorded by posing the thing in the world. */
@Component({
  selector: 'action-key-frames',
  imports: [forwardRef(() => FieldsComponent), IconComponent, TranslateModule],
  template: `
    @for (frame of list(); track $index; let place = $index) {
      <div class="frame" [class.open]="place === index()">
        <button type="button" class="title" [attr.aria-expanded]="place === index()" (click)="edit(place)">
          <strong>{{ 'FRAME' | translate }} {{ place + 1 }}</strong>
          <span>{{ frame.time }} s</span>
        </button>
        @if (place === index()) {
          <action-fields
            [fields]="fields"
            [values]="asValues(frame)"
            [all]="all()"
            (changed)="change($event)"
          />
          <details>
            <summary>{{ 'FRAME_NUMBERS' | translate }}</summary>
            <action-fields [fields]="numbers" [values]="asValues(frame)" (changed)="change($event)" />
          </details>
          <div class="tools">
            <button type="button" class="button" (click)="again()">{{ 'FRAME_AGAIN' | translate }}</button>
            @if (place > 0) {
              <button type="button" class="button" (click)="moveUp()">
                {{ 'FRAME_EARLIER' | translate }}
              </button>
            }
            <button type="button" class="button" (click)="duplicate()">{{ 'FRAME_COPY' | translate }}</button>
            <button type="button" class="button" (click)="remove()">{{ 'FRAME_REMOVE' | translate }}</button>
          </div>
        }
      </div>
    } @empty {
      <p>{{ 'FRAME_EMPTY' | translate }}</p>
    }
    @if (fault()) {
      <p class="fault">{{ fault() }}</p>
    }
    <fieldset class="main" [attr.aria-invalid]="fault() ? true : null">
      <button type="button" class="button" (click)="add()">
        <kit-icon name="camera" />{{ 'FRAME_ADD' | translate }}
      </button>
      @if (list().length) {
        <button type="button" class="button" (click)="show()">
          <kit-icon name="play" />{{ 'FRAME_SHOW' | translate }}
        </button>
      }
    </fieldset>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--gap-2);
    }

    .frame {
      border: 1.5px solid var(--line);
      border-radius: var(--radius);
    }

    .frame.open {
      border-color: var(--accent);
    }

    .title {
      display: flex;
      justify-content: space-between;
      width: 100%;
      min-height: var(--touch);
      align-items: center;
      padding: 0.375rem 0.75rem;
      border: 0;
      background: none;
      color: inherit;
      font: inherit;
      cursor: pointer;
    }

    .title span,
    p {
      margin: 0;
      color: var(--muted);
    }

    .fault {
      color: var(--danger);
    }

    action-fields {
      padding: var(--gap-2) 0.75rem var(--gap-3);
    }

    details {
      padding: 0 0.75rem 0.75rem;
    }

    details action-fields {
      padding-inline: 0;
    }

    summary {
      min-height: var(--touch);
      cursor: pointer;
    }

    .main {
      display: flex;
      flex-wrap: wrap;
      gap: var(--gap-2);
      min-width: 0;
      margin: 0;
      padding: 0;
      border: 0;
    }

    .main .button {
      flex: 1 1 auto;
    }

    .tools {
      display: flex;
      flex-wrap: wrap;
      gap: var(--gap-2);
      padding: 0 0.75rem 0.75rem;
    }
  `,
})
export class KeyFramesComponent {
  readonly frames = input<unknown>();
  readonly all = input<Values>();
  readonly fault = input<string>();
  readonly changed = output<ChangeFrames>();

  /**
   * FRAME is split in two by name, and both forms write to the same frame through change(). A name
   * added to NUMBERS moves from the open form into the folded one.
   */
  protected readonly fields = without(FRAME, NUMBERS);
  protected readonly numbers = only(FRAME, NUMBERS);
  /**
   * A value that is no array reads as an empty list, so nothing below has to check for it.
   */
  protected readonly list = computed(() => framesIn(this.frames()));
  /**
   * -1 means that no frame is open, since it equals no position in the list.
   */
  protected readonly index = signal(-1);
  private readonly here = inject(Here);
  private readonly world = inject(CurrentWorld);
  private readonly page = inject(Page);

  protected asValues(frame: KeyFrame): Values {
    return { ...frame };
  }

  /**
   * Pressing the open title closes it: with 2 open, edit(2) gives -1 and edit(0) gives 0.
   */
  protected edit(place: number): void {
    this.index.set(place === this.index() ? -1 : place);
  }

  protected add(): void {
    const pose = this.pose();
    // The time is worked out from the list handed in, not from list(): times 0 and 2.5 give 3.5,
    // an empty list gives 1. The old length is the position of the appended frame, which is
    // thereby opened.
    if (pose) this.tell((frames) => [...frames, newFrame(frames, pose)], this.list().length);
  }

  protected again(): void {
    const pose = this.pose();
    // Only the nine numbers of the pose are replaced; time, animation and ease stay as they are.
    if (pose) this.change(() => poseFields(pose));
  }

  /** The thing goes its way once, as it is so far. */
  protected show(): void {
    const { object } = this.page.state;
    const objectId = object && 'objectId' in object ? object.objectId : undefined;
    this.world.host?.world.send('updateItemAnimation', { params: { objectId, keyFrames: this.list() } });
  }

  protected change(change: Change): void {
    const at = this.index();
    // The inner change gets the frame out of the list handed in, so a second edit made before a
    // redraw builds on the first.
    this.tell((frames) =>
      frames.map((frame, place) => (place === at ? { ...frame, ...change(this.asValues(frame)) } : frame)),
    );
  }

  protected duplicate(): void {
    const at = this.index();
    // The spread makes a separate object because earlier() tells frames apart by identity. The
    // copy keeps the time of its original until somebody changes it.
    this.tell((frames) => frames.toSpliced(at + 1, 0, { ...frames[at]! }), at + 1);
  }

  protected moveUp(): void {
    const at = this.index();
    // Only the times are swapped, so the same frame stays open: times 1 and 2 become 2 and 1.
    this.tell((frames) => earlier(frames, at));
  }

  protected remove(): void {
    // The position must be read before tell(), which sets the index to -1 before the function
    // runs. Read inside it, toSpliced(-1, 1) would take the last frame instead.
    const at = this.index();
    this.tell((frames) => frames.toSpliced(at, 1), -1);
  }

  private pose() {
    const pose = this.here.item();
    if (!pose) this.page.toasts.show(this.page.text('FRAME_NO_ITEM'), 'warning');
    return pose;
  }

  private tell(change: ChangeFrames, open = this.index()): void {
    this.index.set(open);
    this.changed.emit(change);
  }
}
