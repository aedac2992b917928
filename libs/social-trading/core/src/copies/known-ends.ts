import { Service } from '@angular/core';

/** The ids of copies whose end the client knows of: they have stopped them here, or have been told. */
@Service()
export class KnownEnds extends Set<string> {}
