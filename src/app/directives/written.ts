import { Directive, ElementRef, OnChanges, inject, input } from '@angular/core';

/** A field's text. iPhones before iOS 16 put the caret at the end when the same text is written once more. */
@Directive({ selector: 'input[written]' })
export class Written implements OnChanges {
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  readonly written = input.required<string>();

  ngOnChanges() {
    if (this.field.value !== this.written()) this.field.value = this.written();
  }
}
