/*
 * Shows a switch for the thing's static field on ItemDesk and asks for confirmation before the
 * thing is fixed; loosening it is done at once.
 */
import { Component, inject } from '@angular/core';
import { SwitchComponent } from '../../kit/forms/switch.component';
import { TranslateModule } from '../../texts/translate.module';
import { Page } from '../../services/page';
import './item-dialog.texts';
import './items.texts';
import { ItemDesk } from './item-desk';

/** Whether visitors may take the thing along. New ones are loose. */
@Component({
  selector: 'item-loose',
  imports: [SwitchComponent, TranslateModule],
  template: `
    <kit-switch
      [label]="'ITEM_FIXED' | translate"
      [hint]="(fixed() ? 'ITEM_EDIT_32' : 'ITEM_LOOSE') | translate"
      [value]="fixed()"
      (valueChange)="fix($event)"
    />
  `,
})
export class ItemLooseComponent {
  private readonly desk = inject(ItemDesk);
  private readonly page = inject(Page);

  protected fixed(): boolean {
    // A thing without the field counts as loose, the same as one set to false.
    return this.desk.item()?.static === true;
  }

  protected async fix(fixed: boolean): Promise<void> {
    if (fixed) {
      const { confirmed } = await this.page.dialogs.ask({
        title: this.page.text('ITEM_EDIT_31'),
        text: this.page.text('ITEM_EDIT_32'),
        confirm: this.page.text('YES'),
        cancel: this.page.text('CANCEL'),
        close: true,
      });
      // After a refusal the patch is empty: static isn't in it, so fixed() goes on giving the
      // value from before the question.
      if (!confirmed) return this.desk.change({});
    }
    this.desk.change({ static: fixed });
  }
}
