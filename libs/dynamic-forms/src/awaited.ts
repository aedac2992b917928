import { Component, Directive, Pipe, type PipeTransform, inject, input, viewChild } from '@angular/core';
import { type ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';
import { PasswordComponent } from '@wv/design-system/password';
import { DomSanitizer, type SafeHtml } from '@angular/platform-browser';
import { getAssetsPath } from '@wv/core/util';
import DOMPurify from 'dompurify';

@Directive({ selector: '[wvTestId]' })
export class TestIdDirective {
  readonly value = input('', { alias: 'wvTestId' });
}

@Pipe({ name: 'assets' })
export class AssetsPipe implements PipeTransform {
  transform(path: string): string {
    return getAssetsPath(path, 'host');
  }
}

@Pipe({ name: 'safeSanitisedHtml' })
export class SafeSanitisedHtmlPipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);
  transform(html: string | null | undefined): SafeHtml {
    return this.sanitizer.bypassSecurityTrustHtml(
      DOMPurify.sanitize(html ?? '', { ADD_TAGS: ['clickable'], ADD_ATTR: ['margin_info'] }),
    );
  }
}

@Pipe({ name: 'stripHtml' })
export class StripHtmlPipe implements PipeTransform {
  transform(html: string | null | undefined): string {
    return new DOMParser().parseFromString(html ?? '', 'text/html').body.textContent ?? '';
  }
}

@Component({
  selector: 'wv-new-password',
  imports: [PasswordComponent],
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: NewPasswordComponent, multi: true }],
  template: `<wv-ion-password [label]="label()" [floatingLabel]="floatingLabel()" [size]="$any(size())" [footer]="false" />`,
})
export class NewPasswordComponent implements ControlValueAccessor {
  readonly requirements = input<{ regex: string; errorMsg: string }[]>([]);
  readonly label = input('');
  readonly placeholder = input('');
  readonly size = input('');
  readonly autocomplete = input<string>();
  readonly floatingLabel = input(false);
  readonly footer = input(false);
  readonly messages = input<unknown>();
  private readonly box = viewChild.required(PasswordComponent);
  writeValue(value: string): void {
    queueMicrotask(() => this.box().writeValue(value));
  }
  registerOnChange(report: (value: string) => void): void {
    queueMicrotask(() => this.box().registerOnChange(report));
  }
  registerOnTouched(touch: () => void): void {
    queueMicrotask(() => this.box().registerOnTouched(touch));
  }
}
