import { Messages } from '../navigation/messages';

/** Asks whoever leaves a changed line. True when the changes may go. */
export async function mayDiscard(messages: Messages) {
  let discard = false;
  const alert = await messages.alert(
    { title: '提示', message: '当前信息未保存,是否放弃修改?' },
    { buttons: [{ text: '放弃', handler: () => void (discard = true) }, { text: '继续' }] },
  );
  await alert.onDidDismiss();
  return discard;
}
