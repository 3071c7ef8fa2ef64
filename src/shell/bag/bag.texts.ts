/*
 * Puts the wording for the bag, wardrobe, painting, tasks and containers into the shared
 * dictionary, each entry in Portuguese, Spanish and English. That happens when the module is
 * loaded, which is why components import it without taking a name from it; dropping such an import
 * as unused could leave their keys without text. Code and templates look entries up by key, as in
 * `text('BAG_WORN')` or `'BAG' | translate`, so a key is renamed together with its uses. Some
 * entries are parts of a sentence: CONTAINER_MODAL_22 ends in a space in all three languages,
 * because a name follows it.
 */
import { addTexts } from '../texts/dictionary';

/** The bag and other containers. */
export const texts = addTexts({
  CONTAINER_MODAL_17: { pt: 'Guardar aqui?', es: '¿Guardarlo aquí?', en: 'Put it in here?' },
  CONTAINER_MODAL_18: {
    pt: 'O item sai da sua bolsa, e outras pessoas podem pegar.',
    es: 'Sale de tu bolso y otras personas pueden tomarlo.',
    en: 'It leaves your bag, and other people can take it.',
  },
  CONTAINER_MODAL_21: { pt: 'Fazer outro item', es: 'Hacer otro objeto', en: 'Make something else' },
  /** Before the item's name and a question mark. */
  CONTAINER_MODAL_22: { pt: 'Quer fazer ', es: '¿Quieres hacer ', en: 'Would you like to make ' },
  CONTAINER_MODAL_23: { pt: 'Usar', es: 'Usar', en: 'Use' },
  CONTAINER_MODAL_24: {
    pt: 'Este item só vale na sala dele: não dá para compartilhar.',
    es: 'Este objeto solo sirve en su sala: no se puede compartir.',
    en: 'This only works in its own room, so it can’t be shared.',
  },
  CONTAINER_MODAL_30: {
    pt: 'Este item não sai da sua bolsa.',
    es: 'Este objeto no sale de tu bolso.',
    en: 'This stays in your bag.',
  },
  CONTAINER_MODAL_31: {
    pt: 'Nesta sala não dá para deixar nada no chão.',
    es: 'En esta sala no se puede dejar nada en el suelo.',
    en: 'You can’t leave things in this room.',
  },
  CONTAINER_MODAL_32: { pt: 'Pôr no chão?', es: '¿Dejarlo en el suelo?', en: 'Put it down?' },
  CONTAINER_MODAL_33: {
    pt: 'Quem passar pode pegar.',
    es: 'Cualquiera que pase podrá tomarlo.',
    en: 'Anyone who comes by can take it.',
  },
  CONTAINER_MODAL_37: { pt: 'Mudar o nome', es: 'Cambiar el nombre', en: 'Rename' },
  CONTAINER_MODAL_38: { pt: 'Nome da chave', es: 'Nombre de la llave', en: 'Name of the key' },
  CONTAINER_MODAL_40: { pt: 'Não é esta sala', es: 'No es esta sala', en: 'Wrong room' },
  CONTAINER_MODAL_41: {
    pt: 'Este item só funciona na sala dele.',
    es: 'Este objeto solo funciona en su sala.',
    en: 'This only works in its own room.',
  },
  CONTAINER_MODAL_45: { pt: 'Mudar o link', es: 'Cambiar el enlace', en: 'Change the link' },
  CONTAINER_MODAL_48: { pt: 'Mudar a cor', es: 'Cambiar el color', en: 'Change the colour' },
  CONTAINER_MODAL_50: { pt: 'Nome do item', es: 'Nombre del objeto', en: 'Name of the item' },
  CONTAINER_MODAL_51: { pt: 'Link do item', es: 'Enlace del objeto', en: 'Link of the item' },
  CONTAINER_MODAL_52: { pt: 'Falta o link.', es: 'Falta el enlace.', en: 'The link is missing.' },

  BAG: { pt: 'Sua bolsa', es: 'Tu bolso', en: 'Your bag' },
  BAG_THINGS: { pt: 'Coisas', es: 'Cosas', en: 'Things' },
  BAG_CRAFT: { pt: 'Fabricar', es: 'Fabricar', en: 'Make things' },
  BAG_CLOTHES: { pt: 'Roupas', es: 'Ropa', en: 'Clothes' },
  BAG_MONEY: { pt: 'Seu dinheiro', es: 'Tu dinero', en: 'Your money' },
  BAG_EMPTY: { pt: 'Sua bolsa está vazia', es: 'Tu bolso está vacío', en: 'Your bag is empty' },
  BAG_EMPTY_TEXT: {
    pt: 'Clique no que estiver solto pelas salas para guardar aqui.',
    es: 'Haz clic en lo que encuentres suelto por las salas para guardarlo aquí.',
    en: 'Click loose things around the rooms to keep them here.',
  },
  BAG_GUEST: {
    pt: 'Com uma conta, o que você pegar fica guardado aqui.',
    es: 'Con una cuenta, lo que recojas queda guardado aquí.',
    en: 'With an account, what you pick up stays here.',
  },
  BAG_WORN: { pt: 'Vestindo', es: 'Puesto', en: 'Wearing' },
  BAG_PIECES: { pt: 'na bolsa', es: 'en el bolso', en: 'in your bag' },

  BAG_OPEN: { pt: 'Abrir', es: 'Abrir', en: 'Open' },
  BAG_UNLOCK: { pt: 'Usar a chave', es: 'Usar la llave', en: 'Use the key' },
  BAG_CONTROL: { pt: 'Cuidar da sala', es: 'Cuidar la sala', en: 'Look after the room' },
  BAG_TITLE: {
    pt: 'Leva você à sala de qualquer lugar, mas não dá direitos sobre ela: a sala continua de quem a comprou ou construiu.',
    es: 'Te lleva a la sala desde cualquier lugar, pero no da derechos sobre ella: la sala sigue siendo de quien la compró o construyó.',
    en: 'Takes you to the room from anywhere, but gives no rights to it: the room still belongs to whoever bought or built it.',
  },
  BAG_VISIT: { pt: 'Ir para o terreno', es: 'Ir al terreno', en: 'Go to the plot' },
  BAG_BECOME: { pt: 'Virar este avatar', es: 'Convertirme en este avatar', en: 'Become this avatar' },
  BAG_RIDE: { pt: 'Subir ou descer', es: 'Subir o bajar', en: 'Get on or off' },
  BAG_PHONE: { pt: 'Abrir o celular', es: 'Abrir el celular', en: 'Open the phone' },
  BAG_WEAR: { pt: 'Vestir', es: 'Ponérmelo', en: 'Put on' },
  BAG_TAKE_OFF: { pt: 'Tirar', es: 'Quitármelo', en: 'Take off' },
  BAG_HOLD: { pt: 'Segurar', es: 'Sostener', en: 'Hold' },
  BAG_DROP: { pt: 'Pôr no chão', es: 'Dejar en el suelo', en: 'Put down' },
  BAG_SELL: { pt: 'Vender', es: 'Vender', en: 'Sell' },
  BAG_GIVE: { pt: 'Dar a alguém', es: 'Dárselo a alguien', en: 'Give to someone' },
  BAG_GIVE_NOBODY: {
    pt: 'Não há ninguém aqui com quem dividir.',
    es: 'No hay nadie aquí con quien compartir.',
    en: 'There’s nobody here to give it to.',
  },
  BAG_GIVE_GUESTS: {
    pt: 'Quem visita sem conta só recebe presentes depois de criar uma.',
    es: 'Quien visita sin cuenta solo recibe regalos después de crear una.',
    en: 'Guests need an account before they can be given anything.',
  },
  BAG_GIVE_WHAT: { pt: 'O quê?', es: '¿Qué cosa?', en: 'What?' },
  BAG_GIVE_TO: { pt: 'Para quem?', es: '¿A quién?', en: 'Who to?' },
  BAG_HOW_MANY: { pt: 'Quantos?', es: '¿Cuántos?', en: 'How many?' },
  BAG_FROM_1_TO: { pt: 'De 1 a', es: 'De 1 a', en: 'From 1 to' },
  BAG_GIVE_KEY: {
    pt: 'Quem tem a chave entra quando quiser e recebe as pessoas, mas não muda as coisas. Você fica sem ela.',
    es: 'Quien tiene la llave entra cuando quiera y recibe a la gente, pero no cambia las cosas. Tú te quedas sin ella.',
    en: 'Whoever holds this key can come in any time and host people, but not change things. You won’t have it any more.',
  },
  BAG_GIVE_KEY_YES: { pt: 'Dar a chave', es: 'Dar la llave', en: 'Give the key' },
  BAG_KEEP: { pt: 'Ficar com ela', es: 'Quedármela', en: 'Keep it' },
  BAG_GIVEN: { pt: 'Entregue', es: 'Entregado', en: 'Handed over' },
  /** After the giver's name, before the thing's. */
  BAG_GIFT: { pt: 'deu a você:', es: 'te dio:', en: 'gave you:' },
  BAG_GIFT_TITLE: { pt: 'Um presente', es: 'Un regalo', en: 'A present' },
  BAG_SHOW: { pt: 'Mostrar a quem está perto', es: 'Mostrar a quien esté cerca', en: 'Show people nearby' },
  BAG_SHOWN: {
    pt: 'Quem está perto já pode ver.',
    es: 'Quien está cerca ya puede verlo.',
    en: 'People nearby can see it now.',
  },
  BAG_SHOWN_TO_NOBODY: {
    pt: 'Não há ninguém perto para ver.',
    es: 'No hay nadie cerca para verlo.',
    en: 'There’s nobody nearby to see it.',
  },
  BAG_RENAME: { pt: 'Mudar o nome', es: 'Cambiar el nombre', en: 'Rename' },
  BAG_CONVERT: { pt: 'Transformar', es: 'Transformar', en: 'Turn into something' },
  BAG_THROW: { pt: 'Jogar fora', es: 'Tirar a la basura', en: 'Throw away' },
  BAG_THROW_TEXT: {
    pt: 'Some para sempre.',
    es: 'Desaparece para siempre.',
    en: 'It’s gone for good.',
  },

  WEAR_YOU: {
    pt: 'Você, como os outros te veem',
    es: 'Tú, como te ven los demás',
    en: 'You, as others see you',
  },
  WEAR_HEAD: { pt: 'Cabeça', es: 'Cabeza', en: 'Head' },
  WEAR_CHEST: { pt: 'Peito', es: 'Torso', en: 'Chest' },
  WEAR_LEGS: { pt: 'Pernas', es: 'Piernas', en: 'Legs' },
  WEAR_FEET: { pt: 'Pés', es: 'Pies', en: 'Feet' },
  WEAR_DRAWER: { pt: 'No armário', es: 'En el armario', en: 'In your wardrobe' },
  WEAR_NOTHING: { pt: 'Nada mais para vestir', es: 'Nada más que ponerte', en: 'Nothing else to wear' },
  WEAR_NOTHING_TEXT: {
    pt: 'As roupas que você pegar ou comprar aparecem aqui.',
    es: 'La ropa que recojas o compres aparece aquí.',
    en: 'Clothes you find or buy show up here.',
  },

  PAINT_PREVIEW: { pt: 'Como vai ficar', es: 'Así quedará', en: 'How it will look' },
  PAINT_COLOUR: { pt: 'Cor', es: 'Color', en: 'Colour' },
  PAINT_STRENGTH: { pt: 'Intensidade', es: 'Intensidad', en: 'Strength' },
  PAINT_SAVE: { pt: 'Pintar', es: 'Pintar', en: 'Paint it' },
  PAINT_FAILED: {
    pt: 'A nova cor não foi salva. Tente de novo.',
    es: 'El nuevo color no se guardó. Inténtalo de nuevo.',
    en: 'The new colour wasn’t saved. Please try again.',
  },

  TASK_LIST: { pt: 'Tarefas', es: 'Tareas', en: 'Tasks' },
  TASK_MINE: { pt: 'Só as minhas', es: 'Solo las mías', en: 'Only mine' },
  TASK_NONE: { pt: 'Nenhuma tarefa aqui', es: 'No hay tareas aquí', en: 'No tasks here' },
  TASK_UNNAMED: { pt: 'Tarefa sem nome', es: 'Tarea sin nombre', en: 'Unnamed task' },
  TASK_PIN: { pt: 'Pôr na sala', es: 'Poner en la sala', en: 'Put in the room' },
  TASK_PIN_TEXT: {
    pt: 'Todo mundo na sala vê a tarefa.',
    es: 'Todos en la sala verán la tarea.',
    en: 'Everyone in the room will see the task.',
  },
  TASK_BEFORE: { pt: 'Página anterior', es: 'Página anterior', en: 'Previous page' },
  TASK_NEXT: { pt: 'Próxima página', es: 'Página siguiente', en: 'Next page' },

  CHEST_INSIDE: { pt: 'Aqui dentro', es: 'Aquí dentro', en: 'In here' },
  CHEST_EMPTY: { pt: 'Não há nada dentro', es: 'No hay nada dentro', en: 'There’s nothing inside' },
  CHEST_HINT: {
    pt: 'Clique para passar de um lado para o outro.',
    es: 'Haz clic para pasarlo de un lado a otro.',
    en: 'Click a thing to move it across.',
  },
});

/**
 * Widens the types of another module and leaves nothing behind at run time; the texts themselves
 * are added by the call above. It merges with the existing module, instead of declaring a new one,
 * because this file has imports and exports of its own. The path is resolved from this folder and
 * has to lead to the module that declares `FeatureTexts`, so it must be changed if either of the
 * two moves.
 */
declare module '../texts/keys' {
  // TypeScript merges interfaces of the same name within a module, so this adds a property and
  // leaves those declared elsewhere in place. The name `bag` must stay unique among them: a second
  // declaration of it with another type would not compile.
  interface FeatureTexts {
    /**
     * The type is taken from what `addTexts` returns, so the entries need no second list here that
     * could fall behind the first. `typeof` stands in a type position and reads nothing at run
     * time.
     */
    bag: typeof texts;
  }
}
