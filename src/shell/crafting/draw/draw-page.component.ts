/*
 * Lets a signed-in user draw the picture of the recipe named in the page's query. ngOnInit checks
 * the user and reads the recipe; state then says whether there is something to draw. Pointer
 * events are turned into canvas points and go to one Sketch, which holds the strokes. save uploads
 * the canvas as a PNG first and then writes what storeFile returned into the recipe, or files a
 * request when that write is refused.
 */
import { Component, type ElementRef, inject, type OnInit, signal, viewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { documents, folders } from '../../../catalogue';
import { isGuest } from '../../../model/ids';
import type { RecipeDocument } from '../../../model/recipe';
import { safeUrl } from '../../../model/safe-url';
import { timeNow } from '../../../model/time-now';
import { IconComponent } from '../../kit/icon/icon.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { storeFile } from '../../services/files/store-file';
import { Page } from '../../services/page';
import { refusalText } from '../../services/refusals.texts';
import { signedIn } from '../../services/session/signed-in';
import { SiteLanguage } from '../../services/site-language';
import { TranslateModule } from '../../texts/translate.module';
import '../crafting.texts';
import { Sketch } from './sketch';

const SIDE = 512;

/** Where people draw what a recipe makes. Whoever looks after the world changes the recipe; others propose it. */
@Component({
  selector: 'draw-page',
  imports: [EmptyComponent, IconComponent, TranslateModule],
  templateUrl: './draw-page.component.html',
  styleUrl: './draw-page.component.css',
})
export class DrawPageComponent implements OnInit {
  protected readonly address = safeUrl;
  protected readonly side = SIDE;
  protected readonly colours = [
    ...['#1b2036', '#7a4a2b', '#c9341c', '#ff8a5c', '#ffb61e', '#ffe9b8'],
    ...['#2f8f5b', '#7fc8a0', '#1f3fd1', '#39b1eb', '#8a5bd0', '#ffffff'],
  ];
  protected readonly widths = [6, 16, 36];
  protected readonly recipe = signal<RecipeDocument | undefined>(undefined);
  /**
   * Goes from loading to drawing or missing; save leads through saving to saved or asked, and back
   * to drawing on failure.
   */
  protected readonly state = signal<'loading' | 'missing' | 'drawing' | 'saving' | 'saved' | 'asked'>(
    'loading',
  );
  /**
   * Undefined stands for the eraser, as in Brush.
   */
  protected readonly colour = signal<string | undefined>(this.colours[0]);
  protected readonly width = signal(16);
  private readonly canvas = viewChild<ElementRef<HTMLCanvasElement>>('canvas');
  private readonly query = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly page = inject(Page);
  /**
   * Made once, on first use with a canvas, so the strokes outlast single calls.
   */
  private kept: Sketch | undefined;
  /** Empty for guests. */
  private uid = '';

  constructor() {
    inject(SiteLanguage).speak();
  }

  async ngOnInit(): Promise<void> {
    const uid = (await signedIn()) ?? '';
    this.uid = isGuest(uid) ? '' : uid;
    // Guests and addresses without usable ids end here without a read: the empty value leads to
    // missing.
    const recipe = this.uid && this.place && (await this.page.backend.records.read(this.place));
    this.recipe.set(recipe || undefined);
    this.state.set(recipe ? 'drawing' : 'missing');
  }

  protected get sketch(): Sketch | undefined {
    const canvas = this.canvas()?.nativeElement;
    return canvas && (this.kept ??= new Sketch(canvas.getContext('2d')!));
  }

  protected begin(event: PointerEvent): void {
    // Keeps the moves coming to the canvas when the pointer leaves it in mid-stroke.
    this.canvas()!.nativeElement.setPointerCapture(event.pointerId);
    this.sketch?.begin({ colour: this.colour(), width: this.width() }, this.pointOf(event));
  }

  protected follow(event: PointerEvent): void {
    this.sketch?.follow(this.pointOf(event));
  }

  protected async save(): Promise<void> {
    // A second press during saving is ignored, and so is a drawing with nothing but eraser
    // strokes.
    if (this.state() === 'saving' || !this.sketch || this.sketch.isEmpty) return;
    this.state.set('saving');
    try {
      const picture = await this.upload();
      this.state.set((await this.change(picture)) ? 'saved' : 'asked');
    } catch (error) {
      console.error('The drawing was not saved.', error);
      // Back to drawing, so that the user can try again with the strokes still in the sketch.
      this.state.set('drawing');
      await this.page.dialogs.fail(refusalText(error, this.page, 'DRAW_FAILED'));
    }
  }

  private get place() {
    const [event, recipe] = [this.query.get('event'), this.query.get('recipe')];
    // Slashes part the segments of a path, so an id like a/b would point elsewhere; dots and empty
    // ids are turned down too.
    const isId = (id: string | null) => id && !/[/.]/.test(id);
    return isId(event) && isId(recipe) ? documents.recipes(event!).at(recipe!) : undefined;
  }

  private pointOf({ clientX, clientY }: PointerEvent): [number, number] {
    const { left, top, width, height } = this.canvas()!.nativeElement.getBoundingClientRect();
    // From the size on screen to the SIDE grid: at left 100 and width 256, clientX 164 gives 64 /
    // 256 * 512 = 128.
    return [((clientX - left) / width) * SIDE, ((clientY - top) / height) * SIDE];
  }

  private async upload(): Promise<string> {
    const canvas = this.canvas()!.nativeElement;
    const file = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/png'));
    return storeFile(file!, folders.paintedItem(this.uid, this.query.get('recipe')!));
  }

  /** False when it is for others to decide: they find the wish among the requests. */
  private async change(thumbnail: string): Promise<boolean> {
    const { records } = this.page.backend;
    try {
      await records.change(this.place!, { thumbnail });
      return true;
    } catch (error) {
      // Just a refused permission turns into a request; other errors go on to save, which reports
      // them.
      if ((error as { code?: string }).code !== 'permission-denied') throw error;
      const [event, recipe] = [this.query.get('event'), this.query.get('recipe')];
      const wish = { uid: this.uid, event, recipe, thumbnail, date: timeNow() };
      await records.add(documents.recipeChangeRequests(), wish);
      return false;
    }
  }
}
