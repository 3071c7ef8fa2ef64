import type { ActionTrigger, ItemTrigger } from './types';

/** Menu entries of the trigger editors: caption, and the kind that is stored. */
export type ActionMenu = readonly (readonly [caption: string, kind: string])[];

export const ITEM_MENUS: Record<ItemTrigger, ActionMenu> = {
  onClick: [
    ['Popup Link', 'openLink'],
    ['Sentar', 'sittable'],
    ['Abrir vídeo', 'videoShow'],
    ['Trocar avatar', 'avatarChange'],
    ['Iniciar audio', 'audioShow'],
    ['Abrir imagem', 'imageShow'],
    ['NPC', 'npcTalk'],
    ['Embedar url', 'embed'],
    ['Container de itens', 'container'],
    ['Porta', 'door'],
    ['Missões', 'writAction'],
    ['walkAnimation', 'walkAnimation'],
    ['Adicionar Itens', 'addItens'],
    ['Remover Itens', 'removeItens'],
    ['Texto', 'text'],
  ],
  onClose: [
    ['Popup Link', 'openLink'],
    ['Sentar', 'sittable'],
    ['Abrir vídeo', 'videoShow'],
    ['Iniciar audio', 'audioShow'],
    ['Abrir imagem', 'imageShow'],
    ['NPC', 'npcTalk'],
    ['Embedar url', 'embed'],
    ['Conversar', 'talk'],
    ['Animação', 'animation'],
    ['particles', 'particles'],
    ['spotLight', 'spotLight'],
    ['water', 'water'],
    ['walkAnimation', 'walkAnimation'],
    ['panoramaShow', 'panoramaShow'],
    ['Caminhar', 'walkArea'],
    ['Roupa', 'cloth'],
    ['Texto', 'text'],
  ],
  onGrab: [
    ['Movivel', 'movable'],
    ['Roupa', 'cloth'],
    ['Equipavel', 'equipable'],
    ['Iniciar audio', 'audioShow'],
    ['Containable', 'containable'],
    ['Adicionar Itens', 'addItens'],
    ['Remover Itens', 'removeItens'],
  ],
  onHandClick: [
    ['Iniciar audio', 'audioShow'],
    ['Remove Itens', 'removeItens'],
    ['particles', 'particles'],
  ],
  onOver: [
    ['Tooltip', 'tooltip'],
    ['Shine', 'shine'],
    ['Animation', 'animation'],
    ['Sound', 'sound'],
  ],
};

/** The tabs inside an action, which all offer the same. */
export const SECOND_LEVEL_TABS: readonly ActionTrigger[] = ['onSuccess', 'onFail', 'onClose'];

export const SECOND_LEVEL_MENU: ActionMenu = [
  ['Iniciar audio', 'audioShowActionSecond'],
  ['Iniciar imagem', 'imageShowActionSecond'],
  ['Iniciar video', 'videoShowActionSecond'],
  ['Adicionar Itens', 'addItensSecondAction'],
  ['Remover Itens', 'removeItensSecondAction'],
  ['Missão', 'writSecondAction'],
  ['Porta', 'doorSecondAction'],
];
