import { readable } from '../navigation/messages';

/** The options of a choice. A list that does not come leaves the choice empty and the form usable. */
export async function optionList<Option>(request: Promise<Option[]>): Promise<Option[]> {
  try {
    const list = await request;
    // A refusal comes in the list's place.
    return Array.isArray(list) ? list : [];
  } catch (failure) {
    console.warn('options', readable(failure));
    return [];
  }
}
