import { crecimiento } from './tasas';
import { hay } from './textos';

type Datos<K extends string> = Record<K, number | null>;

/** The quantities, null where they could not be found, and which ones were given. */
export type Resuelto<K extends string> = Datos<K> & { dados: Record<K, boolean> };

/** How to find a quantity from others. Null where the rule does not apply. */
type Regla<K extends string> = readonly [objetivo: K, usa: readonly K[], f: (v: Record<K, number>) => number | null];

/** Applies the rules in order, round after round: what one finds another may need. */
function despeja<K extends string>(
  claves: readonly K[],
  reglas: readonly Regla<K>[],
  datos: Partial<Datos<K>>,
): Resuelto<K> {
  const v = Object.fromEntries(claves.map((k) => [k, hay(datos[k]) ? datos[k] : null])) as Datos<K>;
  const dados = Object.fromEntries(claves.map((k) => [k, v[k] !== null])) as Record<K, boolean>;
  for (let vuelta = 0; vuelta < 5; vuelta++) {
    for (const [objetivo, usa, f] of reglas) {
      if (v[objetivo] !== null || usa.some((k) => v[k] === null)) continue;
      const hallado = f(v as Record<K, number>);
      if (hay(hallado)) v[objetivo] = hallado as Datos<K>[K];
    }
  }
  return { ...v, dados };
}

type Simple = 'C' | 'i' | 't' | 'I' | 'M';

const SIMPLE: readonly Regla<Simple>[] = [
  ['I', ['C', 'i', 't'], ({ C, i, t }) => C * i * t],
  ['I', ['M', 'C'], ({ M, C }) => M - C],
  ['M', ['C', 'I'], ({ C, I }) => C + I],
  ['M', ['C', 'i', 't'], ({ C, i, t }) => C * (1 + i * t)],
  ['C', ['M', 'I'], ({ M, I }) => M - I],
  ['C', ['I', 'i', 't'], ({ I, i, t }) => (i * t !== 0 ? I / (i * t) : null)],
  ['C', ['M', 'i', 't'], ({ M, i, t }) => (1 + i * t !== 0 ? M / (1 + i * t) : null)],
  ['i', ['I', 'C', 't'], ({ I, C, t }) => (C !== 0 && t !== 0 ? I / (C * t) : null)],
  ['i', ['M', 'C', 't'], ({ M, C, t }) => (C !== 0 && t !== 0 ? (M / C - 1) / t : null)],
  ['t', ['I', 'C', 'i'], ({ I, C, i }) => (C !== 0 && i !== 0 ? I / (C * i) : null)],
  ['t', ['M', 'C', 'i'], ({ M, C, i }) => (C !== 0 && i !== 0 ? (M / C - 1) / i : null)],
];

/** Simple interest, M = C·(1 + i·t), solved for what is missing. */
export const simple = (datos: Partial<Datos<Simple>>): Resuelto<Simple> =>
  despeja(['C', 'i', 't', 'I', 'M'], SIMPLE, datos);

type Compuesto = 'C' | 'i' | 'n' | 'I' | 'M';

const crece = (C: number, M: number): boolean => C !== 0 && M / C > 0;

const COMPUESTO: readonly Regla<Compuesto>[] = [
  ['M', ['C', 'I'], ({ C, I }) => C + I],
  ['I', ['M', 'C'], ({ M, C }) => M - C],
  ['C', ['M', 'I'], ({ M, I }) => M - I],
  ['M', ['C', 'i', 'n'], ({ C, i, n }) => (1 + i > 0 ? C * (1 + i) ** n : null)],
  ['C', ['M', 'i', 'n'], ({ M, i, n }) => (1 + i > 0 ? M / (1 + i) ** n : null)],
  ['C', ['I', 'i', 'n'], ({ I, i, n }) => (1 + i > 0 && i * n !== 0 ? I / crecimiento(i, n) : null)],
  [
    'n',
    ['M', 'C', 'i'],
    ({ M, C, i }) => (crece(C, M) && i !== 0 && 1 + i > 0 ? Math.log(M / C) / Math.log1p(i) : null),
  ],
  ['i', ['M', 'C', 'n'], ({ M, C, n }) => (crece(C, M) && n !== 0 ? (M / C) ** (1 / n) - 1 : null)],
];

/** Compound interest, M = C·(1 + i)ⁿ, solved for what is missing. */
export const compuesto = (datos: Partial<Datos<Compuesto>>): Resuelto<Compuesto> =>
  despeja(['C', 'i', 'n', 'I', 'M'], COMPUESTO, datos);
