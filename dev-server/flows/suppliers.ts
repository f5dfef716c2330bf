/** Who the company buys from, with the account that payments go to. */
export interface Supplier {
  id: string;
  name: string;
  bank: string;
  account: string;
}

const KINDS = ['网络工程有限公司', '机电安装有限公司', '电子科技有限公司', '软件技术有限公司'];

export const SUPPLIERS: Supplier[] = ['上海', '北京', '南京', '杭州', '苏州', '无锡'].flatMap(
  (city, row) =>
    ['启衡', '朗禾', '正铭', '云岑'].map((name, column) => {
      // Four names a city give ids from 7001 to 7024 without gaps. Row 1, column 2 gets 7007, and
      // 7007 % 3 = 2 picks the third bank. Account numbers derive from the id too, so they stay
      // the same on each start.
      const id = 7001 + row * 4 + column;
      return {
        id: String(id),
        name: `${city}${name}${KINDS[(row + column) % KINDS.length]}`,
        bank: `${['工商银行', '建设银行', '招商银行'][id % 3]}${city}${['高新', '城东', '滨江', '中山路'][column]}支行`,
        account: `62${id}${String(id * 7919 + 100000000).padStart(12, '0')}`,
      };
    }),
);
