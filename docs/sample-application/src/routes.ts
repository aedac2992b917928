import type { Routes } from '@angular/router';
import { openModule } from '@wv/core/containers';
import { SamplePage } from './sample.page';

/** Whatever answers the events of copy trading and of competitions is there once these modules are open. */
const bringAnswers = async () => {
  await Promise.all(['copytrading', 'competitions'].map((application) => openModule(application, './Init')));
  return true;
};

export const routes: Routes = [{ path: '', component: SamplePage, canActivate: [bringAnswers] }];
