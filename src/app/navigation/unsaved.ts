import type { Messages } from './messages';

/** Asks whoever leaves with changes that nobody has saved. True when they may go. */
export async function mayDiscard(messages: Messages) {
  let discard = false;
  const alert = await messages.alert(
    { title: '提示', message: '当前信息未保存,是否放弃修改?' },
    { buttons: [{ text: '放弃', handler: () => void (discard = true) }, { text: '继续' }] },
  );
  await alert.onDidDismiss();
  return discard;
}
