import { readable } from '../navigation/messages';

/** The options of a choice. A list that does not come leaves the choice empty and the form usable. */
export async function optionList<Option>(request: Promise<Option[]>): Promise<Option[]> {
  try {
    return (await request) ?? [];
  } catch (failure) {
    console.warn('options', readable(failure));
    return [];
  }
}
