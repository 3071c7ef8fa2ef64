import { Component, ElementRef, inject, signal } from '@angular/core';
import { focusFault } from '../../kit/forms/field.component';
import { TextComponent } from '../../kit/forms/text.component';
import { UnsavedComponent } from '../../kit/forms/unsaved.component';
import { linkFrom } from '../../services/link-from';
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
          <kit-unsaved [typed]="office.typed" />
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
  protected readonly tried = signal(false);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected valueOf(name: CompanyText): string {
    return this.office.typed.form()[name];
  }

  protected type(name: CompanyText, text: string): void {
    this.office.typed.type({ [name]: text });
  }

  /** Only what is typed is judged: what stands there since earlier years keeps nobody from saving the rest. */
  protected faultOf(name: CompanyText): string | undefined {
    const value = this.office.typed.changes()[name]?.trim();
    if (!this.tried() || value === undefined) return undefined;
    const { text } = this.office.page;
    if (name === 'name' && !value) return text('COMPANY_NAME_MISSING');
    return name === 'website' && linkFrom(value) === undefined ? text('LINK_WRONG') : undefined;
  }

  protected async saveCompany(): Promise<void> {
    this.tried.set(true);
    if (this.saving()) return;
    if (this.names.some((name) => this.faultOf(name))) return focusFault(this.host);
    this.saving.set(true);
    const { website } = this.office.typed.changes();
    if (website !== undefined) this.office.typed.type({ website: linkFrom(website)! });
    const stored = await this.office.saveCompany();
    this.saving.set(false);
    if (!stored) return;
    this.tried.set(false);
    const { dialogs, text } = this.office.page;
    await dialogs.ask({ title: text('COMPANY_SAVED'), text: text('COMPANY_SAVED_TEXT') });
  }
}
