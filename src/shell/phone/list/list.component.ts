import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  computed,
  contentChild,
  Directive,
  inject,
  input,
  model,
  output,
  TemplateRef,
} from '@angular/core';
import { SearchComponent } from '../../kit/forms/search.component';
import { longList, named } from '../../kit/lists/long-list';
import { MoreBelowComponent } from '../../kit/lists/more-below.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { TranslateModule } from '../../texts/translate.module';

/** Fewer one sees at a glance. */
const FEW = 6;

/** People have a uid and a full name, everything else an id and a name. */
export interface Listed {
  uid?: string;
  id?: string | number;
  full_name?: string;
  roomName?: string;
  name?: string;
}

const nameOf = ({ full_name, roomName, name }: Listed) => full_name ?? roomName ?? name;

/** The line of each record: `<ng-template [rowOf]="people()" let-person>`. Without records the list is still loading. */
@Directive({ selector: 'ng-template[rowOf]' })
export class RowOfDirective<T extends Listed> {
  readonly rowOf = input.required<readonly T[] | undefined>();
  readonly template = inject<TemplateRef<{ $implicit: T }>>(TemplateRef);

  static ngTemplateContextGuard<T extends Listed>(
    _directive: RowOfDirective<T>,
    _context: unknown,
  ): _context is { $implicit: T } {
    return true;
  }
}

/** A list of people or rooms, with a search once it is long. What stands beside the template is shown when it is empty. */
@Component({
  selector: 'phone-list',
  imports: [
    EmptyComponent,
    LoadingComponent,
    MoreBelowComponent,
    NgTemplateOutlet,
    SearchComponent,
    TranslateModule,
  ],
  template: `
    @if (row().rowOf(); as all) {
      @if (all.length > few) {
        <kit-search [(text)]="search" />
      }
      <ul>
        @for (record of list.shown(); track record.uid ?? record.id) {
          <ng-container
            [ngTemplateOutlet]="row().template"
            [ngTemplateOutletContext]="{ $implicit: record }"
          />
        }
      </ul>
      @if (list.hasMore()) {
        <more-below (near)="list.more()" />
      } @else if (goesOn()) {
        <more-below (near)="ended.emit()" />
      } @else if (!all.length) {
        <ng-content />
      } @else if (!found().length) {
        <kit-empty
          icon="search"
          [heading]="(all[0]?.uid ? 'PHONE_NOT_FOUND' : 'KIT_NOT_FOUND') | translate"
        />
      }
    } @else {
      <kit-loading [fault]="failed()" (retry)="retry.emit()" />
    }
  `,
  styleUrl: '../lists.css',
  styles: `
    :host {
      display: grid;
      gap: var(--gap-3);
    }
  `,
})
export class PhoneListComponent {
  readonly failed = input(false);
  readonly search = model('');
  readonly retry = output();
  /** There are more than those that were read: one has come to the `ended` of them. */
  readonly goesOn = input(false);
  readonly ended = output();
  protected readonly few = FEW;
  protected readonly row = contentChild.required<RowOfDirective<Listed>>(RowOfDirective);
  protected readonly found = computed(() => named(this.row().rowOf() ?? [], nameOf, this.search()));
  protected readonly list = longList(this.found, this.search);
}
