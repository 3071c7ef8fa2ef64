import { ParticleObject } from '../items/particle-object';
import { defineNear } from './near';

// The thing burns, smokes or sparkles for those who come near. Items that are nothing but particles always do.
defineNear('particles', ({ url }, client, target) => {
  const { kind, dimension } = target.dbObject ?? {};
  let emitter: ParticleObject | undefined;
  return {
    enter() {
      if (client.flat || kind === 'particle') return;
      emitter = new ParticleObject(client, { dimension, param: { url } }).mount(target);
    },
    leave: () => emitter?.destroy(),
  };
});
