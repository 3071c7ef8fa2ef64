import './types';

export { Copies } from './copies';
export { DomInput, isTyping } from './dom-input';
export { ROOM_3D, ROOM_PICTURE, ROOM_VR, type RenderOptions } from './options';
export { Outlines } from './outlines';
export { MOST_PICTURES, Painted, painted, paintedLikenessOf } from './painted';
export { Picker, type Pick } from './picker';
export { loadPicture } from './pictures';
export { tileUnder } from './quads/cover';
export { textPicture } from './quads/text-images';
export { likenessOf, Together } from './together';
export { ThreeRenderComponent, type RenderEvents, type SceneDrawer } from './three-component';
