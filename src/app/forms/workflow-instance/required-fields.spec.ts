import { TestBed } from '@angular/core/testing';
import { WorkFlowField } from '../../models/workflow';
import { PageStack } from '../../navigation/page-stack';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { DatePicker } from '../date-picker';
import { FREE, RowsAround } from '../field-row';
import { FlowActions } from '../flow-actions';
import { FORM_COMPONENTS } from './form-components';

/** A switch always says something. */
const STARRED = ':not(flow-toggle) > flow-row > .label.required';

it.each(Object.keys(FORM_COMPONENTS))('%s checks whatever has a red star', async (name) => {
  const none = async () => [];
  const erp = {
    getCommonUrlInfo: none,
    getDeptExpenseTypes: none,
    getDeptOrgs: none,
    getDeptPayTypes: none,
    getDeptPayWays: none,
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: DatePicker, useValue: {} },
      { provide: FlowActions, useValue: {} },
      { provide: PageStack, useValue: {} },
      { provide: RowsAround, useValue: { rightOf: () => FREE } },
      { provide: WorkflowProvider, useValue: erp },
    ],
  });
  const screen = TestBed.createComponent(await FORM_COMPONENTS[name]());
  const form = screen.componentInstance;
  const field: WorkFlowField = { label: '事由', componenttype: 'text', display: true, value: '' };
  // Of a division's payment, this line asks for a cost type.
  const forms = { forms: [field], wFormDeptPayDeList: [{ paytype: 1 }] };
  form.setMeta({ instance: {}, forms });
  form.setFlowOptions(erp as unknown as WorkflowProvider);
  const captions = (labels: string) => {
    screen.detectChanges();
    const found = (screen.nativeElement as HTMLElement).querySelectorAll(labels);
    return Array.from(found, ({ textContent }) => textContent);
  };
  const starred = captions(STARRED);
  expect(form.validMeta()).toBe(!starred.length);
  expect(captions('.error > .label.required')).toEqual(starred);
});
