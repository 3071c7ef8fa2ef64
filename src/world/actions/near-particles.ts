import { defineNear } from './near';
import { ParticleEmitter } from './particle-emitter';

// The thing burns, smokes or sparkles for those who come near. Items that are nothing but particles always do.
defineNear('particles', (param, client, target) => {
  let emitter: ParticleEmitter | undefined;
  return {
    enter() {
      if (client.flat || target.dbObject?.kind === 'particle') return;
      emitter = new ParticleEmitter(client, param).mount(target);
    },
    leave: () => emitter?.destroy(),
  };
});
