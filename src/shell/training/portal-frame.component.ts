import {
  afterRenderEffect,
  Component,
  type ElementRef,
  inject,
  input,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { RouterLink } from '@angular/router';
import { IconComponent } from '../kit/icon/icon.component';
import type { IconName } from '../kit/icon/icons';
import { CompanyWorldComponent } from '../site/company/company-world.component';
import { NoCompanyComponent } from '../site/company/no-company.component';
import type { TextKey } from '../texts/keys';
import { TranslateModule } from '../texts/translate.module';
import { PortalNavigation } from './navigation';
import type { TrainingPage } from './training-page';
import './training.texts';

/** What stands around every page of the training portal: its sidebar, and the way into the company's world. */
@Component({
  selector: 'portal-frame',
  imports: [CompanyWorldComponent, IconComponent, NoCompanyComponent, RouterLink, TranslateModule],
  templateUrl: './portal-frame.component.html',
  styleUrl: './portal-frame.component.css',
  // The pages inside share its look.
  encapsulation: ViewEncapsulation.None,
})
export class PortalFrameComponent {
  readonly page = input.required<TrainingPage>();
  /** Id of the page's own block. */
  readonly block = input.required<string>();
  /** The page's name in the address; none on the main page. */
  readonly open = input('');
  private readonly ways = inject(PortalNavigation);
  private readonly row = viewChild<ElementRef<HTMLElement>>('row');
  protected readonly pages: readonly [path: string, text: TextKey, icon: IconName, go: () => unknown][] = [
    ['painel-aluno', 'TRAINING_PANEL', 'user', this.ways.navegarParaPainelAluno],
    ['meus-cursos', 'TRAINING_MINE', 'course', this.ways.navegarParaMeusCursos],
    ['meus-certificados', 'TRAINING_CERTIFICATES', 'trophy', this.ways.navegarParaMeusCertificados],
    ['duvidas', 'TRAINING_QUESTIONS', 'help', this.ways.navegarParaDuvidas],
    ['depoimentos', 'TRAINING_VOICES', 'chat', this.ways.navegarParaDepoimentos],
    ['painel-financeiro', 'TRAINING_MONEY', 'wallet', this.ways.navegarParaPainelFinanceiro],
  ];

  constructor() {
    // On a phone the pages stand in a row that is longer than the screen.
    afterRenderEffect(() => {
      const open = this.row()?.nativeElement.querySelector('[aria-current]');
      open?.scrollIntoView({ inline: 'center', block: 'nearest' });
    });
  }

  /** For a tab of its own, which doesn't know the portal that one comes from. */
  protected addressOf(page: string): string {
    return `/treinamento/${page}?${new URLSearchParams({ id: this.page().portal.company ?? '' })}`;
  }

  /** With a key held down, the browser opens the link its own way. */
  protected follow(event: MouseEvent, go: () => unknown): void {
    if (event.ctrlKey || event.metaKey || event.shiftKey) return;
    event.preventDefault();
    go();
  }
}
