import { Component, input } from '@angular/core';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BackArrow } from './back-arrow';

/**
 * The top of a page: `<title-bar [title]="title" />`. Buttons with `slot="end"` stand beside the title, further
 * toolbars below it. A page that ends in its own way brings its `<leave-arrow slot="start" />`.
 */
@Component({
  selector: 'title-bar',
  imports: [BackArrow, IonHeader, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <ng-content select="[slot=start]"><back-arrow slot="start" /></ng-content>
        <ion-title [class.long]="title().length > 8" [class.longer]="title().length > 17"
          ><span>{{ title() }}</span></ion-title
        >
        <ng-content select="[slot=end]" />
      </ion-toolbar>
      <ng-content />
    </ion-header>
  `,
  styles: ':host { display: contents }',
})
export class TitleBar {
  readonly title = input.required<string>();
}
