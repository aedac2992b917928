import { Component, type ElementRef, signal, viewChild } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { DropzoneDirective } from '../../controls';
import { Field } from '../../fields/field';
import { IconComponent, LoadingComponent } from '../../pieces';
import { type ImageRules, findImageFault } from './image-checks';

/** Takes one picture, dropped or chosen, and checks it. The form that holds the field sends it. */
@Component({
  selector: 'common-form-image-uploader',
  imports: [ButtonComponent, DropzoneDirective, IconComponent, LoadingComponent, TranslocoPipe],
  templateUrl: './image-uploader.field.html',
  styleUrl: './image-uploader.field.css',
})
export class ImageUploaderField extends Field<{ imageUpload: ImageRules }> {
  protected readonly loading = signal(false);
  private readonly picker = viewChild.required<ElementRef<HTMLInputElement>>('picker');

  protected get formats(): string {
    return this.props.imageUpload.allowedFormats.join(', ').replaceAll('image/', '').toUpperCase();
  }

  protected async take(files: FileList | null | undefined): Promise<void> {
    const [file] = files ?? [];
    // Else the same file could not be chosen again.
    this.picker().nativeElement.value = '';
    this.formControl.markAllAsTouched();
    if (!file || this.loading() || this.formControl.disabled) return;
    this.loading.set(true);
    const fault = await findImageFault(file, this.props.imageUpload);
    this.loading.set(false);
    if (fault) this.formControl.setErrors(fault);
    else this.formControl.setValue(file);
    this.formControl.markAsDirty();
  }
}
