/*
 * Asks the browser for camera and microphone, shows the picture, drives a level bar and fills the
 * device lists. An attempt runs from getStream through ask to gotStream and gotDevices, or to
 * handleError. Starts and ends share one counter, by which a late answer is recognised and its
 * stream ended.
 */
import { Component, ElementRef, inject, NgZone, type OnDestroy, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IconComponent } from '../../kit/icon/icon.component';
import '../../texts/device-check.texts';
import { TranslateModule } from '../../texts/translate.module';
import { deviceFault, type DeviceFault, deviceLists, type Devices } from './devices';
import { playTest, watchLevel } from './sound';

/**
 * Taking the stream out of the video element would not release the devices; the camera stays on
 * until its tracks are stopped.
 */
const endTracks = (stream?: MediaStream) => stream?.getTracks().forEach((track) => track.stop());

/** Lets somebody see their camera's picture and their microphone's level, and hear whether the speakers work. */
@Component({
  selector: 'device-check',
  imports: [FormsModule, IconComponent, TranslateModule],
  templateUrl: './device-check.component.html',
  styleUrl: './device-check.component.css',
})
export class DeviceCheckComponent implements OnDestroy {
  protected devices: Devices = { microphones: [], cameras: [] };
  protected microphone = '';
  protected camera = '';
  protected stream?: MediaStream;
  protected fault?: DeviceFault;
  protected asking = false;
  protected playing = false;
  private readonly preview = viewChild.required<ElementRef<HTMLVideoElement>>('preview');
  private readonly level = viewChild.required<ElementRef<HTMLElement>>('level');
  private readonly zone = inject(NgZone);
  private endLevel?: () => void;
  /** Counts starts and ends: the browser may ask until long after the check was closed. */
  private turn = 0;

  ngOnDestroy(): void {
    this.stop();
  }

  /** Starts the preview with the chosen devices, or with the browser's own choice. */
  async getStream(): Promise<void> {
    this.stop();
    // Read after stop has raised the counter, so the number belongs to this attempt. If stop makes
    // it 3 and the dialog closes while the browser asks, the counter is 4 when the answer comes.
    const { turn } = this;
    this.asking = true;
    this.fault = undefined;
    try {
      const stream = await this.ask();
      // Nobody else holds this stream, so it has to be ended here or the camera would stay on.
      if (turn !== this.turn) return endTracks(stream);
      this.gotStream(stream);
      // Listed only after access was granted, because until then browsers hold back the device
      // names.
      this.gotDevices(await navigator.mediaDevices.enumerateDevices());
    } catch (error) {
      this.handleError(error);
    } finally {
      this.asking = false;
    }
  }

  stop(): void {
    this.turn++;
    this.endLevel?.();
    endTracks(this.stream);
    this.stream = undefined;
  }

  protected get hasPicture(): boolean {
    return !!this.stream?.getVideoTracks().length;
  }

  protected async playSound(): Promise<void> {
    this.playing = true;
    // The error is caught so that the flag below is reset even when no sound can be played.
    await playTest().catch((error: unknown) => console.warn(error));
    this.playing = false;
  }

  /** Without a camera the microphone alone will do, and the other way round. */
  private async ask(): Promise<MediaStream> {
    // Browsers leave mediaDevices out on insecure pages. The name SecurityError makes deviceFault
    // answer 'denied'.
    if (!navigator.mediaDevices) throw new DOMException('The page is not served safely.', 'SecurityError');
    // An empty id means nothing was chosen, and `true` accepts whichever device the browser picks.
    const exactly = (id: string) => (id ? { deviceId: { exact: id } } : true);
    const audio = exactly(this.microphone);
    const video = exactly(this.camera);
    try {
      return await navigator.mediaDevices.getUserMedia({ audio, video });
    } catch (error) {
      // A refusal or a busy device is passed on at once. Only a missing device, including a chosen
      // one that has been unplugged, leads to the attempts below, which drop the chosen ids.
      if (deviceFault(error) !== 'missing') throw error;
      const microphoneOnly = navigator.mediaDevices.getUserMedia({ audio: true });
      return microphoneOnly.catch(() => navigator.mediaDevices.getUserMedia({ video: true }));
    }
  }

  private gotStream(stream: MediaStream): void {
    this.stream = stream;
    this.preview().nativeElement.srcObject = stream;
    const bar = this.level().nativeElement;
    // The level changes with every animation frame. Inside the zone each one would set off change
    // detection, so the style is written straight to the element.
    this.zone.runOutsideAngular(() => {
      this.endLevel = watchLevel(stream, (level) => bar.style.setProperty('--level', level.toFixed(3)));
    });
  }

  private gotDevices(devices: MediaDeviceInfo[]): void {
    this.devices = deviceLists(devices);
    // The choices show what the browser really opened, which may differ from what was asked for. A
    // kind without a track gets an empty id.
    const inUse = (track?: MediaStreamTrack) => track?.getSettings().deviceId ?? '';
    this.microphone = inUse(this.stream?.getAudioTracks()[0]);
    this.camera = inUse(this.stream?.getVideoTracks()[0]);
  }

  private handleError(error: unknown): void {
    console.log('Error: ', error);
    this.fault = deviceFault(error);
  }
}
