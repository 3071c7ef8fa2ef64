import { Injectable } from '@angular/core';
import { connectedBackend } from '../../backend';

/** Where the older interface answers, and what it knows this platform by. */
@Injectable({ providedIn: 'root' })
export class ConfigQov {
  get apiHost(): string {
    const { legacyApi } = connectedBackend().config;
    if (!legacyApi) throw new Error('This platform has no older interface.');
    return legacyApi;
  }

  get clientId(): string {
    return connectedBackend().config.legacyClient ?? '';
  }
}

/** The interface's addresses, by what they are for. */
export const restPaths = (apiHost: string) => ({ GET_USER: `${apiHost}/users/` });
