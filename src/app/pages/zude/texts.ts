/** Said when a request was not answered. What the user has typed is still there. */
export const TRY_AGAIN = '出现错误，请重试';
