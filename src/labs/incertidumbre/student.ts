/** The 95 % two-sided factor of Student's t by its degrees of freedom, as tables print it. */
const T95: readonly (readonly [nu: number, t: number])[] = [
  [1, 12.71],
  [2, 4.303],
  [3, 3.182],
  [4, 2.776],
  [5, 2.571],
  [6, 2.447],
  [7, 2.365],
  [8, 2.306],
  [9, 2.262],
  [10, 2.228],
  [11, 2.201],
  [12, 2.179],
  [13, 2.16],
  [14, 2.145],
  [15, 2.131],
  [16, 2.12],
  [17, 2.11],
  [18, 2.101],
  [19, 2.093],
  [20, 2.086],
  [25, 2.06],
  [30, 2.042],
  [40, 2.021],
  [50, 2.009],
  [60, 2.0],
  [100, 1.984],
];

/** The same factor of the normal distribution. */
export const NORMAL = 1.96;

/** Between two rows of the table along a straight line; beyond it, the normal one. */
export function tStudent(nu: number): number {
  const i = T95.findIndex(([k]) => k >= nu);
  if (i < 0) return NORMAL;
  const [k1, t1] = T95[i]!;
  const [k0, t0] = T95[i - 1] ?? [k1, t1];
  return k1 === k0 || k1 === nu ? t1 : t0 + ((t1 - t0) * (nu - k0)) / (k1 - k0);
}
