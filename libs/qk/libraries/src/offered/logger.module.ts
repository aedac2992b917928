import { type ModuleWithProviders, NgModule } from '@angular/core';
import { IS_LOG_SANITIZATION_ENABLED, QkLoggerService } from '../logger.service';

@NgModule()
export class QkLoggerModule {
  static forRoot(sanitizes: boolean): ModuleWithProviders<QkLoggerModule> {
    return {
      ngModule: QkLoggerModule,
      providers: [QkLoggerService, { provide: IS_LOG_SANITIZATION_ENABLED, useValue: sanitizes }],
    };
  }
}
