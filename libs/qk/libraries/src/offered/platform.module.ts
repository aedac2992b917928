import { type ModuleWithProviders, NgModule } from '@angular/core';
import { QkLoggerModule } from './logger.module';
import { PLATFORM_CONFIG, type PlatformConfig } from './platform-config';
import { QkPlatformService } from './platform.service';

@NgModule({ imports: [QkLoggerModule] })
export class QkPlatformModule {
  static forRoot(config: PlatformConfig): ModuleWithProviders<QkPlatformModule> {
    return { ngModule: QkPlatformModule, providers: [QkPlatformService, { provide: PLATFORM_CONFIG, useValue: config }] };
  }
}
