import { Component, ElementRef, booleanAttribute, inject, input, output } from '@angular/core';
import { Messages } from '../navigation/messages';
import { PAGE_PARTS } from '../navigation/page-parts';
import { PageStack } from '../navigation/page-stack';
import { FREE, RowsAround, SHOWN, misreadIn } from './field-row';

/**
 * The page around the rows of a line's editor; while nothing may be changed, it locks them. A button beside 保存
 * comes as `<ion-button beside>`.
 */
@Component({
  selector: 'line-frame',
  imports: [PAGE_PARTS],
  template: `
    <ion-header>
      <ion-toolbar>
        @if (pushed) {
          <back-arrow slot="start" />
        } @else {
          <leave-arrow slot="start" (leave)="leave.emit()" />
        }
        <ion-title>{{ title() }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <div class="rows"><ng-content /></div>
    </ion-content>
    @if (editable()) {
      <ion-footer>
        <div class="foot">
          <ng-content select="[beside]" />
          <ion-button (click)="tap()">保存</ion-button>
        </div>
      </ion-footer>
    }
  `,
  styles: `
    ion-title {
      padding-inline: 52px;
    }

    .rows {
      background: var(--ion-background-color);
    }
  `,
  providers: [{ provide: RowsAround, useExisting: LineFrame }],
  host: { class: 'ion-page' },
})
export class LineFrame implements RowsAround {
  private readonly messages = inject(Messages);
  private readonly element = inject<ElementRef<Element>>(ElementRef).nativeElement;
  readonly title = input.required<string>();
  readonly editable = input(false, { transform: booleanAttribute });
  readonly save = output();
  /** The back arrow of a modal page; a pushed one is left by its stack. */
  readonly leave = output();
  readonly pushed = !!inject(PageStack, { optional: true });

  tap() {
    const misread = misreadIn(this.element);
    if (misread) void this.messages.alert({ title: misread });
    else this.save.emit();
  }

  rightOf() {
    return this.editable() ? FREE : SHOWN;
  }
}
