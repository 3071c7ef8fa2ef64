/*
 * Hands the wording for skills, crafting, harvesting and drawing to the dictionary, each entry in
 * Portuguese, Spanish and English. addTexts runs when the module is loaded, so the screens import
 * it for that effect alone and then ask for a text by its key. Some entries are pieces that code
 * completes: HARVEST_DONE_TEXT is followed by a time and a full stop, as in 'Come back at 14:30.',
 * and CRAFT_TAKES gets its colon from tellResult, while CRAFT_LEARNT carries its own.
 * CRAFT_SECONDS holds singular and plural, parted by a bar.
 */
import { addTexts } from '../texts/dictionary';

/** Skills, recipes and work. */
export const texts = addTexts({
  SKILLS: { pt: 'Seus talentos', es: 'Tus habilidades', en: 'Your skills' },
  SKILLS_NONE: {
    pt: 'Este mundo não ensina nada ainda',
    es: 'Este mundo aún no enseña nada',
    en: 'There’s nothing to learn here yet',
  },
  SKILLS_NAMELESS: { pt: 'Talento sem nome', es: 'Habilidad sin nombre', en: 'Unnamed skill' },
  SKILLS_LEVEL: { pt: 'Nível', es: 'Nivel', en: 'Level' },

  CRAFT: { pt: 'Fabricar', es: 'Fabricar', en: 'Make' },
  CRAFT_NONE: { pt: 'Nenhuma receita ainda', es: 'Aún no hay recetas', en: 'No recipes yet' },
  CRAFT_NONE_TEXT: {
    pt: 'Ninguém criou receitas para este talento.',
    es: 'Nadie ha creado recetas para esta habilidad.',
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
  CRAFT_SECONDS: { pt: 'segundo|segundos', es: 'segundo|segundos', en: 'second|seconds' },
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

  HARVEST_DONE: { pt: 'Nada mais por aqui', es: 'Nada más por aquí', en: 'Nothing left here' },
  HARVEST_DONE_TEXT: {
    pt: 'Você já trabalhou bastante nisto. Volte às',
    es: 'Ya trabajaste bastante en esto. Vuelve a las',
    en: 'You’ve worked on this enough. Come back at',
  },
  HARVEST_TOMORROW: {
    pt: 'Você já trabalhou bastante nisto. Volte amanhã às',
    es: 'Ya trabajaste bastante en esto. Vuelve mañana a las',
    en: 'You’ve worked on this enough. Come back tomorrow at',
  },
  HARVEST_LATER: {
    pt: 'Você já trabalhou bastante nisto. Volte em',
    es: 'Ya trabajaste bastante en esto. Vuelve el',
    en: 'You’ve worked on this enough. Come back on',
  },

  CRAFT_DRAW_TEXT: {
    pt: 'Você quer criar uma nova imagem para essa receita? Você será enviado para o site de edição.',
    es: '¿Quieres crear otra imagen para esta receta? Se abrirá la página de dibujo.',
    en: 'Would you like to make a new picture for this recipe? The drawing page will open.',
  },
  DRAW_MISSING: { pt: 'Nada para desenhar aqui', es: 'Nada que dibujar aquí', en: 'Nothing to draw here' },
  DRAW_MISSING_TEXT: {
    pt: 'Entre com a sua conta e abra esta página por uma receita.',
    es: 'Entra con tu cuenta y abre esta página desde una receta.',
    en: 'Sign in and open this page from a recipe.',
  },
  DRAW_PAGE: { pt: 'Desenhar', es: 'Dibujar', en: 'Draw' },
  DRAW_TEXT: {
    pt: 'Desenhe como ela deve aparecer na bolsa.',
    es: 'Dibuja cómo debe verse en el bolso.',
    en: 'Draw how it should look in the bag.',
  },
  DRAW_PAPER: { pt: 'Folha de desenho', es: 'Hoja de dibujo', en: 'Drawing paper' },
  DRAW_COLOUR: { pt: 'Cor', es: 'Color', en: 'Colour' },
  DRAW_BRUSH: { pt: 'Pincel', es: 'Pincel', en: 'Brush' },
  DRAW_RUB: { pt: 'Borracha', es: 'Goma', en: 'Eraser' },
  DRAW_BACK: { pt: 'Desfazer', es: 'Deshacer', en: 'Undo' },
  DRAW_CLEAR: { pt: 'Limpar', es: 'Limpiar', en: 'Clear' },
  DRAW_SAVE: { pt: 'Usar este desenho', es: 'Usar este dibujo', en: 'Use this drawing' },
  DRAW_SAVED: {
    pt: 'Pronto! O que for feito agora tem esta imagem.',
    es: '¡Listo! Lo que se fabrique ahora lleva esta imagen.',
    en: 'Done! Whatever is made from now on has this picture.',
  },
  DRAW_ASKED: {
    pt: 'Enviado! Quem cuida deste mundo vai ver o seu desenho.',
    es: '¡Enviado! Quien cuida este mundo verá tu dibujo.',
    en: 'Sent! Whoever looks after this world will see your drawing.',
  },
  DRAW_FAILED: {
    pt: 'O desenho não foi salvo. Tente de novo.',
    es: 'El dibujo no se guardó. Inténtalo de nuevo.',
    en: 'The drawing wasn’t saved. Please try again.',
  },
});

/**
 * Adds to the interface in texts/keys by declaration merging, for the type checker alone: nothing
 * of it is left at run time. The path has to lead to the module that declares FeatureTexts, and an
 * import or export has to remain at the top level here, as a block like this extends another
 * module just from within a module.
 */
declare module '../texts/keys' {
  // Merging goes by name, so the interface must be called exactly as the one in texts/keys; other
  // features can add a property of their own in the same way.
  interface FeatureTexts {
    /**
     * Taken with typeof from what addTexts returns, so no second list of keys has to be kept in
     * step by hand. The property name must be free in FeatureTexts: another declaration of
     * crafting with a different type doesn't compile.
     */
    crafting: typeof texts;
  }
}
