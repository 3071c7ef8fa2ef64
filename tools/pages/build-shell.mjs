/**
 * Runs the shell's builder with a configuration of angular.json: `parts`, or `development`, which goes on watching. The
 * framework's own command would do the same, but brings two hundred packages that every newcomer has to wait for.
 */
import { Architect } from '@angular-devkit/architect';
import { WorkspaceNodeModulesArchitectHost } from '@angular-devkit/architect/node/index.js';
import { schema, workspaces } from '@angular-devkit/core';
import { createConsoleLogger, NodeJsSyncHost } from '@angular-devkit/core/node/index.js';
import { home } from '../setup.mjs';

const [configuration] = process.argv.slice(2);
// Nobody who only starts the platform waits for this: `npm test` checks the types.
if (configuration === 'parts') process.env.NG_BUILD_TYPE_CHECK = '0';

const files = workspaces.createWorkspaceHost(new NodeJsSyncHost());
const { workspace } = await workspaces.readWorkspace(`${home}angular.json`, files);
const options = new schema.CoreSchemaRegistry();
options.addPostTransform(schema.transforms.addUndefinedDefaults);
const builder = new Architect(new WorkspaceNodeModulesArchitectHost(workspace, home), options);
const target = { project: 'shell', target: 'build', configuration };
const run = await builder.scheduleTarget(target, {}, { logger: createConsoleLogger() });
const { success } = await run.lastOutput;
process.exit(success ? 0 : 1);
