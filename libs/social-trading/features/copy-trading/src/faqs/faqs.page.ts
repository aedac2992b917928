import { Component } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';

/** What clients ask about copy trading. */
@Component({
  selector: 'st-faqs',
  imports: [TranslocoPipe],
  template: `<h1>{{ 'faqs_title' | transloco }}</h1>`,
  styleUrl: '../page.css',
})
export class FaqsPage {}
