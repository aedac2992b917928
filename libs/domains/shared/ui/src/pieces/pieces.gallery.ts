import { Component, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { ButtonComponent } from '@wv/design-system/button';
import { PnlValueComponent } from '../figures/pnl-value';
import { DisclaimerComponent } from '../offered/disclaimer';
import { NumericFieldComponent } from '../offered/numeric-field';
import { PageCardLayoutComponent } from '../offered/page-card-layout';
import { SideDrawerComponent } from '../offered/side-drawer';
import { EmptyStateScreenComponent } from './empty-state-screen';
import { ErrorStateComponent } from './error-state';
import { ListStateComponent } from './list-state';

@Component({
  selector: 'wv-pieces-gallery',
  imports: [
    ButtonComponent,
    DisclaimerComponent,
    EmptyStateScreenComponent,
    ErrorStateComponent,
    FormsModule,
    ListStateComponent,
    NumericFieldComponent,
    PageCardLayoutComponent,
    PnlValueComponent,
    SideDrawerComponent,
  ],
  template: `
    <div class="grid">
      <wv-empty-state-screen message="There is no news at the moment" />
      <wv-error-state message="The list did not load" />
    </div>
    <div class="grid">
      @for (phase of phases; track phase) {
        <wv-list-state empty="orders_none" [phase]="phase" />
      }
      <wv-list-state style="--list-columns: 1fr 1fr; --list-row-size: 120px" empty="" phase="loading" />
    </div>
    <div class="grid">
      <wv-numeric-field
        showLabel
        label="Volume"
        hint="In lots"
        maskPattern="separator.2"
        [numberOfDecimals]="2"
        [ngModel]="1000"
      />
      <wv-numeric-field label="Amount" currencyLabel="USD" placeholder="0.00" />
      <wv-numeric-field disabled floatingLabel label="Price" size="56" [ngModel]="1.084" />
    </div>
    <div class="row">
      @for (result of [12.5, -3, 0]; track result) {
        <wv-pnl-value [pnl]="result" [accountCurrencyInfo]="{ code: 'EUR', digitsInfo: '1.2-2' }" />
      }
      <wv-disclaimer />
    </div>
    <div class="row">
      <button wvIonButton type="button" size="40" buttonHierarchy="border" (click)="isOpen.set(!isOpen())">Side drawer</button>
    </div>
    <div style="display: flex; block-size: 240px">
      <wv-page-card-layout style="flex: 1">
        <h3 pageCardHeader>A page as a card</h3>
        <p>Only the middle scrolls.</p>
        <button wvIonButton pageCardFooter type="button" size="40">Continue</button>
      </wv-page-card-layout>
      <wv-side-drawer style="--wv-side-drawer-width: 200px" heading="Filter" [(isOpen)]="isOpen">Its body</wv-side-drawer>
    </div>
  `,
})
export default class PiecesGallery {
  protected readonly phases = ['loading', 'failed', 'loaded'] as const;
  protected readonly isOpen = signal(true);
}
