import { Component, input, model, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { search } from 'ionicons/icons';

addIcons({ search });

/** The search text of a list: `<list-search [(text)]="list.filter" (send)="list.reload()" />`. */
@Component({
  selector: 'list-search',
  imports: [IonIcon],
  template: `
    <label>
      <ion-icon name="search" aria-hidden="true" />
      <input
        #field
        type="search"
        enterkeyhint="search"
        autocomplete="off"
        [attr.aria-label]="placeholder()"
        [placeholder]="placeholder()"
        [value]="text()"
        (input)="text.set(field.value)"
        (keyup.enter)="field.blur(); send.emit()"
      />
    </label>
    <!-- The field keeps the focus, and with it this button, until the tap has ended. -->
    <button
      type="button"
      (mousedown)="$event.preventDefault()"
      (click)="text.set(''); field.blur()"
    >
      取消
    </button>
  `,
  styleUrl: './list-search.scss',
})
export class ListSearch {
  readonly text = model('');
  readonly placeholder = input('搜索');
  readonly send = output();
}
