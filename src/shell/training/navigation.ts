/*
 * Offers one function for each sub-page of the training portal; they share one private method that
 * navigates and logs the outcome.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';

/** The ways between the pages of the training portal. Each replaces the whole query. */
@Injectable({ providedIn: 'root' })
export class PortalNavigation {
  private readonly router = inject(Router);

  /**
   * Arrow functions in fields keep their own this, so the portal frame can put them into its table
   * and call them detached from the service.
   */
  readonly navegarParaPainelAluno = () => this.go('painel-aluno', 'Painel do Aluno', 'painel-aluno');
  readonly navegarParaMeusCursos = () => this.go('meus-cursos', 'Meus Cursos', 'meus-cursos');
  readonly navegarParaPainelFinanceiro = () =>
    this.go('painel-financeiro', 'Painel Financeiro', 'painel-financeiro');
  readonly navegarParaMeusCertificados = () =>
    this.go('meus-certificados', 'Meus Certificados', 'meus-certificados');
  /**
   * Without a section the query ends up empty.
   */
  readonly navegarParaDuvidas = () => this.go('duvidas', '"Dúvidas"');
  readonly navegarParaDepoimentos = () => this.go('depoimentos', '"Depoimentos"');

  private async go(page: string, name: string, section?: string): Promise<void> {
    try {
      const queryParams = section ? { section } : {};
      // A navigation that was stopped, by a guard for instance, doesn't resolve to true and ends
      // in the warning; one that fails rejects and ends in the catch.
      if (await this.router.navigate(['/treinamento', page], { queryParams }))
        console.log(`Navegação para ${name} realizada com sucesso!`);
      else console.warn('Navegação foi impedida.');
    } catch (fault) {
      // Not thrown again, so a caller that drops the promise causes no unhandled rejection.
      console.error(`Erro ao navegar para ${name}:`, fault);
    }
  }
}
