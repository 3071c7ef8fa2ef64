import { Box3 } from 'three';
import { kindShown } from '../items/kinds';
import { defineNear, type NearTarget } from './registry';
import { ParticleEmitter } from './particle-emitter';

// The thing burns, smokes or sparkles for those who come near. Items that are nothing but particles always do.
defineNear('particles', (param, client, target, _report, trigger) => {
  let emitter: ParticleEmitter | undefined;
  return {
    enter() {
      if (client.flat || kindShown(target.dbObject ?? {}) === 'particle') return;
      emitter = new ParticleEmitter(client, param).mount(target);
      if (trigger === 'onClose') riseFromTop(emitter, target);
    },
    leave: () => emitter?.destroy(),
  };
});

/** Nobody would see a fire under its bowl, or smoke inside a house. */
function riseFromTop(emitter: ParticleEmitter, target: NearTarget): void {
  let shape: ReturnType<NearTarget['model']> | undefined;
  emitter.addBehaviour(() => {
    if (target.model() === shape) return;
    shape = target.model();
    const top = shape ? new Box3().setFromObject(shape).max.z - target.translation.z : 0;
    emitter.translateTo(0, 0, Math.max(0, top) / target.scale.z);
  });
}
