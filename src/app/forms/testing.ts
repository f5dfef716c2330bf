import { OnInit, Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Messages } from '../navigation/messages';
import { ModalPages } from '../navigation/modal-pages';
import { PageStack } from '../navigation/page-stack';
import { WorkflowProvider } from '../providers/workflow/workflow-provider';
import { FlowActions } from './flow-actions';
import { ListEditors } from './list-editors';

/**
 * A form's page for tests, without its screen: loaded with what the server shows, and with what the user is told.
 * Every modal page that it opens closes with the given result.
 */
export async function openForm<Page extends OnInit>(
  page: Type<Page>,
  info: object,
  closes?: unknown,
  inputs = {},
) {
  const said: string[] = [];
  const alert = ({ title }: { title: string }) => said.push(title);
  const getCommonUrlInfo = async (path: string) =>
    path.endsWith('/show') ? { instance: {}, ...info } : [];
  TestBed.configureTestingModule({
    providers: [
      FlowActions,
      ListEditors,
      { provide: Messages, useValue: { alert } },
      { provide: ModalPages, useValue: { open: async () => closes } },
      { provide: PageStack, useValue: { shows: () => true } },
      { provide: WorkflowProvider, useValue: { getCommonUrlInfo } },
    ],
  });
  const opened = Object.assign(
    TestBed.runInInjectionContext(() => new page()),
    inputs,
  );
  await opened.ngOnInit();
  return { page: opened, said };
}
