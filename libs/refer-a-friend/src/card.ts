import { Component } from '@angular/core';

/** A rounded card. An element with the class "raf-card-title" is its first row. */
@Component({
  selector: 'raf-card',
  template: '<div><ng-content select=".raf-card-title" /></div><ng-content />',
  styles: `
    :host {
      display: block;
      padding: var(--spacing-md) var(--spacing-xl) var(--spacing-xl);
      border: 1px solid var(--borders-200);
      border-radius: var(--radius-3xl);
    }
    div:not(:empty) {
      display: flex;
      align-items: center;
      justify-content: space-between;
      min-block-size: 44px;
      font: 600 var(--type-md);
    }
  `,
})
export class CardComponent {}
