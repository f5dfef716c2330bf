import { Component } from '@angular/core';
import { PersonList } from '../../../components/person-list/person-list';

/** Chooses to whom a flow is forwarded. */
@Component({
  selector: 'page-dispatch-select',
  imports: [PersonList],
  template: '<person-list title="转发人员" missing="请选择转发人员" />',
})
export class DispatchSelectPage {}
