import { type ModuleWithProviders, NgModule } from '@angular/core';
import { GtmService } from './gtm.service';

@NgModule()
export class GtmModule {
  static forRoot(): ModuleWithProviders<GtmModule> {
    return { ngModule: GtmModule, providers: [GtmService] };
  }
}
