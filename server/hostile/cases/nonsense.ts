/*
 * Puts all that questionsFor makes up for each function to the town, as one person, and fails if
 * an answer has a status of 500 or more.
 */
import { expect } from 'vitest';
import { functions, type FunctionName } from '../../../src/catalogue';
import { cases } from '../case';
import { ask, questionsFor } from '../questions';

export default cases({
  name: 'every function is asked what means nothing',
  // On the emulator it takes as long as all others together.
  ownServer: true,
  async run(town) {
    const amara = await town.person('amara');
    // Failures are collected, not thrown, so one run names them all.
    const failed: string[] = [];
    for (const name of Object.keys(functions) as FunctionName[]) {
      const asked = questionsFor(name).map(async (question) => {
        const status = await ask(town, amara, name, question);
        if (status >= 500) failed.push(`${name} ${status} ${JSON.stringify(question).slice(0, 200)}`);
      });
      await Promise.all(asked);
    }
    expect(failed).toEqual([]);
  },
});
