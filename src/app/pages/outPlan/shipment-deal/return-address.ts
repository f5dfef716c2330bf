import { Code } from '../../../models/codes';
import { ServerReply, rowsIn } from '../../../models/server-reply';
import { PageActions } from '../../../navigation/page-actions';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

const API_getReturnAddrList = '/api/v1/delivery/getReturnAddrList';

interface ReturnAddress {
  id: Code;
  name: string;
}

/**
 * Lets the user choose where a customer sends back what was exchanged. Everything that the app knows of return
 * addresses stands here: a server that keeps them elsewhere needs no other change.
 */
export async function chooseReturnAddress(
  erp: WorkflowProvider,
  actions: PageActions,
): Promise<ReturnAddress | undefined> {
  const addresses = await actions.once(
    async () =>
      rowsIn(
        await erp.getCommonUrlInfo<ServerReply & { list?: ReturnAddress[] }>(API_getReturnAddrList),
        'list',
      ),
    (why) => actions.toast(why),
  );
  if (!addresses) return undefined;
  if (!addresses.length) {
    actions.toast('没有可选的退货地址');
    return undefined;
  }
  const options = addresses.map(({ id: value, name }) => ({ value, name }));
  const chosen = await actions.pick('退货地址', options, '请选择一条记录');
  return addresses.find(({ id }) => String(id) === chosen);
}
