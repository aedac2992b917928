import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';
import { HowItWorksNavbarComponent } from './how-it-works-navbar';

/** Explains how coins are earned: by a calculator, and by answers to common questions. */
@Component({
  selector: 'lp-how-it-works',
  imports: [HowItWorksNavbarComponent, RouterOutlet],
  template: '<lp-how-it-works-navbar /><router-outlet />',
  styleUrl: './how-it-works.page.css',
})
export class HowItWorksPage {}
