import { expect, test } from 'vitest';
import '../../../math/formulas/latex';
import { toText } from '../../../core/lenguaje/imprime';
import { normaliza } from '../../../math/circuito/valor/normaliza';
import { comaDecimal, partirLista } from '../../../math/formulas/lectura-llana';
import { leeFormula } from './lectura';

/** As an expression in a plain field, and as a list of values. */
const LLANOS = `
  0,5x+1                → 0.5x+1                → 0 | 5x+1
  1, 2, 3               → 1, 2, 3               → 1 | 2 | 3
  1,5, 2                → 1.5, 2                → 1,5 | 2
  1,5; 2                → 1.5; 2                → 1,5 | 2
  2,24 2,25             → 2.24 2.25             → 2,24 | 2,25
  max(0,5)              → max(0,5)              → max(0,5)
  max(0,5, 2)           → max(0.5, 2)           → max(0,5, 2)
  max(1,2,3, 4)         → max(1,2,3, 4)         → max(1,2,3, 4)
  max(1,5; 2)           → max(1.5, 2)           → max(1,5; 2)
  media(5,5 6 7,5)      → media(5.5,6,7.5)      → media(5,5 6 7,5)
  máximo(150 160 -170)  → máximo(150,160,-170)  → máximo(150 160 -170)
  media(12 500 13 200)  → media(12 500 13 200)  → media(12 500 13 200)
  redondear(3,7)        → redondear(3.7)        → redondear(3,7)
  redondea(2/3,2)       → redondea(2/3,2)       → redondea(2/3,2)
  round(2,55*3,1)       → round(2.55*3,1)       → round(2,55*3,1)
  parteentera(2,7)      → parteentera(2.7)      → parteentera(2,7)
  lg(2,5)               → lg(2.5)               → lg(2,5)
  log(2,5·10^-3)        → log(2.5·10^-3)        → log(2,5·10^-3)
  log(2,5 × 10^-3)      → log(2.5 × 10^-3)      → log(2,5 × 10^-3)
  log(2,5x10^-3)        → log(2.5x10^-3)        → log(2,5x10^-3)
  log(4·2,5+x)          → log(4·2.5+x)          → log(4·2,5+x)
  log(2,5+7,5)          → log(2.5+7.5)          → log(2,5+7,5)
  norma(3,4)            → norma(3,4)            → norma(3,4)
  sen(1,2)              → sen(1.2)              → sen(1,2)
  f(1,2)                → f(1,2)                → f(1,2)
  log(8,2)              → log(8,2)              → log(8,2)
  log(1000,100)         → log(1000,100)         → log(1000,100)
  log(1,5)              → log(1.5)              → log(1,5)
  log(3,2*10)           → log(3.2*10)           → log(3,2*10)
  log(0,1/0,2)          → log(0.1/0.2)          → log(0,1/0,2)
  log(2,4/1,2)          → log(2.4/1.2)          → log(2,4/1,2)
  log(0,5x+1,5)         → log(0.5x+1.5)         → log(0,5x+1,5)
  log(x^1,5/2)          → log(x^1.5/2)          → log(x^1,5/2)
  log(x/2,5)            → log(x/2.5)            → log(x/2,5)
  log(2,5(x+1))         → log(2.5(x+1))         → log(2,5(x+1))
  log(0.5x+8,2)         → log(0.5x+8,2)         → log(0.5x+8,2)
  log(2.5*8,2)          → log(2.5*8,2)          → log(2.5*8,2)
  log(0,5x+1,10)        → log(0.5x+1.10)        → log(0,5x+1,10)
  log(2,5·10^3,10)      → log(2.5·10^3,10)      → log(2,5·10^3,10)
  log(1/8,2)            → log(1/8,2)            → log(1/8,2)
  log(2,5)+log(8,2)     → log(2,5)+log(8,2)     → log(2,5)+log(8,2)
  mcd(12,8, 4)          → mcd(12,8, 4)          → mcd(12,8, 4)
  2*(3,5+1)             → 2*(3.5+1)             → 2*(3,5+1)
  [1,2; 3,4]            → [1,2; 3,4]            → [1,2; 3,4]
  {1,2}                 → {1,2}                 → {1,2}
  redondea(3,14159, 2)  → redondea(3.14159, 2)  → redondea(3,14159, 2)
  redondea(3,14159,2)   → redondea(3.14159,2)   → redondea(3,14159,2)`;

/** In a formula whose field left the comma as it was typed. */
const FORMULAS = `
  max(0,5)              → max(0, 5)
  max(1,5; 2)           → max(1.5, 2)
  log(8,2)              → log(8, 2)
  [1,5; 2]              → [1.5; 2]
  [1,2; 3,4]            → [1, 2; 3, 4]
  solve(0,5x=3,x)       → resolver(0.5*x = 3, x)
  expand((x+1,5)^2)     → expand((x + 1.5)^(2))
  integral(x,0,5)       → integral(x, 0, 5)
  heaviside(x-1,5)      → heaviside(x - 1.5)
  limite(x,x,0,5)       → limite(x, x, 0.5)`;

const filas = (tabla: string): string[][] =>
  tabla
    .trim()
    .split('\n')
    .map((f) => f.split('→').map((c) => c.trim()));

test.each(filas(LLANOS))('the commas of %s, typed in a plain field', (escrito, llano, lista) => {
  expect(comaDecimal(escrito!)).toBe(llano);
  expect(normaliza(escrito!).texto).toBe(llano);
  expect(partirLista(escrito!).join(' | ')).toBe(lista);
});

test.each(filas(FORMULAS))('the commas of %s, in a formula', (escrito, leida) => {
  const latex = escrito!.replace(/[([]/g, '\\left$&').replace(/[)\]]/g, '\\right$&');
  const { sentencia } = leeFormula(`${latex}=`, () => false);
  expect(sentencia && 'expr' in sentencia && sentencia.expr && toText(sentencia.expr)).toBe(leida);
});

test.each([
  [String.raw`\left\lbrack\mu-1,5;\mu+1,5\right\rbrack=`, 1],
  [String.raw`\left\lbrack100-4,9;100+4,9\right\rbrack=`, 1],
  [String.raw`\left\lbrack2,1\,s;2,35\,s\right\rbrack=`, 1],
  [String.raw`\left\lbrack2,1\,x;2,35\,y\right\rbrack=`, 2],
  [String.raw`\left\lbrack1,2m;3,4m\right\rbrack=`, 2],
  [String.raw`\left\lbrack a-1,5;b+1,5\right\rbrack=`, 2],
  [String.raw`\left\lbrack a-1,5;a+1,6\right\rbrack=`, 2],
])('%s has %i columns: an interval around a value is no matrix, nor are measurements', (latex, columnas) => {
  const { sentencia: s } = leeFormula(latex, () => false);
  expect(s?.type === 'eval' && s.expr.type === 'matrix' && s.expr.rows.map((f) => f.length)).toEqual([
    columnas,
    columnas,
  ]);
});
