import { Component, inject, input, model, output } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { Overlays } from '../../navigation/overlays';

export interface ShownFeedback {
  id: string;
  /** Who has written it, and when. */
  heading: string;
  text: string;
}

/**
 * What people say of a project, sliding up over its list, with a place to add to it:
 * `<feedback-panel action="删除" [title]="project.num" [entries]="entries" [(text)]="text" [(open)]="open" (send)="add()" />`.
 */
@Component({
  selector: 'feedback-panel',
  imports: [FormsModule, IonButton],
  template: `
    @if (open()) {
      <div class="shade" (click)="open.set(false)"></div>
      <section role="dialog" tabindex="-1" [attr.aria-label]="title()">
        <h2>{{ title() }}反馈列表</h2>
        <div class="entries">
          @for (entry of entries(); track entry.id) {
            <article>
              <small>{{ entry.heading }}</small>
              <p>{{ entry.text }}</p>
              <button type="button" (click)="act.emit(entry)">{{ action() }}</button>
            </article>
          } @empty {
            <p class="none">还没有反馈</p>
          }
        </div>
        <textarea
          rows="3"
          aria-label="反馈信息"
          placeholder="请输入你的反馈信息"
          [ngModel]="text()"
          (ngModelChange)="text.set($event)"
        ></textarea>
        <footer>
          <ion-button fill="outline" (click)="open.set(false)">关闭</ion-button>
          <ion-button (click)="send.emit()">{{ save() }}</ion-button>
        </footer>
      </section>
    }
  `,
  styles: `
    .shade {
      position: absolute;
      inset: 0;
      z-index: 11;
      background: rgb(0 0 0 / 35%);
    }

    section {
      position: absolute;
      inset: auto 0 0;
      z-index: 12;
      display: flex;
      flex-direction: column;
      max-height: 75%;
      padding: 16px 16px calc(8px + var(--ion-safe-area-bottom, 0px));
      border-radius: 16px 16px 0 0;
      background: var(--ion-background-color);
      outline: 0;
    }

    h2 {
      margin: 0 0 8px;
      font-size: 17px;
      font-weight: 600;
    }

    .entries {
      flex: 1;
      min-height: 0;
      overflow-y: auto;
    }

    article {
      display: grid;
      grid-template-columns: 1fr auto;
      align-items: center;
      column-gap: 8px;
      padding: 4px 0;
      border-top: 1px solid var(--line);
    }

    small {
      color: var(--quiet-text);
    }

    p {
      grid-row: 2;
      margin: 2px 0 6px;
      white-space: pre-line;
      overflow-wrap: anywhere;
    }

    .none {
      padding: 16px 0;
      text-align: center;
      color: var(--quiet-text);
    }

    article button {
      grid-row: 1 / 3;
      grid-column: 2;
      min-width: 44px;
      min-height: 44px;
      border: 0;
      background: none;
      font: inherit;
      color: var(--ion-color-primary);
    }

    textarea {
      margin: 8px 0;
      padding: 8px;
      border: 1px solid var(--line);
      border-radius: 8px;
      background: none;
      font: inherit;
      color: inherit;
    }

    footer {
      display: flex;
      gap: 12px;
    }

    ion-button {
      flex: 1;
      min-height: 44px;
      margin: 0;
    }
  `,
})
export class FeedbackPanel {
  readonly title = input.required<string>();
  readonly entries = input.required<ShownFeedback[]>();
  /** What can be done with an entry. */
  readonly action = input.required<string>();
  readonly save = input('反馈');
  readonly text = model('');
  readonly open = model(false);
  readonly act = output<ShownFeedback>();
  readonly send = output();

  constructor() {
    inject(Overlays).follow(this.open);
  }
}
