import { createHash } from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * The shell's page names the scripts of the world page, so that the front door can ask for them at once. The two are built
 * beside each other: this comes when both are in their places. The front door gets the mark of what it holds in its name, as
 * all other scripts have: whoever comes again doesn't ask for it.
 */
export function nameWorldScripts(dist) {
  const [shell, world] = ['shell/shell.html', 'pages/gamephoto.html'].map((name) => join(dist, name));
  const scripts = readFileSync(world, 'utf8').matchAll(/(?:src|href)="(\/built\/[^"]+)"/g);
  const names = [...scripts].map(([, address]) => address).join(' ');
  const door = readFileSync(join(dist, 'shell/front-door.js'));
  const mark = createHash('sha256').update(door).digest('hex').slice(0, 8);
  writeFileSync(join(dist, `shell/front-door-${mark}.js`), door);
  const page = readFileSync(shell, 'utf8').replace(/ data-world="[^"]*"/, '');
  writeFileSync(
    shell,
    page.replace(/src="\/front-door[^"]*"/, `src="/front-door-${mark}.js" data-world="${names}"`),
  );
}
