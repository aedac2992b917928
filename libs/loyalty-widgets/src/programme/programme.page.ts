import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { NavbarComponent } from './navbar';

/** The frame around the pages of the loyalty programme. */
@Component({
  selector: 'lp-programme',
  imports: [NavbarComponent, RouterOutlet, TranslocoPipe],
  template: `
    <h1>{{ 'loyalty_title' | transloco }}</h1>
    <lp-navbar />
    <div><router-outlet /></div>
  `,
  styleUrl: './programme.page.css',
})
export class ProgrammePage {}
