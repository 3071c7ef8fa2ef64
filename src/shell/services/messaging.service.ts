import { inject, Injectable, NgZone } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import { call } from '../../backend/call';
import { onMessage, requestToken, type PushMessage } from '../../backend/push';

/**
 * Push messages of this browser. The world host starts it for logged-in users: `getPermission` when their record has
 * no token yet, and `receiveMessage`. Without permission or support users simply get none.
 */
@Injectable({ providedIn: 'root' })
export class MessagingService {
  /** The latest message that arrived while the page was looked at. */
  readonly currentMessage = new BehaviorSubject<PushMessage | null>(null);
  private readonly zone = inject(NgZone);

  async getPermission(): Promise<void> {
    try {
      if ((await Notification.requestPermission()) !== 'granted')
        throw new Error('The user did not allow it.');
      console.log('Notification permission granted.');
      await this.updateToken(await requestToken());
    } catch (error) {
      console.log('Unable to get permission to notify.', error);
    }
  }

  /** Tells the backend where this user's messages go. */
  async updateToken(token: string): Promise<void> {
    await call('updateGCMToken', { token });
  }

  async receiveMessage(): Promise<void> {
    await onMessage((message) => {
      console.log('normal message received ', message);
      this.zone.run(() => this.currentMessage.next(message));
    }).catch((error: unknown) => console.log(error));
  }
}
