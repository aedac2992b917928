import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SeparatorLimitDirective } from './separator-limit.directive';

@Component({ imports: [SeparatorLimitDirective], template: '<input [wvIonSeparatorLimit]="5" />' })
class Lots {}

it.each([
  ['123,456', '12,345'],
  ['-1,234,567.89', '-12,345.89'],
  ['129999', '12999'],
  ['12,345.678', '12,345.678'],
])('leaves of %s the text %s', (typed, left) => {
  const fixture = TestBed.createComponent(Lots);
  fixture.detectChanges();
  const box: HTMLInputElement = fixture.nativeElement.querySelector('input');
  box.value = typed;
  box.dispatchEvent(new Event('input'));
  expect(box.value).toBe(left);
});
