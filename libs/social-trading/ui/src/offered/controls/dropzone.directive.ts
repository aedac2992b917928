import { Directive, output, signal } from '@angular/core';

/** Lets files be dropped on an element, which has the class "drag-over" meanwhile. */
@Directive({
  selector: '[commonDropzone]',
  host: {
    '[class.drag-over]': 'entries() > 0',
    '(dragenter)': 'entries.set(entries() + 1)',
    '(dragleave)': 'entries.set(entries() - 1)',
    '(dragover)': '$event.preventDefault()',
    '(drop)': 'drop($event)',
  },
})
export class DropzoneDirective {
  readonly fileDropped = output<DragEvent>();
  /** The host and each element in it that the pointer is over: they are entered one after the other. */
  protected readonly entries = signal(0);

  protected drop(event: DragEvent): void {
    event.preventDefault();
    event.stopPropagation();
    this.entries.set(0);
    this.fileDropped.emit(event);
  }
}
