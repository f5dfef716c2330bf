import { createAnimation, type AnimationBuilder } from '@ionic/core/components';

/** What a stack says of a change of pages; the framework has no type for it. */
interface Change {
  enteringEl: HTMLElement;
  leavingEl: HTMLElement;
  direction?: 'forward' | 'back';
}

/**
 * Pages slide over each other as a whole. The framework's own animation moves only those parts that stand directly
 * in a page, and leaves the others where they are.
 */
export const pageSlide: AnimationBuilder = (_stack, change: Change) => {
  const [start, end] = change.direction === 'back' ? ['-25%', '100%'] : ['100%', '-25%'];
  const move = (page: HTMLElement, from: string, to: string) =>
    createAnimation()
      .addElement(page)
      .fromTo('transform', `translateX(${from})`, `translateX(${to})`)
      .afterClearStyles(['transform']);
  return createAnimation()
    .addElement(change.enteringEl)
    .beforeRemoveClass('ion-page-invisible')
    .duration(320)
    .easing('cubic-bezier(0.32, 0.72, 0, 1)')
    .fill('both')
    .addAnimation([move(change.enteringEl, start, '0'), move(change.leavingEl, '0', end)]);
};
