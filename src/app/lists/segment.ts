import { Directive, input } from '@angular/core';
import { defineCustomElement } from '@ionic/core/components/ion-segment.js';

defineCustomElement();

/** `<ion-segment>` without the framework's own wrapper, which brings the whole forms package to the start. */
@Directive({ selector: 'ion-segment', host: { '[attr.value]': 'value()' } })
export class Segment {
  readonly value = input.required<string>();
}
