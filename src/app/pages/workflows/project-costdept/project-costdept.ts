/*
 * Puts the form's budget lines into a list editor and prepares what it needs: a line to start from
 * and two lists to choose from. ngOnInit does so before the first drawing, working directly on the
 * form's record. The choice lists serve twice, as inputs of the line editor and to turn a line's
 * codes into names here.
 */
import { Component, OnInit, inject } from '@angular/core';
import { ListEditor } from '../../../forms/list-editor';
import { ProjectRecord } from '../../../forms/project/project-record';
import { Answer, ListAnswer } from '../../../lists/answer';
import { Code, nameOf } from '../../../models/codes';
import { firstOfEach, linesOf } from '../../../models/lines';
import { shownDate } from '../../../models/local-time';
import { MoneyPipe } from '../../../pipes/money';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { CostLine } from './cost-line';

const API_COST_TYPES = '/api/v1/workflow/contract/cost_descriptionOptions';

/** What the business divisions plan to spend on a project. */
@Component({
  selector: 'page-project-costdept',
  imports: [ListEditor, MoneyPipe],
  template: `
    <list-editor
      title="事业部成本预算(事业部填写)"
      section="事业部预算"
      editor="projectCostdeptdetailPage"
      member="contractCostDeptList"
      canEdit
      [record]="forms"
      [fresh]="fresh"
      [inputs]="choices"
      [handBack]="forms"
    >
      <ng-template let-line>
        <h3>服务项目:{{ service(line) }}</h3>
        <p>时间：{{ day(line.cost_time) }}</p>
        <p>成本类型：{{ costType(line) }}</p>
        <p>支付条件:{{ line.pay_terms }}</p>
        <p>供应商/描述:{{ line.context }}</p>
        <strong end>{{ line.money | money }}</strong>
      </ng-template>
    </list-editor>
  `,
})
export class projectCostdeptPage implements OnInit {
  private readonly erp = inject(WorkflowProvider);

  /** The form's own record: what changes here has changed there. */
  forms!: ProjectRecord & { ad_client_id?: Code; ad_org_id?: Code };
  fresh!: CostLine;
  /** What the editor of a line lets the user choose from. */
  choices: { service_category_type: object[]; cost_descriptionOptions: Answer<object[]> } = {
    service_category_type: [],
    cost_descriptionOptions: new ListAnswer(() => this.erp.getCommonUrlInfo(API_COST_TYPES)),
  };
  readonly day = shownDate;

  ngOnInit() {
    const { forms } = this;
    // Written back to the record, since the list editor is given the record and the member's name,
    // not the array itself.
    forms.contractCostDeptList = linesOf(forms.contractCostDeptList);
    // A project may have several services of one kind.
    this.choices.service_category_type = firstOfEach(
      linesOf(forms.wFormLocationcodeList),
      ({ service_category }) => service_category,
    );
    // Built here and not as a field's initial value, because the ids come from `forms`, which is
    // not yet set at construction. A new line starts active, with cost type 1 and an empty id of
    // its own.
    this.fresh = {
      w_form_contract_cost_id: '',
      w_rorm_contract_id: forms.w_form_contract_id,
      ad_client_id: forms.ad_client_id,
      ad_org_id: forms.ad_org_id,
      isactive: 'Y',
      cost_type: 1,
    };
    // Not awaited: the page is drawn meanwhile, and `costType` works with whatever the answer
    // holds.
    void this.choices.cost_descriptionOptions.ask();
  }

  /**
   * Looks the code up among the project's services, of which one of each kind is enough to find
   * the name.
   */
  service({ service_category }: CostLine) {
    const { service_category_type } = this.choices;
    return nameOf(
      service_category,
      service_category_type,
      'service_category',
      'service_category_name',
    );
  }

  costType({ cost_description }: CostLine) {
    return nameOf(cost_description, this.choices.cost_descriptionOptions.value, 'value', 'name');
  }
}
