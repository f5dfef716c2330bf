import { Component, DestroyRef, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { PickList } from '../../../../lists/pick-list';
import { SearchList } from '../../../../lists/search-list';
import { Code, same } from '../../../../models/codes';
import { ServerReply, came, ok } from '../../../../models/server-reply';
import { ZudeEventRow } from '../../../../models/service/event';
import { PageActions, TRY_AGAIN } from '../../../../navigation/page-actions';
import { PageStack } from '../../../../navigation/page-stack';
import { ZudeProvider } from '../../../../providers/zude/zude-provider';
import { ZudeAssetRow, refusalOf } from './event-rules';

const API_getDeviceList = '/api/v1/event/findasset';
const API_isInWorkTime = '/api/v1/call/isInWorkTime';
const API_checkSN = '/api/v1/event/checkSN';

/** Service levels that end with the working day. */
const DAYTIME_LEVELS = ['5*9NBD', '5*11NBD'];

interface DeviceReply extends ServerReply {
  error?: string;
  assetList?: ZudeAssetRow[];
  totalCount?: Code;
}

/** Finds a device by its serial number and decides whether a fault event may be opened on it. */
@Component({
  selector: 'page-project-device-list',
  imports: [PickList],
  providers: [PageActions],
  template: `
    <pick-list
      waits
      title="项目设备"
      label="开单"
      placeholder="请输入完整的sn号"
      cancel="keep"
      missing="请选择一个设备再开单"
      [empty]="NOT_FOUND"
      [list]="list"
      (confirm)="newEvent($event)"
      (leave)="stack.pop()"
    >
      <ng-template let-row>
        <span [class.uncovered]="row.baonei === '保外'">
          <strong>{{ row.project_num }}</strong>(客户名称:{{ row.custname }})(model:{{
            row.model
          }})(SN:{{ row.sn }})(厂商:{{ row.make }})({{ row.baonei }})
        </span>
        <small>服务开始时间：{{ row.ser_start_date }} 服务结束时间：{{ row.ser_end_date }}</small>
      </ng-template>
    </pick-list>
  `,
  // The rows are the list's.
  encapsulation: ViewEncapsulation.None,
  styles: `
    page-project-device-list {
      [role='radio'] strong {
        color: var(--ion-color-danger);
      }

      [role='radio']:has(.uncovered) {
        background: #ebedf1;
      }
    }
  `,
})
export class ProjectDeviceListPage implements OnInit {
  private readonly zude = inject(ZudeProvider);
  private readonly page = inject(PageActions);
  private readonly life = inject(DestroyRef);
  readonly stack = inject(PageStack);

  /** Searched at once when it is given. */
  sn = '';

  readonly NOT_FOUND = '未查询到结果,请核实SN号是否正确,\n如正确,请联系区域主管进一步核实';
  readonly list = new SearchList<ZudeAssetRow>(
    async (page, sn) => {
      const query = { sn, model: '', cust: '', loc: '', ...page };
      const reply = came(await this.zude.getCommonUrlInfo<DeviceReply>(API_getDeviceList, query));
      return { ...reply, rows: reply.assetList };
    },
    '请输入完整的sn号后查询',
    (text) => this.page.toast(text),
  );

  ngOnInit() {
    this.list.filter = this.sn;
    if (this.sn) void this.list.reload();
  }

  async newEvent(device: ZudeAssetRow) {
    const refusal = refusalOf(device);
    if (refusal) this.page.toast(refusal);
    else {
      await this.page.once(
        () => this.checkAndOpen(device),
        () => this.page.toast(TRY_AGAIN),
      );
    }
  }

  private async checkAndOpen(device: ZudeAssetRow) {
    await this.warnAtNight(device);
    const { id: assetid, n_locationcode_id: locid } = device;
    const open = await this.zude.getCommonUrlInfo<ServerReply & ZudeEventRow>(API_checkSN, {
      assetid,
    });
    if (!open) throw new Error('没有数据');
    if (ok(open)) {
      this.page.alert(
        '该设备有处理中的事件单，请联系800处理。',
        [
          ['Call号:', open.zude_tkt_event_id],
          ['事件单状态:', open.event_status],
          ['开单时间:', open.event_open_time],
          ['故障描述:', open.event_desc],
        ]
          .map(([label, text]) => `${label}${text ?? ''}`)
          .join('\n'),
      );
    } else if (!this.life.destroyed) await this.stack.push('NewEventPage', { locid, assetid });
  }

  /** An event can be opened all the same, also when there is no answer. */
  private async warnAtNight({ service_level }: ZudeAssetRow) {
    if (!service_level || !DAYTIME_LEVELS.includes(service_level)) return;
    try {
      const query = { tem_v: service_level };
      const atWork = await this.zude.getCommonUrlInfo<Code>(API_isInWorkTime, query);
      if (same(atWork, 0)) {
        this.page.toast(`该设备服务级别为${service_level}并且现在为非工作时段,请关注`);
      }
    } catch (failure) {
      console.warn('working time', failure);
    }
  }
}
