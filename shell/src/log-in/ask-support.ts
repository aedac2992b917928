import { Component } from '@angular/core';
import { SupportAddressComponent } from '@members-area/data-access-account-management';

/** In a file of its own, which the log-in page only loads for those who need it. */
@Component({
  selector: 'app-ask-support',
  imports: [SupportAddressComponent],
  template: '<app-support-address />',
})
export class AskSupportComponent {}
