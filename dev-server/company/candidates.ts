/** Somebody who is about to join. */
export interface Candidate {
  lastname: string;
  firstname: string;
  /** "0" a man, "1" a woman. */
  gender: string;
  birthday: string;
  account: string;
  identification_no: string;
  mobilephone: string;
}

const NAMES = [
  ['吴', '晓峰', '0', 'wuxiaofeng'],
  ['马', '莉', '1', 'mali'],
  ['程', '远', '0', 'chengyuan'],
  ['苏', '婉清', '1', 'suwanqing'],
  ['顾', '一鸣', '0', 'guyiming'],
  ['黎', '安', '1', 'lian'],
];

/** As many as are wanted, each with particulars of their own. */
export function candidate(index: number): Candidate {
  const [lastname, firstname, gender, account] = NAMES[index % NAMES.length];
  const round = Math.floor(index / NAMES.length);
  const year = 1990 + (index % 9);
  return {
    lastname,
    firstname,
    gender,
    birthday: `${year}-06-15`,
    account: `${account}${round || ''}`,
    identification_no: `310104${year}0615${3000 + index}`,
    mobilephone: `139${22000000 + index}`,
  };
}
