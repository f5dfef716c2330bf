import { Component, input, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronForward } from 'ionicons/icons';

addIcons({ 'chevron-forward': chevronForward });

/** A group whose content unfolds below its coloured header. */
@Component({
  selector: 'accordion-list',
  imports: [IonIcon],
  template: `
    <button
      type="button"
      [style.background]="headerColor()"
      [attr.aria-expanded]="!!expanded()"
      (click)="toggleAccordion()"
    >
      <ion-icon name="chevron-forward" [class.open]="expanded()" />{{ title() }}
    </button>
    <div class="fold" [class.open]="expanded()" [inert]="!expanded()">
      <section [style.background]="contentColor()"><ng-content /></section>
    </div>
  `,
  styleUrl: './accordion-list.scss',
})
export class AccordionListComponent {
  readonly title = input('');
  readonly headerColor = input('#F53D3D');
  readonly contentColor = input('#F9F9F9');
  readonly expanded = model<boolean>();

  toggleAccordion() {
    this.expanded.set(!this.expanded());
  }
}
