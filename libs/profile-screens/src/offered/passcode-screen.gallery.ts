import { Component } from '@angular/core';
import { PASSCODE_KEYPAD, type PasscodeKey, PasscodeScreenComponent } from './passcode-screen';

@Component({
  selector: 'app-passcode-screen-gallery',
  imports: [PasscodeScreenComponent],
  template: `
    <div class="grid">
      <app-passcode-screen
        showClose
        title="Enter your passcode"
        description="Or look at your phone."
        [dots]="[1, 2, null, null]"
        [keypad]="withBiometrics"
        [secondaryAction]="{ label: 'Forgotten?' }"
      />
      <app-passcode-screen
        showBack
        isError
        title="Choose a passcode"
        [dots]="[1, 2, 3, 4]"
        [state]="{ type: 'error', message: 'The two passcodes differ' }"
      />
    </div>
  `,
})
export default class PasscodeScreenGallery {
  protected readonly withBiometrics = PASSCODE_KEYPAD.map((key): PasscodeKey =>
    key.type === 'empty' ? { type: 'biometrics' } : key,
  );
}
