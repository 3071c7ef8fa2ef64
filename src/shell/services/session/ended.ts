import type { Injector } from '@angular/core';
import { deviceStorage } from '../../../backend/storage';
import { isGuest } from '../../../model/ids';
import type { UserRecord } from '../../../model/user';
import { Dialogs } from '../../kit/dialogs/dialogs.service';
import { Openers } from '../../kit/openers/openers.service';
import '../../texts/site.texts';
import { TranslationService } from '../../texts/translation.service';

/** Who has been told, until somebody logs in. */
const TOLD = 'sessionEnded';

/**
 * A session ends without its user, as when their password is changed elsewhere. They would go on as a guest with an empty
 * bag and no word of why: so they are told once, and led back.
 */
export async function tellSessionEnded({ uid }: UserRecord, injector: Injector): Promise<void> {
  if (isGuest(uid) || deviceStorage.getItem(TOLD)) return;
  deviceStorage.setItem(TOLD, uid);
  const texts = injector.get(TranslationService);
  const { confirmed } = await injector.get(Dialogs).ask({
    title: texts.instant('SESSION_ENDED'),
    text: texts.instant('SESSION_ENDED_TEXT'),
    confirm: texts.instant('SESSION_RETURN'),
    cancel: texts.instant('NOT_NOW'),
    close: true,
  });
  if (confirmed) await injector.get(Openers).open('registerSocialModal', { loginTab: 'login' });
}

export function sessionBegins(): void {
  if (deviceStorage.getItem(TOLD)) deviceStorage.setItem(TOLD, '');
}
