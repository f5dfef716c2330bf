import { Component, input, model, output } from '@angular/core';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';

/** The search text of a list: `<list-search [(text)]="list.filter" (send)="list.reload()" />`. */
@Component({
  selector: 'list-search',
  imports: [IonSearchbar],
  template: `
    <ion-searchbar
      [value]="text()"
      [placeholder]="placeholder()"
      showCancelButton="focus"
      cancelButtonText="取消"
      enterkeyhint="search"
      (ionInput)="text.set($event.detail.value ?? '')"
      (ionClear)="text.set('')"
      (keyup.enter)="enter()"
    />
  `,
})
export class ListSearch {
  readonly text = model('');
  readonly placeholder = input('搜索');
  readonly send = output();

  /** The phone's keyboard has done its work and closes. */
  enter() {
    (document.activeElement as HTMLElement | null)?.blur();
    this.send.emit();
  }
}
