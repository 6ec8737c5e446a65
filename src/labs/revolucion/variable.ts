import type { Variable } from '../../math/calculo/revolucion';

/** A laboratory, to who only looks at its fields. */
export type Campos = { pestana: string; campos: Record<string, string> };

/** Strips across the axis make discs and washers, strips along it make shells: so the axis chooses the variable. */
export function variableDe({ pestana, campos }: Campos): Variable {
  const vertical = (k: string): boolean => campos[k] === 'y' || campos[k] === 'v';
  switch (pestana) {
    case 'discos':
      return vertical('ed') ? 'y' : 'x';
    case 'arandelas':
      return vertical('ea') ? 'y' : 'x';
    case 'capas':
      return vertical('ec') ? 'x' : 'y';
    default:
      return 'x';
  }
}

/** How a curve is written in a variable: «y = f(x)». */
export const escritaEn = (v: Variable, letra = 'f'): string => `${v === 'x' ? 'y' : 'x'} = ${letra}(${v})`;
