import type { TrazoGrafica } from '../../core/ajenos';

/** The colours that curves take by their place. They are the theme's own and change with it. */
export const PALETA: readonly string[] = Array.from({ length: 8 }, (_, i) => `var(--torv-serie-${i + 1})`);

export const colorDe = ({ color }: Pick<TrazoGrafica, 'color'>, i: number): string =>
  color ?? PALETA[i % PALETA.length]!;

/** Support colours of shapes. */
export const APOYOS: Readonly<Record<string, string>> = {
  accent: 'var(--accent)',
  copper: 'var(--copper)',
  ok: 'var(--ok)',
  bad: 'var(--bad)',
  ink: 'var(--ink-3)',
};
