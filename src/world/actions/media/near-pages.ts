import { safeUrl } from '../../../model/safe-url';
import { complainOf } from '../complain';
import { formOf } from '../form';
import { defineNear } from '../registry';

// The shell asks before it opens anything. Standing there asks once, coming back asks again.
for (const kind of ['openLink', 'embed'] as const)
  defineNear(kind, (param, client, target) => ({
    enter() {
      if (client.editing.editsThings) return;
      const link = safeUrl(param.link);
      if (link) client.postMessage(kind, formOf({ ...param, link }, { client, target }));
      else complainOf(kind, target, `"${param.link}" can't be opened.`);
    },
    leave: () => undefined,
  }));
