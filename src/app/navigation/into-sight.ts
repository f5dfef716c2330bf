/** Before a dialog that speaks of it: the user may have left this part of the page some screens ago. */
export function bringIntoSight(part?: Element | null, block: ScrollLogicalPosition = 'center') {
  if (!part) return;
  // The dialog would give the focus back to a field in use, and the browser would scroll there.
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  part.scrollIntoView({ block });
}

/** The row of a page that a complaint names: of 开户行 and 开户行账号, the longer caption that it holds. */
export function showRowNamedIn(complaint: string, page?: Element) {
  const nameOf = ({ textContent }: Element) => textContent!.replace(/[:：]$/, '');
  const [named] = [...(page?.querySelectorAll('flow-row .label') ?? [])]
    // A caption without words, as of numbered steps, may stand in any text.
    .filter((caption) => /\D/.test(nameOf(caption)) && complaint.includes(nameOf(caption)))
    .sort((one, other) => nameOf(other).length - nameOf(one).length);
  bringIntoSight(named);
}
