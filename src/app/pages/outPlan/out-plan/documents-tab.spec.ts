import { TestBed } from '@angular/core/testing';
import { ModalPages } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { DocumentsTab } from './documents-tab';

it('keeps its chosen document while it is read again, also when another reading overtakes that', async () => {
  let documents = [1, 2];
  const getCommonUrlInfo = async () => ({
    documents: documents.map((id) => ({ n_document_id: id, ad_org_id: 10 * id })),
  });
  TestBed.configureTestingModule({
    providers: [
      DocumentsTab,
      { provide: ModalPages, useValue: {} },
      { provide: PageActions, useValue: {} },
      { provide: PageStack, useValue: {} },
      { provide: WorkflowProvider, useValue: { getCommonUrlInfo } },
    ],
  });
  const tab = TestBed.inject(DocumentsTab);
  await tab.renew();
  tab.choose(tab.list.rows[1]);

  void tab.renew();
  await tab.list.renew();
  expect(tab.chosen).toBe(tab.list.rows[1]);
  // Nothing of it awaits to be sent any more: its orders and slips are still looked for.
  documents = [1];
  await tab.renew();
  expect(tab.ofChosen).toEqual({ docid: 2, adOrgId: 20 });
});
