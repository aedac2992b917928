import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway, Logger } from '@wv/core/data-access';
import { type Observable, map, tap } from 'rxjs';
import * as z from 'zod/mini';
import { InstrumentsApiService } from '../symbols/instruments-api.service';
import type { MappedInstrument } from '../symbols/mapped-instrument';
import { SymbolsApiMapper } from './symbols-api.mapper';

const SymbolsResponseSchema = z.object({ data: z.object({ symbolInfo: z.record(z.string(), z.unknown()) }) });

/** Instruments for stores of others, as a plain list. */
@Service()
export class SymbolsApiService extends InstrumentsApiService {
  private readonly catalogue = inject(Gateway);
  private readonly list = inject(SymbolsApiMapper);
  private readonly log = inject(Logger);

  getSymbols(): Observable<MappedInstrument[]> {
    return this.catalogue.get(API.symbols.getSymbols, SymbolsResponseSchema).pipe(
      map((answer) => this.list.fromResponse(answer)),
      tap({ error: (error) => error.handled || this.log.error('[TRADING][SymbolsApiService][getSymbols]', error) }),
    );
  }
}
