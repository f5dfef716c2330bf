/** Before a dialog that speaks of it: the user may have left this part of the page some screens ago. */
export function bringIntoSight(part?: Element | null, block: ScrollLogicalPosition = 'center') {
  if (!part) return;
  // The dialog would give the focus back to a field in use, and the browser would scroll there.
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  part.scrollIntoView({ block });
}
