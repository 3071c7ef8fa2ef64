import type { MeetingSettings } from '../../backend/config';
import type { MeetingSdk } from './sdk';

const ROOT = 'zmmtg-root';

/** Joins the one meeting that the page is for. What comes of it, the console tells and the service shows. */
export class MeetingJoin {
  constructor(
    private readonly sdk: MeetingSdk,
    private readonly settings: MeetingSettings & { name: string },
    /** Has the backend let this visitor in. */
    private readonly sign: (meetingNumber: string) => Promise<string>,
  ) {
    sdk.preLoadWasm();
    sdk.prepareWebSDK();
    sdk.i18n.load(settings.language);
    sdk.i18n.reload(settings.language);
  }

  async getSignature(): Promise<void> {
    this.startMeeting(this.settings.signature ?? (await this.sign(this.settings.number)));
  }

  startMeeting(signature: string): void {
    const { leave: leaveUrl, key, number, password, name } = this.settings;
    document.getElementById(ROOT)!.style.display = 'block';
    this.sdk.init({
      leaveUrl,
      success: (ready) => {
        console.log('The meeting service is ready.', ready);
        this.sdk.join({
          ...{ signature, sdkKey: key, meetingNumber: number, passWord: password, userName: name },
          // The service wants to hear of what there is none of, too.
          ...{ userEmail: '', tk: '', zak: '' },
          success: (joined) => console.log('The meeting was joined.', joined),
          error: (fault) => console.error('The meeting was not joined.', fault),
        });
      },
      error: (fault) => console.error('The meeting service did not begin.', fault),
    });
  }
}
