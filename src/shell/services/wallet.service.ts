import { inject, Injectable } from '@angular/core';
import { firstValueFrom, type Observable } from 'rxjs';
import { HttpClient } from '@angular/common/http';
import { functionAddress, type TokenBalance, type WalletKind } from '../../backend/catalogue';
import type { SkillDefinition } from '../../model/event';
import { skillValue, type UserSkill } from '../../model/skills';
import { connectedBackend } from './backend';

/** The wallets that the platform keeps for its people. */
@Injectable({ providedIn: 'root' })
export class WalletService {
  private readonly http = inject(HttpClient);
  private readonly config = connectedBackend().config;

  /** Fails when there is no such wallet. */
  getWallet(kind: WalletKind, id: string): Observable<unknown> {
    return this.http.get(functionAddress(this.config, 'getWallet', { id, kind }));
  }

  getCreateWallet(kind: WalletKind, id: string): Observable<unknown> {
    return this.http.get(functionAddress(this.config, 'createWallet', { id, kind }));
  }

  getTokenBalance(kind: WalletKind, id: string): Observable<TokenBalance[]> {
    return this.http.get<TokenBalance[]>(functionAddress(this.config, 'getWalletTokens', { id, kind }));
  }

  /** Makes sure of a person's wallet. */
  async ensure(uid: string): Promise<void> {
    await firstValueFrom(this.getCreateWallet('user', uid));
  }

  /** What a person has learnt by practice, of the skills that a world knows. */
  async skills(uid: string, definitions: readonly SkillDefinition[]): Promise<UserSkill[]> {
    await firstValueFrom(this.getCreateWallet('skills', uid));
    const tokens = await firstValueFrom(this.getTokenBalance('skills', uid));
    return tokens.flatMap(({ mint_address, ui_amount }) => {
      const found = definitions.find(({ tokenId }) => tokenId === mint_address);
      return found ? [{ ...found, value: skillValue(ui_amount) }] : [];
    });
  }
}
