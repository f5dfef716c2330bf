import { isComposing } from '../models/typed';

/** Dialogs and modal pages of the framework. */
const LAYERS = ['Modal', 'Alert', 'ActionSheet'];

/**
 * Has screen readers find nothing below the uppermost dialog or modal page. The framework would do it for the pages
 * alone, and leave them hidden when two dialogs close at once. `changed` hears that one comes or goes, `settled` that
 * it has gone.
 */
export function hideCovered(changed: () => void, settled: () => void) {
  const open = new Set<Element>();
  const hide = () => {
    const layers = [...document.querySelectorAll('ion-app > page-stack'), ...open];
    layers.forEach((layer, at) => {
      layer.setAttribute('aria-hidden', String(at < layers.length - 1));
    });
    changed();
  };
  for (const layer of LAYERS) {
    document.addEventListener(`ion${layer}WillPresent`, ({ target }) => {
      open.add(target as Element);
      hide();
    });
    document.addEventListener(`ion${layer}WillDismiss`, ({ target }) => {
      open.delete(target as Element);
      hide();
    });
    document.addEventListener(`ion${layer}DidDismiss`, settled);
  }
}

/**
 * A menu over its page has the keyboard for itself: its `role="dialog"` gets the focus, and Escape leaves it. Gives
 * what hands the focus back.
 */
export function holdFocus(menu: HTMLElement, leave: () => void) {
  const { activeElement } = document;
  const opener = (activeElement?.shadowRoot?.activeElement ?? activeElement) as HTMLElement | null;
  const covered: HTMLElement[] = [];
  for (let at = menu; at.parentElement && !at.matches('.ion-page'); at = at.parentElement) {
    const beside = [...at.parentElement.children] as HTMLElement[];
    covered.push(...beside.filter((each) => each !== at && !each.inert));
  }
  for (const each of covered) each.inert = true;
  // Once it is drawn.
  setTimeout(() => menu.querySelector<HTMLElement>('[role=dialog]')?.focus());
  const escape = (event: KeyboardEvent) => {
    if (event.key === 'Escape' && !isComposing(event)) leave();
  };
  menu.addEventListener('keydown', escape);
  return () => {
    menu.removeEventListener('keydown', escape);
    for (const each of covered) each.inert = false;
    // Not where the user has gone on elsewhere, nor to a field, which would bring up the phone's keyboard.
    const returns = menu.contains(document.activeElement) && !opener?.matches('input, textarea');
    if (returns) opener?.focus();
  };
}
