import { Component, input, model, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { closeCircle, search } from 'ionicons/icons';
import { Written } from '../directives/written';
import { isComposing } from '../models/typed';

addIcons({ 'close-circle': closeCircle, search });

/**
 * What 取消 does beside the text: `all` empties it and shows all rows again, `clear` only empties it, for lists
 * that answer nothing but a search, and `keep` leaves it.
 */
export type SearchCancel = 'all' | 'clear' | 'keep';

/** The search text of a list: `<list-search [(text)]="list.filter" (send)="list.reload()" />`. */
@Component({
  selector: 'list-search',
  imports: [IonIcon, Written],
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
        [written]="text()"
        (input)="text.set(field.value)"
        (keydown.enter)="enter($any($event))"
      />
      @if (text()) {
        <button
          type="button"
          class="clear"
          aria-label="清空"
          (mousedown)="$event.preventDefault()"
          (click)="field.focus(); empty()"
        >
          <ion-icon name="close-circle" />
        </button>
      }
    </label>
    <!-- The field keeps the focus, and with it this button, until the tap has ended. -->
    <button
      type="button"
      class="cancel"
      (mousedown)="$event.preventDefault()"
      (click)="field.blur(); cancelled()"
    >
      取消
    </button>
  `,
  styleUrl: './list-search.scss',
})
export class ListSearch {
  readonly text = model('');
  readonly placeholder = input('搜索');
  readonly cancel = input<SearchCancel>('all');
  readonly send = output();

  enter(key: KeyboardEvent) {
    if (isComposing(key)) return;
    (key.target as HTMLInputElement).blur();
    this.send.emit();
  }

  cancelled() {
    if (this.cancel() !== 'keep') this.empty();
  }

  empty() {
    this.text.set('');
    if (this.cancel() === 'all') this.send.emit();
  }
}
