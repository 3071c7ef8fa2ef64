/*
 * Opens the page and ties its pieces together around one `Fitting`, which holds the present recipe
 * and the steps back. Panel, surprise button and undo all alter that object, and its callback then
 * redraws the stage and, unless a slider is still moving, the panel. The done button makes a file
 * of the recipe, posts it to the server and tells the surrounding window the address it got back.
 */
import { guardPresses } from '../../look/presses/guard';
import { anybody, type Recipe } from '../../model/wardrobe/recipe';
import { firstLook, remember } from './begin';
import { makeFile } from './model';
import { loadClips, partsFor } from './parts';
import { icon, make, Panel, type Look } from './panel';
import { Stage } from './stage';
import { doneText, texts, titleText } from './texts';
import './creator.css';

guardPresses();

/** What the page that holds this one waits for. */
const EXPORTED = 'avaturn.avatar.exported';
const STEPS = 60;

/** The present look, with the way back. */
class Fitting implements Look {
  /**
   * The last recipe that counts as a step. While a slider is drawn `recipe` runs ahead of it.
   */
  private settled: Recipe;
  private readonly before: Recipe[] = [];

  constructor(
    public recipe: Recipe,
    private readonly changed: (coarse: boolean) => void,
  ) {
    this.settled = recipe;
  }

  change(change: Partial<Recipe>, coarse = false): void {
    this.recipe = { ...this.recipe, ...change };
    if (!coarse) {
      // What is kept is the settled recipe, not the one just replaced: a height drawn from 1 over
      // 1.02 to 1.05 leaves only 1 to go back to.
      this.before.push(this.settled);
      // Drops the oldest beyond 60. While there are fewer the count is negative, and splice then
      // removes nothing.
      this.before.splice(0, this.before.length - STEPS);
      this.settled = this.recipe;
      remember(this.recipe);
    }
    this.changed(coarse);
  }

  get canGoBack(): boolean {
    return this.before.length > 0;
  }

  goBack(): void {
    const before = this.before.pop();
    if (!before) return;
    // Both must move together, or the next change would record a step that has already been
    // undone.
    this.recipe = this.settled = before;
    this.changed(false);
  }
}

async function send(recipe: Recipe): Promise<void> {
  const file = await makeFile(recipe);
  const answer = await fetch('/avatars', { method: 'POST', body: file });
  // fetch doesn't fail on a refusal by itself; throwing brings it to the same note as a lost
  // connection.
  if (!answer.ok) throw new Error(`The figure was refused (${answer.status}).`);
  const { glbUrl } = (await answer.json()) as { glbUrl: string };
  window.parent.postMessage({ type: EXPORTED, data: { glbUrl } }, '*');
}

function open(first: Recipe): void {
  // Without motions the figure can still be dressed, so a failed download counts as an empty list.
  const clips = loadClips().catch(() => []);
  const place = make('div', 'stage');
  // The callback names `stage`, `panel` and `back`, which are set further down. That works because
  // it first runs on a change, and nothing changes the look while they are being built.
  const look: Fitting = new Fitting(first, (coarse) => {
    place.style.setProperty('--tone', look.recipe.topColour);
    back.disabled = !look.canGoBack;
    void stage.show(look.recipe);
    // A refresh replaces the slider element, which would break off the drag.
    if (!coarse) panel.refresh();
  });
  // Files travel while the browser prepares to draw.
  void partsFor(look.recipe.body);
  const stage = new Stage(place);
  const panel = new Panel(look, stage);
  const back = button('tool', 'back', 'M9 7 4 12l5 5M4 12h10a6 6 0 0 1 6 6', () => look.goBack());
  const surprise = button(
    'tool',
    'surprise',
    'M5 5h14v14H5zM9 9v.1M15 9v.1M12 12v.1M9 15v.1M15 15v.1',
    () => {
      look.change(anybody());
      stage.wave();
    },
  );
  const note = make('p', 'note');
  note.setAttribute('role', 'status');
  const done = make('button', 'done', doneText);
  done.type = 'button';
  done.addEventListener('click', async () => {
    // Keeps a second click from sending the figure twice; the failure is caught below, so the
    // button comes back either way.
    done.disabled = true;
    done.textContent = texts.sending;
    note.textContent = '';
    stage.wave();
    await send(look.recipe).catch((error: unknown) => {
      console.error(error);
      note.textContent = texts.failed;
    });
    done.disabled = false;
    done.textContent = doneText;
  });
  back.disabled = true;
  place.style.setProperty('--tone', look.recipe.topColour);
  document.body.append(
    make(
      'main',
      'creator',
      make('h1', '', titleText),
      place,
      make('div', 'tools', back, surprise),
      panel.element,
      make('div', 'end', note, done),
    ),
  );
  window.addEventListener('keydown', (event) => {
    if ((event.ctrlKey || event.metaKey) && event.key === 'z') look.goBack();
  });
  void start(stage, look, panel, clips);
}

async function start(
  stage: Stage,
  look: Fitting,
  panel: Panel,
  clips: ReturnType<typeof loadClips>,
): Promise<void> {
  // The motions are handed over before the first figure is shown. The ready mark waits for that
  // figure and one more frame, and holds the milliseconds since the page began to load.
  stage.setClips(await clips);
  await stage.show(look.recipe);
  await new Promise(requestAnimationFrame);
  document.body.dataset['ready'] = String(Math.round(performance.now()));
  panel.refresh();
}

function button(className: string, label: 'back' | 'surprise', path: string, act: () => void) {
  const element = make('button', className, icon(path), make('span', '', texts[label]));
  element.type = 'button';
  element.dataset['quick'] = '';
  element.addEventListener('click', act);
  return element;
}

try {
  open(await firstLook(new URLSearchParams(location.search).get('figure')));
} catch (error) {
  console.error(error);
  document.body.replaceChildren(make('p', 'note alone', texts.noStage));
}
