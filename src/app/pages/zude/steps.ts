/** The server joins the pieces of some texts by this. */
export const STEP_MARK = '$step';

export const stepsOf = (text?: string | number) => (text ? String(text).split(STEP_MARK) : []);
