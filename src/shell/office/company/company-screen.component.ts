/*
 * Lets editors write the company's texts and shows everybody else those that are filled in. What
 * is typed lives in the office's form, not here, so it doesn't go away with this screen. Saving
 * runs in a fixed order: faults are shown and stop it, then texts that others have changed
 * meanwhile need a confirmation, and then the office stores them. This component itself holds just
 * whether a save is running and whether one was tried.
 */
import { Component, ElementRef, inject, signal } from '@angular/core';
import { focusFault } from '../../kit/forms/field.component';
import { TextComponent } from '../../kit/forms/text.component';
import { UnsavedComponent } from '../../kit/forms/unsaved.component';
import { TranslateModule } from '../../texts/translate.module';
import { Office } from '../office';
import { COMPANY_TEXTS, LABELS, LONG, type CompanyText } from './company-texts';

/** What the company says of itself. */
@Component({
  selector: 'company-screen',
  imports: [TextComponent, TranslateModule, UnsavedComponent],
  template: `
    <h2>{{ 'OFFICE_COMPANY' | translate }}</h2>
    @if (office.canEdit) {
      <form class="fields" novalidate (submit)="$event.preventDefault(); saveCompany()">
        @for (name of names; track name) {
          <kit-text
            [class.wide]="name === 'name' || long.includes(name)"
            [label]="labels[name] | translate"
            [lines]="long.includes(name) ? 3 : 1"
            [hint]="name === 'code' ? ('COMPANY_CODE_HINT' | translate) : undefined"
            [fault]="faultOf(name)"
            [value]="valueOf(name)"
            (valueChange)="type(name, $event)"
          />
        }
        <div class="wide tools">
          <button type="submit" class="button main" [attr.aria-busy]="saving() || null">
            {{ 'SAVE' | translate }}
          </button>
          <kit-unsaved [typed]="office.form" />
        </div>
      </form>
    } @else {
      <dl>
        @for (name of names; track name) {
          @if (office.company()?.[name]; as said) {
            <dt>{{ labels[name] | translate }}</dt>
            <dd>{{ said }}</dd>
          }
        }
      </dl>
    }
  `,
  styleUrl: '../screen.css',
  styles: `
    dl {
      display: grid;
      gap: var(--gap-1);
      max-width: 40rem;
      margin: 0;
    }

    dt {
      color: var(--muted);
      font-size: var(--size-small);
      font-weight: 600;
    }

    dd {
      margin: 0 0 var(--gap-4);
      font-size: var(--size-lead);
      overflow-wrap: anywhere;
      white-space: pre-line;
    }
  `,
})
export class CompanyScreenComponent {
  protected readonly office = inject(Office);
  protected readonly names = COMPANY_TEXTS;
  protected readonly labels = LABELS;
  protected readonly long = LONG;
  protected readonly saving = signal(false);
  /**
   * Faults stay hidden until the first attempt to save. From then on they follow the typing, until
   * a save succeeds.
   */
  protected readonly tried = signal(false);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected valueOf(name: CompanyText): string {
    return this.office.form.valueOf(name);
  }

  protected type(name: CompanyText, text: string): void {
    // Going through the form matters: at the first change of a text it notes what stood in the
    // record, and the question about newer texts depends on that note.
    this.office.form.type(name, text);
  }

  protected faultOf(name: CompanyText): string | undefined {
    const fault = this.tried() ? this.office.form.faultOf(name) : undefined;
    return fault && this.office.page.text(fault);
  }

  protected async saveCompany(): Promise<void> {
    // Must come before the check below, since faultOf finds nothing until a save was tried.
    this.tried.set(true);
    if (this.saving()) return;
    // A name typed as blanks stops here, for instance. Texts nobody touched have no fault, even
    // when empty.
    if (this.names.some((name) => this.faultOf(name))) return focusFault(this.host);
    this.saving.set(true);
    // Taken once and handed to both steps, so the question and the storing are about the same
    // texts.
    const texts = this.office.form.changes();
    // When the question is declined, the office isn't asked to store anything.
    const stored = (await this.agrees(texts)) && (await this.office.saveCompany(undefined, texts));
    this.saving.set(false);
    // Declined or not stored: what was tried stays set, so faults go on showing.
    if (!stored) return;
    this.tried.set(false);
    const { dialogs, text } = this.office.page;
    await dialogs.ask({ title: text('COMPANY_SAVED'), text: text('COMPANY_SAVED_TEXT') });
  }

  /** Whoever saves over what others have written since reads it first. */
  private async agrees(texts: Partial<Record<CompanyText, string>>): Promise<boolean> {
    const { form, page, company } = this.office;
    // A text counts when the record no longer says what it said as typing began: begun over
    // `Praça`, with `Largo` stored now, it is listed whatever was typed here.
    const newer = form.overtaken(texts);
    if (!newer.length) return true;
    // One line for each text, with its label and what the record says now; a dash stands for a
    // text that is now empty.
    const theirs = newer.map((name) => `${page.text(LABELS[name])}: ${company()?.[name] || '–'}`);
    // Agreeing overwrites what others wrote, so the question is marked as dangerous and the
    // confirming button doesn't get the focus.
    const { confirmed } = await page.dialogs.ask({
      title: page.text('COMPANY_NEWER'),
      text: theirs.join('\n'),
      confirm: page.text('COMPANY_NEWER_REPLACE'),
      cancel: page.text('CANCEL'),
      danger: true,
      focusConfirm: false,
    });
    return confirmed;
  }
}
