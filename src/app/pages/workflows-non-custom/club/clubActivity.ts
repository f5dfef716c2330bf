/** What a club or a department does together. */
export const ACTIVITY_TYPES = [
  { value: '1', text: '部门活动' },
  { value: '2', text: '公司outing' },
];

/** The quarters whose budget bears the cost. */
export const QUARTERS = ['一', '二', '三', '四'].map((name, index) => ({
  value: String(index + 1),
  text: `第${name}季度`,
}));
