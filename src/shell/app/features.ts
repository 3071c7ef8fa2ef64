/** What the shell is made of beside its host, one line each. */
export { avatar } from '../avatar/feature';
export { bag } from '../bag/feature';
export { chat } from '../chat/feature';
export { conference } from '../conference/feature';
export { crafting } from '../crafting/feature';
export { editing } from '../editing/feature';
export { games } from '../games/feature';
export { media } from '../media/feature';
export { npcTalk } from '../npc-talk/feature';
export { office } from '../office/feature';
export { phone } from '../phone/feature';
export { profile } from '../profile/feature';
export { quests } from '../quests/feature';
export { trade } from '../trade/feature';
export { tutorial } from '../tutorial/feature';
export { wallet } from '../wallet/feature';
export { ways } from '../ways/feature';
