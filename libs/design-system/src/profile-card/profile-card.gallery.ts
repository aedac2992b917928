import { Component } from '@angular/core';
import { IconComponent } from '../icon';
import { ProfileCardComponent } from './profile-card';

@Component({
  selector: 'wv-profile-card-gallery',
  imports: [IconComponent, ProfileCardComponent],
  template: `
    <div class="grid">
      <button appProfileCard type="button" style="min-block-size: 96px">
        <wv-ion-icon slot="icon" name="user-square" />Personal data
      </button>
      <button
        appProfileCard
        type="button"
        style="min-block-size: 96px; --border-color: var(--borders-brand); --border-width: 2px"
      >
        <wv-ion-icon slot="icon" name="shield-tick" />Security
        <span class="badge" style="background: var(--buy-fill)">Verified</span>
      </button>
      <button appProfileCard type="button" disabled style="min-block-size: 96px">
        <wv-ion-icon slot="icon" name="file-05" />Tax form
      </button>
    </div>
  `,
})
export default class ProfileCardGallery {}
