/*
 * Shows the shared person list under the given title, or under a default one while it is empty.
 */
import { Component } from '@angular/core';
import { PersonList } from '../../../components/person-list/person-list';

/** Chooses a person for a form. */
@Component({
  selector: 'page-person-select',
  imports: [PersonList],
  template: `<person-list missing="请选择人员" [title]="title || '选择人员'" />`,
})
export class PersonSelectPage {
  title = '';
}
