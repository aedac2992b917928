import { Service, inject } from '@angular/core';
import { startEffects } from '@wv/social-trading/core/gateway';
import { injectPositionCommands } from './position-commands';
import { injectPositionReading } from './position-reading';
import { PositionsStore } from './positions.store';

/** Reads, changes and closes copied positions when an event asks for it. */
@Service()
export class PositionEffects {
  constructor() {
    inject(PositionsStore); // keeps what it hears of
    startEffects(...injectPositionReading(), ...injectPositionCommands());
  }
}
