/** What the personnel department keeps of somebody who has left. */
export interface FormerEmployee {
  h_people_id: number;
  employeeno: string;
  lastname: string;
  firstname: string;
  gender: 'M' | 'F';
  birthday: string;
  identification_no: string;
  /** The address of the home, by its id; none where it is not among those to choose from. */
  home?: number;
  mobilephone: string;
  mobilephone2: string;
  homephone: string;
  joindate: string;
  /** Empty in a file that was never closed. */
  departure: string;
}

export const formerEmployee = (
  h_people_id: number,
  name: [lastname: string, firstname: string],
  identification_no: string,
  more: Partial<FormerEmployee> = {},
): FormerEmployee => ({
  h_people_id,
  employeeno: `ZY${h_people_id}`,
  lastname: name[0],
  firstname: name[1],
  gender: Number(identification_no[16]) % 2 ? 'M' : 'F',
  birthday: identification_no.replace(/^.{6}(....)(..)(..).*/, '$1-$2-$3 00:00:00'),
  identification_no,
  home: 8000 + (h_people_id % 20) + 1,
  mobilephone: `13700000${h_people_id}`,
  mobilephone2: '',
  homephone: `021-6200${h_people_id}`,
  joindate: '2012-07-02 00:00:00',
  departure: '2019-03-29 00:00:00',
  ...more,
});

export const seedFormerEmployees = (): FormerEmployee[] => [
  formerEmployee(901, ['潘', '晓雨'], '310104198804120021'),
  formerEmployee(902, ['秦', '川'], '310104198502170013', { departure: '2020-11-30 00:00:00' }),
  // One number, two people: a mistake of earlier years.
  formerEmployee(903, ['鲁', '明'], '310104197909090017'),
  formerEmployee(904, ['陆', '鸣'], '310104197909090017'),
  formerEmployee(905, ['邹', '平'], '310104198106060036', { departure: '' }),
];
