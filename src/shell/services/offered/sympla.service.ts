/*
 * Turns each request into the address of a backend function and hands back what
 * `AuthHttpService.get` returns for it. The caller passes the token on every call, and it travels
 * among the address's arguments; the service keeps only the backend's config, taken when it is
 * created.
 */
import { inject, Injectable } from '@angular/core';
import { functionAddress } from '../../../catalogue';
import { AuthHttpService } from '../auth-http.service';
import { connectedBackend } from '../backend';

/** The outside ticketing service, by way of the backend. `token` is the organiser's access to it. */
@Injectable({ providedIn: 'root' })
export class SymplaService {
  private readonly http = inject(AuthHttpService);
  private readonly config = connectedBackend().config;

  getEvents(token: string) {
    return this.http.get(functionAddress(this.config, 'getSymplaEvents', { token }));
  }

  checkinUser(token: string, eventId: string, ticketId: string) {
    return this.http.get(functionAddress(this.config, 'makeSymplaCheckin', { token, eventId, ticketId }));
  }

  getParticipants(token: string, eventId: string) {
    return this.http.get(functionAddress(this.config, 'getSymplaEventParticipant', { token, eventId }));
  }
}
