import type { Routes } from '@angular/router';
import { PATHS } from '@wv/core/config';
import { signedOut } from '../session.guards';
import { AddressConfirmedPage } from './address-confirmed.page';
import { RegistrationPage } from './registration.page';

export const routes: Routes = [
  { path: PATHS.registration.split('/')[1], component: RegistrationPage, canActivate: [signedOut] },
  { path: 'profile-validated', component: AddressConfirmedPage, canActivate: [signedOut] },
];
