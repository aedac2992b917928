import { createCompilerHost, formatDiagnostics, performCompilation, readConfiguration } from '@angular/compiler-cli';
import ts from 'typescript';

/**
 * Compiles one share of the libraries without checking them: `compile.ts 0 4` the first of four. Angular's compiler uses a
 * single processor, and spends most of its time writing. So several run side by side: each reads all files and writes its own.
 */
const [share, shares] = process.argv.slice(2).map(Number);
const { rootNames, options } = readConfiguration('libs', { noCheck: true, incremental: false, tsBuildInfoFile: undefined });
const host = createCompilerHost({ options });
host.jsDocParsingMode = ts.JSDocParsingMode.ParseNone;

/** So many files in a row go to the same share, since neighbours need the same types worked out. */
const NEIGHBOURS = 40;
let seen = 0;
const isNextOwn = () => Math.floor(seen++ / NEIGHBOURS) % shares === share;

const { diagnostics } = performCompilation({
  rootNames,
  options,
  host,
  gatherDiagnostics: () => [],
  emitCallback: ({ program, targetSourceFile, writeFile, customTransformers }) =>
    isNextOwn()
      ? program.emit(targetSourceFile, writeFile, undefined, false, customTransformers)
      : { emitSkipped: false, diagnostics: [] },
});

if (diagnostics.length) {
  console.error(formatDiagnostics(diagnostics));
  process.exitCode = 1;
}
