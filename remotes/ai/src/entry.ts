import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The root of this application on its own page. */
@Component({
  selector: 'ai-entry',
  imports: [RouterOutlet],
  template: '<main><router-outlet /></main>',
  styles: 'main { block-size: 100dvh }',
})
export class AiEntry {}
