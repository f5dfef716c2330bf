import { Injectable, inject } from '@angular/core';
import { Code } from '../../models/codes';
import { DeliveryDocument } from '../../models/logistics/document';
import { ModalPages } from '../../navigation/modal-pages';
import { PageCall } from '../../navigation/page-registry';

export interface Company {
  ad_org_id: Code;
  name: string;
}

export interface Warehouse {
  m_warehouse_id: Code;
  name: string;
}

/** A customer or a carrier. */
export interface BusinessPartner {
  c_bpartner_id: Code;
  name: string;
}

export interface Receiver {
  ad_user_id: Code;
  lastname: string;
  firstname: string;
  jobcardno: string;
}

/** The lists from which logistics is filled in. Each gives the row that the user has chosen, or nothing. */
@Injectable({ providedIn: 'root' })
export class PickLists {
  private readonly modals = inject(ModalPages);

  /** A repair is handed over to it at once. */
  async company(docid: Code) {
    const result = await this.modals.open<{ selectCompanyInfo?: Company }>('DocCompanyPage', {
      docid,
    });
    return result?.selectCompanyInfo;
  }

  /** With "changeWarehouse" it is in charge of the document `info` from then on. */
  async warehouse(
    info: { ad_org_id: Code },
    action: 'select' | 'changeWarehouse' = 'select',
    more: { power?: string } = {},
  ) {
    const result = await this.modals.open<{ selectWarehouseInfo?: Warehouse }>('DocWarehousePage', {
      action,
      info,
      ...more,
    });
    return result?.selectWarehouseInfo;
  }

  document(type: Code) {
    return this.choose<DeliveryDocument>('DocumentListPage', { type });
  }

  customer() {
    return this.choose<BusinessPartner>('CustListPage', { flag: 0 });
  }

  carrier() {
    return this.choose<BusinessPartner>('CustListPage', { flag: 1 });
  }

  receiver() {
    return this.choose<Receiver>('UserListPage');
  }

  private async choose<Row>(...page: PageCall) {
    return (await this.modals.open<{ selectInfo?: Row }>(...page))?.selectInfo;
  }
}
