import { addTexts } from '../texts/dictionary';

/** Skills, recipes and work. */
export const texts = addTexts({
  SKILLS: { pt: 'Seus talentos', es: 'Tus talentos', en: 'Your skills' },
  SKILLS_NONE: {
    pt: 'Este mundo não ensina nada ainda',
    es: 'Este mundo aún no enseña nada',
    en: 'There’s nothing to learn here yet',
  },
  SKILLS_LEVEL: { pt: 'Nível', es: 'Nivel', en: 'Level' },

  CRAFT: { pt: 'Fabricar', es: 'Fabricar', en: 'Make' },
  CRAFT_NONE: { pt: 'Nenhuma receita ainda', es: 'Aún no hay recetas', en: 'No recipes yet' },
  CRAFT_NONE_TEXT: {
    pt: 'Ninguém criou receitas para este talento.',
    es: 'Nadie ha creado recetas para este talento.',
    en: 'Nobody has written recipes for this skill.',
  },
  CRAFT_CHOOSE: { pt: 'Escolha o que fazer', es: 'Elige qué hacer', en: 'Choose what to make' },
  CRAFT_TAKES: { pt: 'Você precisa de', es: 'Necesitas', en: 'You need' },
  CRAFT_FREE: {
    pt: 'Nada além das suas mãos.',
    es: 'Nada más que tus manos.',
    en: 'Nothing but your hands.',
  },
  CRAFT_TOOL: { pt: 'não se gasta', es: 'no se gasta', en: 'not used up' },
  CRAFT_MISSING: { pt: 'falta', es: 'falta', en: 'missing' },
  CRAFT_READY: { pt: 'Dá para fazer', es: 'Se puede hacer', en: 'Ready' },
  CRAFT_LACKS: { pt: 'Falta algo', es: 'Falta algo', en: 'Missing something' },
  CRAFT_LATER: { pt: 'Mais tarde', es: 'Más adelante', en: 'Later' },
  CRAFT_NEEDS: { pt: 'Pede nível', es: 'Pide nivel', en: 'Needs level' },
  CRAFT_CHANCE: { pt: 'Chance de dar certo', es: 'Probabilidad de éxito', en: 'Chance of success' },
  CRAFT_MAKES: { pt: 'Rende', es: 'Rinde', en: 'Makes' },
  CRAFT_SECONDS: { pt: 'segundos', es: 'segundos', en: 'seconds' },
  CRAFT_WORKING: { pt: 'Fazendo…', es: 'Haciendo…', en: 'Working…' },
  CRAFT_MADE: { pt: 'Ficou pronto!', es: '¡Listo!', en: 'Done!' },
  CRAFT_IN_BAG: { pt: 'Está na sua bolsa.', es: 'Está en tu bolso.', en: 'It’s in your bag.' },
  CRAFT_FAILED: { pt: 'Desta vez não deu', es: 'Esta vez no salió', en: 'Not this time' },
  CRAFT_FAILED_TEXT: {
    pt: 'Nada se gastou. Com a prática você acerta mais.',
    es: 'No se gastó nada. Con la práctica aciertas más.',
    en: 'Nothing was used up. You’ll get better with practice.',
  },
  CRAFT_LEARNT: { pt: 'Você aprendeu:', es: 'Aprendiste:', en: 'You learned:' },
  CRAFT_DRAW: { pt: 'Desenhar a imagem', es: 'Dibujar la imagen', en: 'Draw its picture' },
  CRAFT_SEE: { pt: 'Ver como se faz', es: 'Ver cómo se hace', en: 'See how it’s done' },

  HARVEST_DONE: { pt: 'Nada mais por aqui', es: 'Nada más por aquí', en: 'Nothing left here' },
  HARVEST_DONE_TEXT: {
    pt: 'Você já trabalhou bastante nisto. Volte às',
    es: 'Ya trabajaste bastante en esto. Vuelve a las',
    en: 'You’ve worked on this enough. Come back at',
  },
});

declare module '../texts/keys' {
  interface FeatureTexts {
    crafting: typeof texts;
  }
}
