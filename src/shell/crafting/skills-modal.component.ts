/*
 * Lists the user's skills and passes the one picked on to the workbench. The registered handler
 * calls change, which loads the skills if the page has none yet and then fills list; until then
 * the template shows the loading state. Names and descriptions are translated for display alone,
 * while use hands over the skill as stored.
 */
import { loadOwnSkills } from '../../backend/records/bag';
import { Component, inject, type OnDestroy, signal } from '@angular/core';
import { BEGINNER } from '../../model/crafting';
import { skillList, type UserSkill } from '../../model/skills';
import { RowComponent } from '../kit/lists/row.component';
import { SidePanelComponent } from '../kit/panel/side-panel.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { Page } from '../services/page';
import { TranslateModule } from '../texts/translate.module';
import { saidSkill } from './said-skill';
import './crafting.texts';

/** What the user has learnt in this world. A skill opens what can be made with it. */
@Component({
  selector: 'skills-modal',
  imports: [EmptyComponent, LoadingComponent, RowComponent, SidePanelComponent, TranslateModule],
  template: `
    <kit-side-panel id="skillsModal" width="25rem" [heading]="'SKILLS' | translate">
      @if (list(); as skills) {
        <ul class="sheet-body">
          @for (skill of skills; track skill.id) {
            @let said = saidSkill(skill, page.state.event);
            <li
              kit-row
              icon="craft"
              [heading]="said.name || ('SKILLS_NAMELESS' | translate)"
              [detail]="said.description"
              [picture]="skill.thumbnail"
              (chosen)="use(skill)"
            >
              <span class="level">
                {{ 'SKILLS_LEVEL' | translate }} {{ level(skill) }}
                <progress max="100" [value]="level(skill)" aria-hidden="true"></progress>
              </span>
            </li>
          } @empty {
            <kit-empty icon="craft" [heading]="'SKILLS_NONE' | translate" />
          }
        </ul>
      } @else {
        <kit-loading />
      }
    </kit-side-panel>
  `,
  styles: `
    ul {
      margin: 0;
    }

    .level {
      display: grid;
      flex: none;
      width: 4.5rem;
      font-size: var(--size-small);
      text-align: right;
    }

    progress {
      width: 100%;
      height: 0.375rem;
      accent-color: var(--accent);
    }
  `,
})
export class SkillsModalComponent implements OnDestroy {
  /** Undefined until they have come. */
  protected readonly list = signal<readonly UserSkill[] | undefined>(undefined);
  /**
   * Here for the template, which can't reach imports.
   */
  protected readonly saidSkill = saidSkill;
  protected readonly page = inject(Page);
  /**
   * Stands below page, which its initialiser reads; the function it returns is called in
   * ngOnDestroy, so that the handler doesn't outlive the panel.
   */
  private readonly unregister = this.page.open.register('skillsModalClick', () => this.change());

  ngOnDestroy(): void {
    this.unregister();
  }

  protected level({ value }: UserSkill): number {
    // Whole levels, rounded down before the comparison and never beneath BEGINNER: 42.7 is cut to
    // 42.
    return Math.max(BEGINNER, Math.floor(value));
  }

  protected use(skill: UserSkill): void {
    // Closed first, so the list isn't left open beside the workbench.
    this.page.open.close('skillsModal');
    void this.page.open.open('craftMenuModal', { param: { kind: 'skill', skill } });
  }

  private async change(): Promise<void> {
    const { state } = this.page;
    if (!state.userEventSkills) await loadOwnSkills(this.page);
    // A copy, since a signal compares by identity: setting the same array again, changed inside,
    // would not refresh the list.
    this.list.set([...skillList(state.userEventSkills)]);
  }
}
