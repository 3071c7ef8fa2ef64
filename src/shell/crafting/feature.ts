import type { Feature } from '../host/feature';
import type { RecipeDocument } from '../../model/recipe';
import type { UserSkill } from '../../model/skills';
import type { Nothing } from '../kit/openers/screens';

interface Craft {
  param: { kind?: 'skill'; skill: UserSkill } | { link?: string; name: string };
  object?: RecipeDocument;
}

declare module '../kit/openers/screens' {
  interface Screens {
    /** A skill to work with, or one recipe and the film about it. */
    craftMenuModal: Craft;
    craftMenuModalClick: Partial<Craft>;
    skillsModal: Nothing;
    skillsModalClick: Nothing;
  }
}

/** Recipes, the workbench and the skills they need. */
export const crafting: Feature = {
  dialogs: [
    {
      modals: ['skillsModal'],
      reload: 'skillsModalClick',
      load: async () => (await import('./skills-modal.component')).SkillsModalComponent,
    },
    {
      modals: ['craftMenuModal'],
      reload: 'craftMenuModalClick',
      load: async () => (await import('./craft-modal.component')).CraftModalComponent,
    },
  ],
  world: { answers: ['recipe'], load: () => import('./world') },
};
