import { Component, inject, input } from '@angular/core';
import { PagedList } from '../../lists/paged-list';
import { PickList } from '../../lists/pick-list';
import { PageReply } from '../../models/server-reply';
import { ModalPage } from '../../navigation/modal-pages';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';

interface PeopleInfoRow {
  h_people_id: number | string;
  name: string;
}

/** What the person pickers close with. */
export type ChosenPerson =
  | { operation: 'cancel' }
  | { operation: 'select'; dis_h_people_id: string; dis_h_people_name: string };

/** The company's people, of whom the user chooses one; ends the modal page that shows it. */
@Component({
  selector: 'person-list',
  imports: [PickList],
  template: `
    <pick-list
      placeholder="姓名"
      emptyTap="tells-anyway"
      color="danger"
      following="加载中..."
      [title]="title()"
      [missing]="missing()"
      [list]="people"
      (confirm)="choose($event)"
      (leave)="modal.close({ operation: 'cancel' })"
    >
      <ng-template let-person>{{ person.name }}</ng-template>
    </pick-list>
  `,
})
export class PersonList {
  private readonly erp = inject(WorkflowProvider);
  readonly modal = inject<ModalPage<ChosenPerson>>(ModalPage);
  readonly title = input.required<string>();
  /** Shown when the user confirms without a choice. */
  readonly missing = input.required<string>();

  readonly people = new PagedList<PeopleInfoRow>(
    20,
    (query, name) =>
      this.erp.getCommonUrlInfo<PageReply<PeopleInfoRow>>('/api/v1/workflow/custom/peopleInfo', {
        ...query,
        name,
      }),
    '',
  );

  choose(person: PeopleInfoRow) {
    void this.modal.close({
      operation: 'select',
      dis_h_people_id: String(person.h_people_id),
      dis_h_people_name: person.name,
    });
  }
}
