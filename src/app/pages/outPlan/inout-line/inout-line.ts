import { Component, OnInit, inject } from '@angular/core';
import { FlowGroup } from '../../../forms/flow-group';
import { Answer } from '../../../lists/answer';
import { AnswerState } from '../../../lists/answer-state';
import { RecordLines, RecordText } from '../../../lists/record-lines';
import { TreeNode, decorate } from '../../../lists/tree';
import { CodeName } from '../../../models/logistics/codes';
import { InOut, Shipment, ShipmentLine } from '../../../models/logistics/slip';
import { ServerReply, rowsIn } from '../../../models/server-reply';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { LineTree } from '../line-tree';
import { inoutLineInfo, linesOfSlip, orderLines2 } from '../slip-lines';

const API_shipmentlist = '/api/v1/delivery/shipmentlist';
const API_getlines2 = '/api/v1/delivery/getlines2';

interface ShownShipment extends Shipment {
  /** It is unfolded. */
  isShow: boolean;
  lines2: Answer<TreeNode<ShipmentLine>[]>;
}

const SHIPMENT: RecordText<Shipment>[][] = [
  [
    ['对应单号', 'documentno', 'red'],
    ['对应库房:', 'm_warehouse_name'],
  ],
  [
    ['客户：', 'datastring10'],
    ['快递单号：', 'trackingNo'],
  ],
  [
    ['物流公司：', 'shippername'],
    ['发货日期:', 'dateshipping'],
  ],
  [['备注:', 'description']],
];

/** The lines of an outbound slip and the parcels that left with them, to look at. */
@Component({
  selector: 'page-inout-line',
  imports: [AnswerState, FlowGroup, LineTree, PAGE_PARTS, RecordLines],
  templateUrl: './inout-line.html',
  styleUrl: './inout-line.scss',
})
export class InoutLinePage implements OnInit {
  private readonly erp = inject(WorkflowProvider);

  info!: InOut;
  /** The names of the lines' states. */
  deliveryStatusArray: CodeName[] = [];

  readonly inoutLineInfo = inoutLineInfo;
  readonly orderLines2 = orderLines2;
  readonly texts = SHIPMENT;

  readonly inoutLines = new Answer(() =>
    linesOfSlip(this.erp, this.info.nInoutId, inoutLineInfo, this.deliveryStatusArray),
  );
  readonly shipments = new Answer(async () => {
    const reply = await this.erp.getCommonUrlInfo<ServerReply & { list?: Shipment[] }>(
      API_shipmentlist,
      { id: this.info.nInoutId },
    );
    return rowsIn(reply, 'list').map((shipment): ShownShipment => {
      const lines2 = new Answer(() => this.linesOf(shipment));
      return Object.assign(shipment, { isShow: false, lines2 });
    });
  });

  ngOnInit() {
    void this.inoutLines.ask();
    void this.shipments.ask();
  }

  /** A mouse that has just marked a text clicks, too. */
  marksText() {
    return getSelection()?.type === 'Range';
  }

  /** What has come stays; a parcel that seemed to be empty is asked again. */
  plusAndMinus(shipment: ShownShipment) {
    shipment.isShow = !shipment.isShow;
    if (shipment.isShow && !shipment.lines2.value?.length) void shipment.lines2.ask();
  }

  private async linesOf({ nInoutId: id }: Shipment) {
    const reply = await this.erp.getCommonUrlInfo<ServerReply & { list?: ShipmentLine[] }>(
      API_getlines2,
      { id },
    );
    return decorate(rowsIn(reply, 'list'), orderLines2, undefined, 34);
  }
}
