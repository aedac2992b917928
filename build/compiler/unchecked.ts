import { formatDiagnostics, performCompilation, readConfiguration } from '@angular/compiler-cli';

// Compiles the libraries without looking for mistakes, which takes a third of the time: for a build whose sources are checked
// beside it.
const { options, rootNames } = readConfiguration('libs', { noCheck: true });
const { diagnostics } = performCompilation({ rootNames, options, gatherDiagnostics: () => [] });
if (diagnostics.length) throw new Error(formatDiagnostics(diagnostics));
