import { esCasilla, type NodoMtef, type Plantilla } from './arbol';

/** Templates of version 5 that version 3 has under another number, or under its own here. */
const DE_V5 = new Map([
  ...[0, 1, 2, 3, 4, 5, 6, 7].map((n): [number, number] => [n, n]),
  [9, 8],
  [10, 13],
  [12, 16],
  [13, 17],
  [16, 29],
  [17, 31],
  [18, 33],
  [19, 35],
  [20, 37],
  [21, 42],
  [22, 43],
  [23, 39],
  [30, 45],
  [37, 137],
]);
const SIN_LECTURA = 500;
const INTERVALO = 9;

const conBit = (variante: number, bit: number, si: number, no: number): number => (variante & bit ? si : no);

function integral(variante: number): number {
  if (variante & 4) return 24;
  return (
    new Map([
      [2, 22],
      [3, 23],
    ]).get(variante & 3) ?? 21
  );
}

/** Arrows that are double or half have no counterpart. */
function flecha(variante: number): number {
  if (variante & 3) return SIN_LECTURA + 14;
  const lados = variante & 0x30;
  return lados === 0x10 ? 18 : lados === 0x20 ? 19 : 20;
}

function selector(sel: number, variante: number): number {
  switch (sel) {
    case 11:
      return conBit(variante, 2, 41, 14);
    case 14:
      return flecha(variante);
    case 15:
      return integral(variante);
    case 24:
      return conBit(variante, 1, 28, 27);
    case 27:
    case 28:
    case 29:
      return conBit(variante, 1, 44, 15);
    default:
      return DE_V5.get(sel) ?? SIN_LECTURA + sel;
  }
}

const LADOS_V3: readonly Plantilla['lados'][] = [
  [true, true],
  [true, false],
  [false, true],
];

/** A raised text alone is the second of two places. */
function ranurasV5(sel: number, ranuras: NodoMtef[]): NodoMtef[] {
  const sola = sel === 28 && ranuras.filter(esCasilla).length === 1;
  return sola ? [{ t: 'renglon', items: [], nulo: true }, ...ranuras] : ranuras;
}

/** A template under the number and with the sides that its writer knows. */
export function plantilla(v5: boolean, sel: number, variante: number, ranuras: NodoMtef[]): Plantilla {
  if (!v5) return { t: 'tmpl', sel, variante, lados: LADOS_V3[variante] ?? [true, true], ranuras };
  const lados: Plantilla['lados'] = sel === INTERVALO ? [true, true] : [(variante & 1) > 0, (variante & 2) > 0];
  return { t: 'tmpl', sel: selector(sel, variante), variante, lados, ranuras: ranurasV5(sel, ranuras) };
}
