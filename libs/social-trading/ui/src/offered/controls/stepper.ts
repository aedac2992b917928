import { CdkStepper } from '@angular/cdk/stepper';
import { NgTemplateOutlet } from '@angular/common';
import { Component, DOCUMENT, inject, input } from '@angular/core';

/** Shows one step at a time and slides to the next. */
@Component({
  selector: 'common-stepper',
  imports: [NgTemplateOutlet],
  providers: [{ provide: CdkStepper, useExisting: StepperComponent }],
  template: `
    @for (step of steps; track step; let at = $index) {
      <div
        role="tabpanel"
        [id]="_getStepContentId(at)"
        [class]="stepTransition(at)"
        [inert]="at !== selectedIndex"
        [attr.aria-labelledby]="_getStepLabelId(at)"
      >
        <ng-container [ngTemplateOutlet]="step.content" />
      </div>
    }
  `,
  styleUrl: './stepper.css',
  host: { '[style.--duration.ms]': 'animationDuration()' },
})
export class StepperComponent extends CdkStepper {
  /** In ms. */
  readonly animationDuration = input(200);

  constructor() {
    super();
    const { body } = inject(DOCUMENT);
    this.selectionChange.subscribe(() => body.scrollTo({ top: 0 }));
  }

  /** Where a step stands to the one that is shown; the sides are mirrored for text that runs from right to left. */
  protected stepTransition(at: number): string {
    return this._getAnimationDirection(at);
  }
}
