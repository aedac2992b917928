import { inject } from '@angular/core';
import { BegunFactorService } from '@wv/profile-screens';

export const goOnWithFactor = () => inject(BegunFactorService).goOn();
