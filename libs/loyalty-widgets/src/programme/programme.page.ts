import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';

/** The frame around the pages of the loyalty programme. */
@Component({
  selector: 'lp-programme',
  imports: [RouterOutlet, TranslocoPipe],
  template: `
    <h1>{{ 'loyalty_title' | transloco }}</h1>
    <router-outlet />
  `,
  styleUrl: './programme.page.css',
})
export class ProgrammePage {}
