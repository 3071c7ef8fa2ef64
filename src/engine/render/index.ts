import './types';

export { DomInput, isTyping } from './dom-input';
export { ROOM_3D, ROOM_PICTURE, ROOM_VR, type RenderOptions } from './options';
export { Picker, type Pick } from './picker';
export { loadPicture } from './pictures';
export { ThreeRenderComponent, type RenderEvents, type SceneDrawer } from './three-component';
