import { Component } from '@angular/core';
import { IconComponent } from '../icon';
import { ButtonComponent, type ButtonHierarchy, type ButtonSize } from './button';

@Component({
  selector: 'wv-button-gallery',
  imports: [ButtonComponent, IconComponent],
  template: `
    <div class="row">
      @for (size of sizes; track size) {
        <button wvIonButton type="button" [size]="size">Deposit</button>
      }
    </div>
    <div class="row">
      @for (size of sizes; track size) {
        <button wvIonButton type="button" buttonHierarchy="border" [size]="size">
          <wv-ion-icon slot="start" name="plus" />Add
        </button>
      }
    </div>
    <div class="row">
      @for (size of sizes; track size) {
        <button wvIonButton type="button" buttonHierarchy="greyVersion" [size]="size">
          <wv-ion-icon slot="icon-only" name="settings-04" />Settings
        </button>
      }
    </div>
    @for (hierarchy of hierarchies; track hierarchy) {
      <div class="row">
        <small style="inline-size: 100px">{{ hierarchy }}</small>
        <button wvIonButton type="button" size="40" [buttonHierarchy]="hierarchy">Continue</button>
        <button wvIonButton type="button" size="40" disabled [buttonHierarchy]="hierarchy">Continue</button>
        <button wvIonButton type="button" size="40" loading [buttonHierarchy]="hierarchy">Continue</button>
      </div>
    }
    <div class="row">
      <button wvIonButton type="button" size="40" buttonHierarchy="borderLeftAlign" style="inline-size: 180px">
        <wv-ion-icon slot="start" name="bell" />Alerts<wv-ion-icon slot="end" name="chevron-right" />
      </button>
      <button wvIonButton type="button" size="24" buttonHierarchy="fullWidthIcon">
        <wv-ion-icon slot="icon-only" name="x" />Close
      </button>
      <button wvIonButton type="button" size="40" [animationDuration]="60000">Take the offer</button>
      <a wvIonButton size="40" buttonHierarchy="linkColor" href="#button">Read the terms</a>
    </div>
  `,
})
export default class ButtonGallery {
  protected readonly sizes: ButtonSize[] = ['24', '32', '40', '48', '56', '64'];
  protected readonly hierarchies: ButtonHierarchy[] = [
    'primary',
    'border',
    'greyVersion',
    'black',
    'transparentBg',
    'green',
    'red',
    'destructive',
    'linkGray',
    'linkColor',
  ];
}
