import type { Project } from '../../server/hosted/project';
import {
  documentsThere,
  fileLists,
  fileReads,
  filesThere,
  fileWrites,
  hidden,
  reads,
  realtimeReads,
  realtimeThere,
  realtimeWrites,
  steps,
  tooHeavy,
  writes,
} from '../../server/rules/cases';

/** Stands in the project as long as the small world of a trial does: nobody must take that for one of their own. */
const mark = 'trial/begun';

/** Everybody as whom something is tried. */
export const triedAs: ReadonlySet<string> = new Set(
  [
    ...writes.flatMap(([, , , may, mayNot]) => [...may, ...mayNot]),
    ...[...steps, ...hidden].flatMap(([, , may, mayNot]) => [...may, ...mayNot]),
    ...[...reads, ...fileReads, ...fileLists, ...fileWrites].flatMap(([, may, mayNot]) => [
      ...may,
      ...mayNot,
    ]),
    ...[...realtimeReads, ...realtimeWrites].map(([who]) => who),
  ].filter(Boolean),
);

export const beginTrial = ({ documents }: Pick<Project, 'documents'>): Promise<void> =>
  documents.set(mark, { begun: new Date() });

/** Takes away what a trial has made in a project, also one that was cut off. Without any it leaves all as it is. */
export async function endTrial({
  auth,
  documents,
  realtime,
  files,
}: Pick<Project, 'auth' | 'documents' | 'realtime' | 'files'>): Promise<void> {
  if (!(await documents.get(mark))) return;
  const tried = [...writes, ...tooHeavy].map(([, path]) => path);
  const together = steps.flatMap(([, changes]) => changes.map(([path]) => path));
  const families = realtimeWrites.map(([, path]) => path.split('/')[0]!);
  const stored = [...fileWrites, ...fileReads].map(([path]) => path);
  await Promise.all([
    ...[...new Set([...Object.keys(documentsThere), ...tried, ...together])].map((path) =>
      documents.remove(path),
    ),
    ...[...new Set([...Object.keys(realtimeThere), ...families])].map((family) => realtime.remove(family)),
    ...[...new Set([...Object.keys(filesThere), ...stored])].map((path) => files.remove(path)),
    auth.deleteUsers([...triedAs]),
  ]);
  await documents.remove(mark);
}
