/*
 * Type-checks the documentation's examples in memory, without writing them to disk. A compiler
 * host serves their texts in front of the real files, so examples can import the source and the
 * source sees their changes. The same program then gives the fields of the types that the
 * documentation's tables describe.
 */
import { resolve } from 'node:path';
import ts from 'typescript';
import { expect, test } from 'vitest';
import { exampleFiles, fieldTables } from './examples';

/** The whole source with the examples laid over it. */
function withExamples(): { program: ts.Program; files: string[] } {
  const texts = new Map([...exampleFiles()].map(([file, text]) => [resolve(file), text]));
  // Examples in other languages stay readable through the host but are no roots of the program.
  const files = [...texts.keys()].filter((file) => file.endsWith('.ts'));
  const { config } = ts.readConfigFile('tsconfig.json', ts.sys.readFile);
  // An emptied include keeps the program to the examples and what they import.
  const { options } = ts.parseJsonConfigFileContent({ ...config, include: [], files }, ts.sys, '.');
  const host = ts.createCompilerHost(options);
  const { fileExists, readFile } = host;
  host.fileExists = (file) => texts.has(file) || fileExists(file);
  // Folders that only examples have are none to the computer.
  host.directoryExists = undefined;
  host.readFile = (file) => texts.get(file) ?? readFile(file);
  return { program: ts.createProgram(files, options, host), files };
}

test('the examples for those who add something compile, and their tables name all fields', () => {
  const { program, files } = withExamples();
  // Were the pattern for examples to match nothing, the checks below would pass on empty lists.
  expect(files.length).toBeGreaterThan(20);
  const faults = files.flatMap((file) => {
    const source = program.getSourceFile(file);
    return [...program.getSyntacticDiagnostics(source), ...program.getSemanticDiagnostics(source)];
  });
  const said = faults.map(
    ({ file, messageText }) => `${file?.fileName}: ${ts.flattenDiagnosticMessageText(messageText, ' ')}`,
  );
  expect(said).toEqual([]);

  const tables = fieldTables();
  expect(tables.length).toBeGreaterThan(5);
  const checker = program.getTypeChecker();
  const fieldsOf = (file: string, type: string) => {
    const { statements } = program.getSourceFile(resolve(file))!;
    const declared = statements.find((one) => ts.isInterfaceDeclaration(one) && one.name.text === type)!;
    // Asking the checker rather than the syntax tree brings in fields inherited through extends.
    return checker.getTypeAtLocation(declared).getProperties();
  };
  for (const { type, file, fields } of tables)
    expect(fields.sort(), type).toEqual(
      fieldsOf(file, type)
        .map(({ name }) => name)
        .sort(),
    );
});
