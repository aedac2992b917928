import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The root of this application on its own page. */
@Component({ selector: 'rp-entry', imports: [RouterOutlet], template: '<router-outlet />' })
export class ResearchEntry {}
