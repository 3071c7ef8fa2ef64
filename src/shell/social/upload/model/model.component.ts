/*
 * Shows a planned model by its picture, its name and its measures, and offers to turn it or to
 * take another file. It changes nothing about the plan: both buttons only emit, and a new plan
 * comes in as an input. While the model is being sent, a progress bar stands in place of the
 * buttons. The picture is shown through an object URL that the component makes, replaces and
 * finally revokes itself.
 */
import { Component, computed, inject, input, type OnDestroy, output } from '@angular/core';
import { IconComponent } from '../../../kit/icon/icon.component';
import { TranslateModule } from '../../../texts/translate.module';
import { TranslationService } from '../../../texts/translation.service';
import '../making.texts';
import type { ModelPlan } from './model-plan';

/** The model of the place to come, as it will stand. */
@Component({
  selector: 'making-model',
  imports: [IconComponent, TranslateModule],
  template: `
    <img [src]="picture()" [alt]="plan().source.name" />
    <div>
      <b>{{ plan().source.name }}</b>
      <p role="status">{{ measures() }}</p>
      @if (busy()) {
        <progress [value]="part()" [attr.aria-label]="plan().source.name"></progress>
      } @else {
        <button type="button" class="button" [attr.aria-busy]="turning()" (click)="turned.emit()">
          <kit-icon name="rotate" />{{ 'MAKING_MODEL_TURN' | translate }}
        </button>
        <button type="button" class="button" (click)="removed.emit()">
          <kit-icon name="close" />{{ 'MAKING_MODEL_OTHER' | translate }}
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(16rem, 100%), 1fr));
      align-items: center;
      gap: var(--gap-4);
      padding: var(--gap-4);
      border-radius: var(--radius-large);
      background: var(--surface);
    }

    img {
      width: 100%;
      aspect-ratio: 1;
      border-radius: var(--radius);
      background: #dcebf2;
      object-fit: contain;
    }

    div {
      display: grid;
      justify-items: start;
      gap: var(--gap-3);
      min-width: 0;
    }

    b {
      font-size: var(--size-lead);
      overflow-wrap: anywhere;
    }

    p {
      color: var(--muted);
    }

    progress {
      width: 100%;
    }
  `,
})
export class ModelComponent implements OnDestroy {
  /**
   * Required, so the template and the methods can read it without a check for undefined.
   */
  readonly plan = input.required<ModelPlan>();
  /** How much of it has been sent, from 0 to 1. */
  readonly part = input(0);
  /**
   * Takes both buttons away, so the model can't be turned or exchanged from here while it is sent.
   */
  readonly busy = input(false);
  /**
   * Sets aria-busy on the turning button and doesn't disable it.
   */
  readonly turning = input(false);
  /**
   * Carries no value; which way the model stands now is in the plan's own turned.
   */
  readonly turned = output();
  readonly removed = output();
  /**
   * Computed, so that a URL is made once for a plan and not at each check of the template.
   */
  protected readonly picture = computed(() => this.show(this.plan().picture));
  private readonly texts = inject(TranslationService);
  /**
   * The one URL alive at a time. It is a plain field and not a signal, because show writes it
   * while a computed value is being worked out.
   */
  private shown = '';

  /**
   * An object URL keeps its picture in memory until it is revoked or the page goes.
   */
  ngOnDestroy(): void {
    URL.revokeObjectURL(this.shown);
  }

  /**
   * The world's z axis points up, so y gives the depth and z the height. A box from (-1, -2, 0) to
   * (1, 2, 3) reads '2 × 4 m, 3 m high' in English.
   */
  protected measures(): string {
    const { min, max } = this.plan().box;
    // Below ten metres one decimal counts, above it none: 7.46 becomes 7.5 and 12.4 becomes 12,
    // with the decimal sign of the language in use.
    const metres = (length: number) =>
      length.toLocaleString(this.texts.inUse, { maximumFractionDigits: length < 10 ? 1 : 0 });
    const sizes = { w: max.x - min.x, d: max.y - min.y, h: max.z - min.z };
    // The pattern matches just the three names that sizes has, so each gap finds its number.
    return this.texts
      .instant('MAKING_MODEL_SIZE')!
      .replace(/{([wdh])}/g, (_, side: keyof typeof sizes) => metres(sizes[side]));
  }

  /**
   * Revokes the URL of the plan before, then remembers the new one for the next call or for
   * ngOnDestroy.
   */
  private show(picture: Blob): string {
    URL.revokeObjectURL(this.shown);
    return (this.shown = URL.createObjectURL(picture));
  }
}
