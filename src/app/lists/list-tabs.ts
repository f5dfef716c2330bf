import { Component, input, model } from '@angular/core';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { ShownList } from './paged-rows';
import { Segment } from './segment';

/** One of several lists on a page. */
export interface ListTab<List = ShownList<never>> {
  value: string;
  title: string;
  list: List;
  /** How many rows it has, also before it was asked for them; nothing while that is not known. */
  total?: () => unknown;
}

/**
 * The titles of several lists of which one shows; the others keep their rows and what was searched:
 * `<ion-toolbar><list-tabs [tabs]="tabs" [(tab)]="tab" /></ion-toolbar>`. A chosen list is asked for its first page.
 */
@Component({
  selector: 'list-tabs',
  imports: [IonLabel, IonSegmentButton, Segment],
  template: `
    <ion-segment [value]="tab()" (ionChange)="choose($any($event.detail.value))">
      @for (each of tabs(); track each.value) {
        @let total = each.total?.() ?? '';
        <ion-segment-button [value]="each.value">
          <ion-label> {{ each.title }}{{ total === '' ? '' : '(' + total + ')' }} </ion-label>
        </ion-segment-button>
      }
    </ion-segment>
  `,
  styles: `
    :host {
      display: block;
      width: 100%;
    }

    /* As far in as the search field below. */
    @media (min-width: 360px) {
      :host {
        padding-inline: 12px;
      }
    }

    ion-segment-button {
      min-width: 0;
      --padding-start: 2px;
      --padding-end: 2px;
    }

    ion-label {
      font-size: 13px;
      line-height: 1.2;
      white-space: normal;
    }
  `,
})
export class ListTabs {
  readonly tabs = input.required<ListTab<Pick<ShownList<never>, 'reload'>>[]>();
  readonly tab = model.required<string>();

  choose(value: string) {
    if (value === this.tab()) return;
    this.tab.set(value);
    void this.tabs()
      .find((each) => each.value === value)
      ?.list.reload();
  }
}
