/*
 * Runs the panel for a room's 360-degree pictures, leaving the edits themselves to a PicturesDesk
 * that is provided here and so lives as long as the panel. A file from the user goes through
 * `take`, which stores it and hands the resulting space to the desk, to be added or to replace the
 * picture in view. The lists are computed from the desk's tour, which is compared with the stored
 * room on each change detection. From init to destroy the panel also passes on to the desk what
 * the user points at in the world.
 */
import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  computed,
  type DoCheck,
  effect,
  inject,
  type OnDestroy,
  type OnInit,
  signal,
} from '@angular/core';
import { sameSpace, type SpaceId } from '../../../../../model/same-space';
import { picturesToSee, turnOf, type PanoramaSpace } from '../../../../../model/room';
import { FileDropComponent, type SendFile } from '../../../../kit/files/file-drop.component';
import { NumberComponent } from '../../../../kit/forms/number.component';
import { SliderComponent } from '../../../../kit/forms/slider.component';
import { SwitchComponent } from '../../../../kit/forms/switch.component';
import { TextComponent } from '../../../../kit/forms/text.component';
import { IconComponent } from '../../../../kit/icon/icon.component';
import { RowComponent } from '../../../../kit/lists/row.component';
import { ThingsComponent, type Thing } from '../../../../kit/lists/things.component';
import { SidePanelComponent } from '../../../../kit/panel/side-panel.component';
import type { TextKey } from '../../../../texts/keys';
import { TranslateModule } from '../../../../texts/translate.module';
import { TranslationService } from '../../../../texts/translation.service';
import { RoomDesk } from '../../room-desk';
import { hearWorld } from '../heard';
import { askToSurround } from '../surround';
import { degreesOf } from './degrees';
import { PicturesDesk } from './pictures-desk';
import { sendPicture, UnfitPicture } from './send-picture';
import { WayComponent } from './way.component';

/** Megabytes: larger films keep everybody waiting, and hardly any picture is as large. */
const LARGEST = 200;

/** The 360-degree pictures of a room, and the ways between them. */
@Component({
  selector: 'room-pictures',
  imports: [
    FileDropComponent,
    IconComponent,
    NgTemplateOutlet,
    NumberComponent,
    RowComponent,
    SliderComponent,
    SwitchComponent,
    TextComponent,
    ThingsComponent,
    TranslateModule,
    WayComponent,
  ],
  providers: [PicturesDesk],
  templateUrl: './room-pictures.component.html',
  styleUrl: '../spaces.css',
})
export class RoomPicturesComponent implements OnInit, OnDestroy, DoCheck {
  protected readonly desk = inject(PicturesDesk);
  protected readonly degrees = degreesOf;
  protected readonly turnOf = turnOf;
  protected readonly largest = LARGEST;
  protected readonly fault = signal<TextKey | undefined>(undefined);
  /**
   * A string, as the ids of the listed things are; empty while the tour has no picture.
   */
  protected readonly here = computed(() => String(this.desk.picture()?.id ?? ''));
  protected readonly all = computed(() =>
    picturesToSee(this.desk.tour()).map(({ picture }) => this.thingOf(picture)),
  );
  protected readonly targets = computed(() => this.all().filter(({ id }) => !sameSpace(id, this.here())));
  private readonly room = inject(RoomDesk);
  private readonly texts = inject(TranslationService);
  /**
   * Does nothing until `ngOnInit` puts the real one here, so `ngOnDestroy` can call it in any
   * case.
   */
  private end = () => {};

  constructor() {
    const panel = inject(SidePanelComponent);
    effect(() => {
      // Each step begins at its top, however far down the last one was read.
      this.desk.doing();
      // The values are not used: reading both signals is what makes the effect run again when the
      // step or the way changes.
      this.desk.to();
      panel.toTop();
    });
  }

  ngOnInit(): void {
    this.end = hearWorld((told) => this.desk.hear(told));
    // Tells the world that ways are being arranged, with none chosen yet. The listener is set
    // before, so that no answer is missed.
    this.desk.choose(undefined);
  }

  ngDoCheck(): void {
    // Cheap enough for every pass: the desk returns early while edits wait or the stored pictures
    // are the same object as last time. Angular calls this before it checks the panel's own
    // template, so new pictures show in the same pass.
    this.desk.refresh();
  }

  ngOnDestroy(): void {
    this.end();
    // Stores slider changes that still wait for their delay; Angular does not wait for the
    // promise.
    void this.desk.close();
  }

  /** The user may go on with something else, or elsewhere, while a picture is sent. */
  protected readonly send: SendFile<void> = async (file, progress) => {
    // Comes before the upload: if it rejects, nothing is sent.
    await askToSurround(this.room);
    await this.take(file, progress, (picture) => this.desk.add(picture));
  };

  protected readonly replace: SendFile<void> = (file, progress) => {
    // Taken before the upload, so that the picture in view at the start is replaced even if the
    // user has moved to another by its end. Needs a picture in view.
    const { id } = this.desk.picture()!;
    return this.take(file, progress, (picture) => this.desk.replacePicture(id!, picture));
  };

  protected pictureOf(space: SpaceId): string | undefined {
    return this.desk.find(space)?.psma;
  }

  protected nameOf(space: SpaceId, name?: string): string {
    // An empty name counts as none: '' falls through to the picture's own name, then to the text
    // for unnamed ones.
    return name || this.desk.find(space)?.name || this.unnamed;
  }

  protected async remove(): Promise<void> {
    const { confirmed } = await this.room.host.dialogs.ask({
      title: this.texts.instant('PICTURES_REMOVE'),
      text: this.texts.instant('PICTURES_REMOVE_TEXT'),
      confirm: this.texts.instant('SPACES_REMOVE'),
      cancel: this.texts.instant('CANCEL'),
      danger: true,
    });
    if (confirmed) await this.desk.removePicture();
  }

  private async take(
    file: File,
    progress: (part: number) => void,
    keep: (picture: PanoramaSpace) => Promise<void>,
  ): Promise<void> {
    this.fault.set(undefined);
    const { room } = this.room;
    try {
      const picture = await sendPicture(file, room, progress);
      // The desk edits whichever room is open now. After a change of room during the upload, the
      // picture would land in the wrong tour, so it is not kept.
      if (this.room.room?.id === room.id) await keep(picture);
    } catch (error) {
      if (error instanceof UnfitPicture) this.fault.set(error.text);
      // Every failure goes on to the caller, also the one shown as a fault; otherwise the upload
      // would look successful.
      throw error;
    }
  }

  private thingOf({ id, name, psma, pmed }: PanoramaSpace): Thing {
    // The smaller size is preferred for the list, the middle one stands in when it is lacking.
    return { id: String(id), name: name || this.unnamed, picture: psma || pmed, icon: 'image' };
  }

  private get unnamed(): string {
    return this.texts.instant('PICTURES_UNNAMED');
  }
}
