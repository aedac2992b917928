import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { page } from 'vitest/browser';
import { DynamicFormTooltipDirective } from './dynamic-form-tooltip.directive';

@Component({
  imports: [DynamicFormTooltipDirective, SafeSanitisedHtmlPipe],
  template: `<p
    [wvDynamicFormTooltip]="tooltips"
    [wvDynamicFormTooltipText]="text()"
    [innerHTML]="text() | safeSanitisedHtml"
  ></p>`,
})
class Question {
  readonly text = signal('Do you know <clickable margin_info>margin</clickable>?');
  readonly tooltips = [{ name: 'margin_info', title: 'Margin', subtitle: 'What a position ties up' }];
}

it('explains the marked words of a text from the gateway, and of the one that takes its place', async () => {
  await page.viewport(1280, 800);
  const { componentInstance: question } = TestBed.createComponent(Question);
  await page.getByText('margin', { exact: true }).hover();
  await expect.element(page.getByText('What a position ties up')).toBeVisible();
  question.text.set('Mind your <clickable margin_info>free margin</clickable>');
  await expect.element(page.getByRole('button', { name: 'free margin' })).toBeVisible();
});
