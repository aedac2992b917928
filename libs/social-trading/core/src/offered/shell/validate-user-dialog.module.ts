import { NgModule } from '@angular/core';
import { ConfirmationDialogComponent } from '@wv/domains/shared/ui';

/** The dialog that asks clients to verify themselves is the product's usual question, with texts of its own. */
@NgModule({ imports: [ConfirmationDialogComponent], exports: [ConfirmationDialogComponent] })
export class ValidateUserDialogModule {}
