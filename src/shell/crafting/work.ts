import type { Crafted, Question } from '../../catalogue';
import type { RecipeBean } from '../../model/recipe';
import { skillList } from '../../model/skills';
import { askServer } from '../services/ask-server';
import type { Host } from '../host/core/host';
import { saidSkill } from './said-skill';

/** Counts the scenes: the last one to begin is the one that ends the picture and the movement. */
let scenes = 0;

/** The user's figure works, and the film about it plays, for as long as the recipe takes. */
async function playScene({ video, timeInSeconds }: Scene, { open, state, world }: Host): Promise<void> {
  const scene = ++scenes;
  const uid = state.instagramUser?.uid;
  const show = (stream: string) => open.knows('youtubeReload') && void open.open('youtubeReload', { stream });
  if (video) show(video);
  world.send('updateUserStatus', { params: { walking: false, uid, state: 'fight' } });
  await new Promise((resolve) => setTimeout(resolve, timeInSeconds * 1000));
  if (scene !== scenes) return;
  if (video) show('');
  world.send('updateUserStatus', { params: { walking: false, uid, state: 'stop' } });
}

export type Scene = Pick<RecipeBean, 'timeInSeconds' | 'video'>;

/** An attempt at a recipe. What comes of it is the server's to say; it is told when the work is done. */
export async function work(
  recipe: Scene,
  question: Omit<Question<'craftItem'>, 'request'>,
  host: Host,
): Promise<Crafted | undefined> {
  const tried = await askServer(host, 'craftItem', question);
  if (!tried) return undefined;
  const { answer } = tried;
  const begun = !answer.missing && !answer.rests && answer.needs === undefined;
  if (begun) await playScene(recipe, host);
  const { learnt } = answer;
  const skill = learnt && skillList(host.state.userEventSkills).find(({ name }) => name === learnt.name);
  if (skill) skill.value = learnt.now;
  return learnt ? { ...answer, learnt: saidSkill(learnt, host.state.event) } : answer;
}
