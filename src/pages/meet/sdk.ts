interface Outcome {
  success(answer: unknown): void;
  error(fault: unknown): void;
}

/** What the meeting service's script offers pages. It draws its own interface into the element `zmmtg-root`. */
export interface MeetingSdk {
  preLoadWasm(): void;
  prepareWebSDK(): void;
  i18n: { load(language: string): void; reload(language: string): void };
  init(options: { leaveUrl: string } & Outcome): void;
  join(
    options: {
      signature: string;
      sdkKey: string;
      meetingNumber: string;
      passWord: string;
      userName: string;
      userEmail: string;
      tk: string;
      zak: string;
    } & Outcome,
  ): void;
}

declare global {
  interface Window {
    ZoomMtg?: MeetingSdk;
  }
}

/** The service's own script, or what the platform itself has for meetings. */
export async function loadSdk(address: string | undefined): Promise<MeetingSdk> {
  if (!address) return (await import('./service/own-meetings')).ownMeetings;
  await new Promise<void>((loaded, failed) => {
    const script = Object.assign(document.createElement('script'), { src: address });
    script.onload = () => loaded();
    script.onerror = () => failed(new Error(`${address} could not be loaded.`));
    document.head.append(script);
  });
  if (!window.ZoomMtg) throw new Error(`${address} is no meeting service.`);
  return window.ZoomMtg;
}
